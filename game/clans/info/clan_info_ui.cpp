#include "game/clans/info/clan_info_ui.h"

#include "engine/draw/image.h"
#include "engine/ui/selectable.h"
#include "game/backend/service_call.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/clan_assets_handler.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "game/clans/info/clan_members_ui.h"
#include "game/clans/while_open.h"
#include "game/economy/unlock_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ClanInfoUI> CLAN_INFO("ClanInfoUI");

rowIds NameOf(CLAN_TYPE type) {
    return type == CLAN_TYPE::Open ? rowIds::ID_OPEN : rowIds::ID_CLAN_CLOSED;
}

rowIds NameOf(CLAN_ACTIVITY activity) {
    constexpr rowIds NAMES[] = {rowIds::ID_LOW, rowIds::ID_MEDIUM, rowIds::ID_HIGH};
    return NAMES[int(activity)];
}

void Tell(rowIds text) {
    ZibToast::Instance()->ShowAtOnce(TextStrings::Get(text));
}

} // namespace

void ClanInfoUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanInfoUI, clanIcon, clanName, clanDescription, clanReqdLvl, clanActivity, clanType,
                     members, joinClanBtn, joining, editClanBtn, leaveClanBtn, RequestedBtn);
    m.Operation("OnJoinClanBtnClick", &ClanInfoUI::OnJoinClanBtnClick);
    m.Operation("OnEditClanBtnClick", &ClanInfoUI::OnEditClanBtnClick);
    m.Operation("OnLeaveClanBtnClick", &ClanInfoUI::OnLeaveClanBtnClick);
    m.Operation("Close", &ClanInfoUI::Close);
}

void ClanInfoUI::OnCreated() {
    ClanChangeNotifier::ClanJoined.Add(this, &ClanInfoUI::Hide);
    ClanChangeNotifier::ClanLeft.Add(this, &ClanInfoUI::OnLeaveClan);
    ClanChangeNotifier::ClanInfoUpdate.Add(this, &ClanInfoUI::setClanInfo);
}

void ClanInfoUI::Show(const ClanInfo& _clanInfo) {
    setClanInfo(_clanInfo);
    members->Show(_clanInfo);
    ShowBtns();
}

void ClanInfoUI::OnEnabled() {
    StartRoutine(AwaitAnswer());
}

void ClanInfoUI::setClanInfo(const ClanInfo& _clanInfo) {
    mClanInfo = _clanInfo;
    clanIcon->sprite = ClanAssetsHandler::GetClanIconSpriteID(mClanInfo.IconId);
    clanName->Set(mClanInfo.Name);
    clanDescription->Set(mClanInfo.Description);
    clanReqdLvl->Set(std::to_string(mClanInfo.MinLevel));
    clanActivity->Set(TextStrings::Get(NameOf(mClanInfo.GetActivity())));
    clanType->Set(TextStrings::Get(NameOf(mClanInfo.Type)));
}

void ClanInfoUI::ShowBtns() {
    const ClanManager& manager = *ClanManager::Instance();
    const bool isMine = manager.IsThisMyClan(mClanInfo.ClanId),
               isRequested = manager.IsRequested(mClanInfo.ClanId);
    editClanBtn->SetActive(isMine && manager.CanEditClan());
    leaveClanBtn->SetActive(isMine);
    RequestedBtn->SetActive(isRequested);
    joinClanBtn->GetObject().SetActive(!isMine && !isRequested);
    ShowJoining(false);
}

/// The clan may let the player in, or turn him down, while he looks at it.
Routine ClanInfoUI::AwaitAnswer() {
    for (;;) {
        co_await RealSeconds(ChatManager::CHAT_REFRESH_DELAY);
        if (RequestedBtn->IsActive())
            ClanManager::Instance()->FetchMyClanData(WhileOpen(this, &ClanInfoUI::ShowBtns));
    }
}

void ClanInfoUI::ShowJoining(bool isJoining) {
    joinClanBtn->SetInteractable(!isJoining);
    joining->SetActive(isJoining);
}

void ClanInfoUI::OnJoinClanBtnClick() {
    if (UnlockManager::MaxLevelUnlocked() < mClanInfo.MinLevel)
        return Tell(rowIds::ID_REQUIRED_LEVEL_EMPIRE_WARNING);
    if (mClanInfo.TotalMembers >= ClanConstants::GetClanMaximumCapacity())
        return Tell(rowIds::ID_CLAN_FULL);
    ShowJoining(true);
    ClanManager::Instance()->SendRequestToJoinOpenClan(mClanInfo.ClanId,
                                                       WhileOpen(this, &ClanInfoUI::OnTurnedAway));
}

/// The clan isn't what it was when the service told of it, or the player was removed from it today.
void ClanInfoUI::OnTurnedAway(int why) {
    Tell(why == TAKEN         ? rowIds::ID_CLAN_FULL
         : why == UNKNOWN     ? rowIds::ID_CLAN_DELETED
         : why == NOT_ALLOWED ? rowIds::ID_REQUIRED_LEVEL_EMPIRE_WARNING
         : why == TOO_SOON    ? rowIds::ID_TRY_AGAIN
                              : rowIds::ID_INTERNAL_ERROR);
    ShowJoining(false);
    if (why == 0)
        return;
    ClanUIController::RenewClans();
    Close();
}

/// A closed clan has only taken the player's request.
void ClanInfoUI::Hide() {
    if (ClanManager::Instance()->AmIPartOfClan())
        Close();
    else
        ShowBtns();
}

void ClanInfoUI::OnEditClanBtnClick() {
    ClanUIController::ShowClanEditPopUp(mClanInfo);
}

void ClanInfoUI::OnLeaveClanBtnClick() {
    ClanUIController::ShowClanLeavePopUp(members->totalPlayersInClan());
}

void ClanInfoUI::OnLeaveClan() {
    ClanUIController::HideChatUI();
    ClanUIController::ShowClanOptionsUI();
    Close();
}

void ClanInfoUI::Close() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

} // namespace orbrush
