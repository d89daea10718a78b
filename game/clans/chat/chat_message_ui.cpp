#include "game/clans/chat/chat_message_ui.h"

#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "engine/text/markup.h"
#include "engine/ui/layout.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/selectable.h"
#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/clan_manager.h"
#include "game/core/store/setting.h"
#include "game/players/avatar_setter.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <cmath>
#include <utility>

namespace orbrush {
namespace {

const ComponentName<ChatMessageUI> ROW("ChatMessageUI");

/// As everybody in the clan knows him; the player's own card is the newest.
PlayerData CardOf(const ClanChat& chat) {
    if (chat.SenderId() == Zibas::FireAuthId())
        return PlayerData::GetMyPlayerData();
    if (chat.MemberJoinData)
        return chat.MemberJoinData->MemberJoinPlayerData;
    if (chat.MemberLeftData)
        return chat.MemberLeftData->MemberLeftPlayerData;
    if (chat.RoleChangeData)
        return chat.RoleChangeData->RoleChangePlayerData;
    return ChatManager::Instance()
        ->GetCard(chat.PlayerId)
        .value_or(PlayerData{.Name = TextStrings::Get(rowIds::ID_GUEST)});
}

std::string WordOf(CLAN_PLAYER_ROLE role) {
    switch (role) {
    case CLAN_PLAYER_ROLE::Leader:
        return TextStrings::Get(rowIds::ID_LEADER);
    case CLAN_PLAYER_ROLE::CoLeader:
        return TextStrings::Get(rowIds::ID_COLEADER);
    default:
        return TextStrings::Get(rowIds::ID_CLAN_MEMBER);
    }
}

/// A clan begins with its founder, who becomes its leader from nothing.
std::string WordsOf(const ChatRoleChangeData& change) {
    if (change.OldRole == CLAN_PLAYER_ROLE::Leader && change.NewRole == CLAN_PLAYER_ROLE::Leader)
        return TextStrings::GetFmt(rowIds::ID_CLAN_CREATED_NOTE,
                                   WithoutMarkup(ClanManager::Instance()->MyClanName()));
    return TextStrings::GetFmt(rowIds::ID_CLAN_ROLL_CHANGE, WordOf(change.OldRole), WordOf(change.NewRole));
}

} // namespace

void ChatMessageUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ChatMessageUI, UserName, TextContent, face, Progress, progressBar_Controller, HelpBtn,
                    ClaimBtn, waiting, broadest, nameColors);
    m.Operation("DonateRequest", &ChatMessageUI::DonateRequest);
    m.Operation("ClaimReward", &ChatMessageUI::ClaimReward);
    m.Operation("AcceptRequest", &ChatMessageUI::AcceptRequest);
    m.Operation("DeclineRequest", &ChatMessageUI::DeclineRequest);
}

void ChatMessageUI::SetData(const ClanChat& info) {
    mChat = info;
    ShowSender();
    if (mChat.TextData)
        TextContent->Set(mChat.TextData->Message);
    else if (mChat.GiftRequestData)
        SetRequestProgress();
    else if (mChat.MemberLeftData)
        ShowNote(TextStrings::Get(rowIds::ID_CLAN_LEFT));
    else if (mChat.RoleChangeData)
        ShowNote(WordsOf(*mChat.RoleChangeData));
    else if (mChat.MemberJoinData && !mChat.IsJoinRequest())
        ShowNote(TextStrings::Get(rowIds::ID_CLAN_JOINED));
    if (broadest > 0) {
        Fit(TextContent);
        if (UserName)
            Fit(UserName);
    }
    laidOutFor = 0;
}

/// What somebody has written doesn't change, so it is laid out anew only for another width: a long chat would
/// else cost more than all that moves.
void ChatMessageUI::OnStep() {
    if (!mChat.TextData)
        return;
    constexpr int STEPS = 3;
    const float width = GetObject().LocalRect().width;
    if (std::exchange(laidOutFor, width) != width)
        LetLayoutRest(false, STEPS);
    else if (stepsToRest > 0 && --stepsToRest == 0)
        LetLayoutRest(true, 0);
}

void ChatMessageUI::LetLayoutRest(bool isResting, int steps) {
    stepsToRest = steps;
    for (const Ref<LayoutPart>& part : GetObject().GetAllBelow<LayoutPart>())
        part->SetEnabled(!isResting);
}

/// Everybody has a colour of their own, so that one sees who goes on talking.
void ChatMessageUI::ShowSender() {
    const PlayerData sender = CardOf(mChat);
    if (face)
        face->SetIconFromId(sender.AvtaarId);
    if (!UserName)
        return;
    UserName->Set(sender.Name);
    if (!nameColors.empty())
        UserName->SetColor(nameColors[std::hash<std::string>()(mChat.SenderId()) % nameColors.size()]);
}

/// The name stands in the sentence, wherever the language has it.
void ChatMessageUI::ShowNote(const std::string& words) {
    TextContent->Set("<color=#FFE27A>" + WithoutMarkup(CardOf(mChat).Name) + "</color> " + words);
}

/// A row takes no more room than its longest line.
void ChatMessageUI::Fit(const Ref<ZibText>& shown) const {
    Object& object = shown->GetObject();
    object.SetSize({broadest, object.LocalRect().height});
    const float longest = std::ceil(object.Get<Text>()->PreferredSize().x) + 1;
    object.GetOrAdd<LayoutElement>().preferredWidth = std::min(longest, broadest);
}

// --- Helps

bool ChatMessageUI::CanGiveDonation() const {
    return !mChat.IsHelpedBy(Zibas::FireAuthId()) && !ChatManager::Instance()->IsHelping(mChat.MessageId);
}

void ChatMessageUI::SetRequestProgress() {
    const ChatGiftRequestData& request = *mChat.GiftRequestData;
    progressBar_Controller->SetValue(request.MaxCount > 0 ? float(request.Count) / float(request.MaxCount)
                                                          : 0);
    Progress->Set(std::to_string(request.Count) + "/" + std::to_string(request.MaxCount));
    if (HelpBtn) {
        HelpBtn->SetInteractable(CanGiveDonation());
        waiting->SetActive(ChatManager::Instance()->IsHelping(mChat.MessageId));
    }
    if (ClaimBtn)
        ClaimBtn->SetInteractable(ChatManager::Instance()->GetAvailableGiftCount(mChat) > 0);
}

void ChatMessageUI::DonateRequest() {
    ChatManager::Instance()->SendGiftDonationMessage(mChat.MessageId, [](bool isDone) {
        if (!isDone)
            ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_FB_CANT_CONNECT));
    });
    SetRequestProgress();
}

void ChatMessageUI::ClaimReward() {
    if (ChatManager::Instance()->ClaimGifts(mChat) == 0)
        ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_PLUS_BALLS_WASTE));
}

// --- Who asks to come in

void ChatMessageUI::AcceptRequest() {
    ChatManager::Instance()->AnswerJoinRequest(mChat, true);
}
void ChatMessageUI::DeclineRequest() {
    ChatManager::Instance()->AnswerJoinRequest(mChat, false);
}

} // namespace orbrush
