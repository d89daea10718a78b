#include "game/clans/clan_manager.h"

#include "engine/text/markup.h"
#include "engine/text/seen_letters.h"
#include "engine/text/text_length.h"
#include "game/clans/clan_price.h"
#include "game/clans/clan_reports.h"
#include "game/clans/clan_ui_controller.h"
#include "game/economy/unlock_manager.h"
#include "game/text/profanity_filter.h"
#include "game/text/row_ids.h"
#include "game/text/wide_name.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

/// How clans are founded and edited.
namespace orbrush {
namespace {

constexpr int SHORTEST_NAME = 3, LONGEST_NAME = 15, SHORTEST_DESCRIPTION = 4;

std::string Empty(rowIds what) {
    return TextStrings::Get(what) + " " + TextStrings::Get(rowIds::ID_CANNOT_EMPTY);
}

std::string BadWordIn(const std::string& text) {
    std::string word;
    return ProfanityFilter::Instance()->IsProfaneText(text, word)
               ? TextStrings::Get(rowIds::ID_TOURNEY_ERROR_PROFANE) + " \"" + WithoutMarkup(word) + "\""
               : "";
}

std::string FaultOfName(const std::string& name) {
    const int length = int(TextLength(name));
    if (!HasSeenLetter(name))
        return Empty(rowIds::ID_NAME);
    if (length < SHORTEST_NAME || length > LONGEST_NAME || IsTooWide(name, LONGEST_NAME))
        return TextStrings::Get(rowIds::ID_CLAN_NAME_CHARACTER_LIMIT);
    if (IsNumber(name))
        return TextStrings::Get(rowIds::ID_FULLY_NUMERIC_NAME);
    return BadWordIn(name);
}

std::string FaultOfDescription(const std::string& description) {
    if (!HasSeenLetter(description))
        return Empty(rowIds::ID_DESCRIPTION);
    if (int(TextLength(description)) < SHORTEST_DESCRIPTION)
        return TextStrings::Get(rowIds::ID_CLAN_DESCRIPTION_CHARACTER_LIMIT);
    return BadWordIn(description);
}

} // namespace

bool ClanManager::IsValidClanCreation(const ClanInfo& form, ClanFormErrors& errors) const {
    errors = {FaultOfName(form.Name), FaultOfDescription(form.Description), ""};
    if (UnlockManager::MaxLevelUnlocked() < form.MinLevel)
        errors.level = TextStrings::Get(rowIds::ID_REQUIRED_LEVEL_EMPIRE_WARNING);
    return errors.IsEmpty();
}

// --- A new clan

/// No answer, or a refusal after there was none, leaves open whether there is a clan: then that is asked.
void ClanManager::SendRequestToCreateClans(const ClanInfo& form, Then<bool> OnSuccess) {
    const bool mayBeThere = ClanPrice::IsOnItsWay(); // an earlier answer was lost
    if (!ClanPrice::Pay())
        return OnSuccess(false);
    isFounding = true;
    api->SendRequestToCreateClan(
        form, UnlockManager::MaxLevelUnlocked(),
        [=, this, now = stay](const ClanInfo& clan, const ClanPlayer& player) {
            isFounding = false;
            ClanPrice::Settle(true);
            if (now == stay)
                ClanCreatedSuccessfully(clan, player);
            OnSuccess(true);
        },
        [=, this](bool isRefused) {
            isFounding = false;
            ++stay;
            if (!isRefused || mayBeThere)
                return FetchNewClan([=, this] { OnSuccess(AmIPartOfClan()); });
            ClanPrice::Settle(false);
            OnSuccess(false);
        });
}

void ClanManager::ClanCreatedSuccessfully(const ClanInfo& clan, const ClanPlayer& player) {
    ResetPreviousData();
    mPlayer = player;
    mClanInfo = clan;
    mClanPlayers[player.PlayerId] = player;
    IsUserJoinedAnyClan = true;
    ClanUIController::OnClanCreatedSuccessfully(clan);
    SendClanCreateEvent(NameOf(clan.Type));
}

// --- An edit

void ClanManager::changeLocalClanInfo(const ClanInfo& edited) {
    mClanInfo->Name = edited.Name;
    mClanInfo->Description = edited.Description;
    mClanInfo->Type = edited.Type;
    mClanInfo->IconId = edited.IconId;
    mClanInfo->MinLevel = edited.MinLevel;
    ClanChangeNotifier::ClanInfoUpdate(*mClanInfo);
}

void ClanManager::SendRequestToEditClan(const ClanInfo& edited) {
    if (!mClanInfo || edited.LooksLike(*mClanInfo))
        return;
    const ClanInfo before = *mClanInfo;
    ClanApiHandler::ClanEdit edit;
    if (edited.Name != before.Name)
        edit.Name = edited.Name;
    if (edited.Description != before.Description)
        edit.Description = edited.Description;
    if (edited.Type != before.Type)
        edit.Type = edited.Type;
    if (edited.IconId != before.IconId)
        edit.IconId = edited.IconId;
    if (edited.MinLevel != before.MinLevel)
        edit.MinLevel = edited.MinLevel;

    myLocalClanInfo = edited;
    changeLocalClanInfo(edited);
    const auto onAnswer = [=, this, now = stay, mine = ++edits](bool isDone, const ClanInfo& clan) {
        if (!isDone)
            ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_INTERNAL_ERROR));
        if (now != stay || mine != edits) // the newest one counts
            return;
        myLocalClanInfo.reset();
        changeLocalClanInfo(isDone ? clan : before);
    };
    api->SendRequestToEditClan(before.ClanId, edit, onAnswer);
}

} // namespace orbrush
