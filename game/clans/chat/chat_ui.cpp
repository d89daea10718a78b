#include "game/clans/chat/chat_ui.h"

#include "engine/base/text.h"
#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/chat/chat_message_ui.h"
#include "game/clans/clan_assets_handler.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "game/core/time/event_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {

const ComponentName<ChatUI> CHAT("ChatUI");

constexpr float SCROLL_TIME = 0.2f;
constexpr float TESTERS_COOL_DOWN = 2.0f / 60; // hours

ChatManager& Chat() {
    return *ChatManager::Instance();
}

void PopUp(Object& row) {
    row.SetLocalScale(0.7f);
    Tween(row).Scale({1, 1, 1}, 0.3f).SetEase(Ease::OutBack).SetRealTime();
}

void Tell(rowIds text) {
    ZibToast::Instance()->ShowAtOnce(TextStrings::Get(text));
}

} // namespace

void ChatUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ChatUI, MessageObjOther, MessageObjMe, ReceiveDonationObj, SendRequestObj,
                     MemberJoinObj, MemberLeftObj, RollChangeObj, JoinClanRequest, queue, queueText,
                     queueArrow, ClanName, emblem, waiting, retry, scene, friends, scrollRect, scrollContent,
                     InputField, sendButton, sending, RequestObj, RequestCoolDownObj, TimerTxt);
    m.Operation("Close", &ChatUI::Close);
    m.Operation("OnSendBtnClick", &ChatUI::OnSendBtnClick);
    m.Operation("SendGiftRequest", &ChatUI::SendGiftRequest);
    m.Operation("ShowClanDetailsUI", &ChatUI::ShowClanDetailsUI);
    m.Operation("Retry", &ChatUI::Retry);
    m.Operation("ShowQueue", &ChatUI::ShowQueue);
}

void ChatUI::OnCreated() {
    ChatManager::OnMessages.Add(this, &ChatUI::AddPlayersToScroll);
    TextStrings::LanguageChanged.Add(this, &ChatUI::DeletePreviousChat);
    ClanChangeNotifier::ClanLeft.Add(this, &ChatUI::OnClanLeft);
}

// --- Coming and going

void ChatUI::Show() {
    IsDisplayedMsgsFirstTime = true;
    isQueueOpen = false;
    GetObject().Get<PlaneTweener>()->Show();
}

void ChatUI::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
    AddPlayersToScroll();
}

void ChatUI::Close() {
    GetObject().Get<PlaneTweener>()->CloseDisable();
}

void ChatUI::Retry() {
    Chat().FetchNow();
    AddPlayersToScroll();
}

/// They are written anew.
void ChatUI::DeletePreviousChat() {
    for (const auto& [id, row] : std::exchange(messagesInChat, {}))
        row->GetObject().Destroy();
    AddPlayersToScroll();
}

void ChatUI::OnClanLeft() {
    DeletePreviousChat();
    if (GetObject().IsActive())
        Close();
}

/// What the clan is called and wears may come after the chat, as it is another call.
void ChatUI::ShowClan() {
    const ClanManager& clans = *ClanManager::Instance();
    const bool isKnown = clans.MyClanInfo().has_value();
    emblem->GetObject().SetActive(isKnown);
    if (isKnown)
        emblem->sprite = ClanAssetsHandler::GetClanIconSpriteID(clans.MyClanIconId());
    if (ClanName->Get() != clans.MyClanName())
        ClanName->Set(clans.MyClanName());
}

void ChatUI::ShowClanDetailsUI() {
    if (const auto& clan = ClanManager::Instance()->MyClanInfo())
        ClanUIController::ShowClanInfoUI(*clan);
}

void ChatUI::OnStep() {
    constexpr float ROOM = 150;
    friends->SetActive(scene->LocalRect().height > ROOM);
}

void ChatUI::ZibUpdate() {
    ShowClan();
    SetRequestButton();
    Chat().FetchMessagesFromServer();
}

// --- The messages

/// What the player has to do something about stands below all that was said.
ChatUI::Place ChatUI::PlaceOf(const ClanChat& chat) {
    if (chat.IsJoinRequest())
        return Place::Queue;
    const bool isMine = chat.GiftRequestData && chat.SenderId() == Zibas::FireAuthId();
    return isMine && Chat().GetAvailableGiftCount(chat) > 0 ? Place::ToClaim : Place::Talk;
}

/// None for what isn't to be seen, or not any more.
const ChatMessageUI* ChatUI::GetChatObject(const ClanChat& chat) const {
    const bool isMine = chat.SenderId() == Zibas::FireAuthId();
    switch (chat.Type) {
    case CHAT_TYPE::Text:
        return (isMine ? MessageObjMe : MessageObjOther).Get();
    case CHAT_TYPE::GiftRequest:
        if (chat.GiftRequestData->Count < chat.GiftRequestData->MaxCount)
            return (isMine ? SendRequestObj : ReceiveDonationObj).Get();
        return isMine && Chat().GetAvailableGiftCount(chat) > 0 ? SendRequestObj.Get() : nullptr;
    case CHAT_TYPE::MemberJoin:
        if (!chat.IsJoinRequest())
            return MemberJoinObj.Get();
        return ClanManager::Instance()->CanEditClan() ? JoinClanRequest.Get() : nullptr;
    case CHAT_TYPE::MemberLeft:
        return chat.MemberLeftData->MemberLeftPlayerRole == CLAN_PLAYER_ROLE::Pending ? nullptr
                                                                                      : MemberLeftObj.Get();
    case CHAT_TYPE::RoleChange:
        return RollChangeObj.Get();
    default:
        return nullptr;
    }
}

void ChatUI::AddPlayersToScroll() {
    if (!GetObject().IsActive())
        return;
    const bool wasAtEnd = IsAtEnd();
    std::map<std::string, Ref<ChatMessageUI>> known = std::exchange(messagesInChat, {});
    const bool isFirst = known.empty();
    bool isAnyNew = false;
    const auto show = [&](const ClanChat& chat, const ChatMessageUI& kind, Place place) {
        Ref<ChatMessageUI>& row = messagesInChat[chat.MessageId];
        const auto before = known.find(chat.MessageId);
        const bool isNew = before == known.end() || before->second->Info().Type != chat.Type;
        row = isNew ? kind.GetObject().Copy(&*scrollContent)->Get<ChatMessageUI>() : before->second;
        if (!isNew)
            known.erase(before);
        row->GetObject().SetActive(true);
        if (isNew || chat.GiftRequestData)
            row->SetData(chat);
        if (isNew || place != Place::Talk)
            row->GetObject().SetAsLastSibling();
        if (isNew && !isFirst)
            PopUp(row->GetObject());
        isAnyNew |= isNew;
    };
    for (const Place place : {Place::Talk, Place::ToClaim, Place::Queue}) {
        if (place == Place::Queue && !ShowQueueLength())
            break;
        for (const ClanChat& chat : Chat().Messages())
            if (const ChatMessageUI* kind = GetChatObject(chat); kind && PlaceOf(chat) == place)
                show(chat, *kind, place);
    }
    for (const auto& [id, row] : known)
        row->GetObject().Destroy();

    const bool isLost = !Chat().IsWaiting() && !Chat().HasLoaded() &&
                        ClanManager::Instance()->AmIPartOfClan(); // who was removed has nothing to wait for
    waiting->SetActive(messagesInChat.empty() && Chat().IsWaiting());
    retry->SetActive(messagesInChat.empty() && isLost);
    if (isAnyNew && (wasAtEnd || IsDisplayedMsgsFirstTime))
        ScrollToEnd();
    if (Chat().HasLoaded())
        Chat().MarkAsSeen();
}

/// Several who wait to be let in take one row, which opens theirs: else they would hide what was said last.
/// Tells whether theirs are to be seen.
bool ChatUI::ShowQueueLength() {
    const auto length = ClanManager::Instance()->CanEditClan()
                            ? std::ranges::count_if(Chat().Messages(), &ClanChat::IsJoinRequest)
                            : 0;
    queue->SetActive(length > 1);
    queue->SetAsLastSibling();
    queueText->Set(TextStrings::GetFmt(rowIds::ID_CLAN_QUEUE, length));
    queueArrow->SetAngle(isQueueOpen ? 180 : 0);
    return isQueueOpen || length == 1;
}

void ChatUI::ShowQueue() {
    isQueueOpen = !isQueueOpen;
    AddPlayersToScroll();
    Delay(2 * float(Clock::STEP), [this] {
        scrollRect->Reveal(scrollContent->Child(scrollContent->ChildCount() - 1));
        scrollRect->Reveal(*queue);
    });
}

bool ChatUI::IsAtEnd() const {
    constexpr float NEARLY = 0.02f;
    return scrollRect->NormalizedPosition().y < NEARLY;
}

/// When the new rows have their places.
void ChatUI::ScrollToEnd() {
    IsDisplayedMsgsFirstTime = false;
    Delay(2 * float(Clock::STEP), [this] {
        Tween(this)
            .Value(scrollRect->NormalizedPosition().y, 0, SCROLL_TIME,
                   [this](float position) { scrollRect->SetNormalizedPosition(UPWARDS, position); })
            .SetRealTime();
    });
}

// --- Writing

/// What was typed stays until the service has it.
void ChatUI::OnSendBtnClick() {
    const std::string text(Trim(InputField->Text()));
    if (text.empty() || isSending)
        return;
    const auto show = [this](bool on) {
        isSending = on;
        sending->SetActive(on);
        sendButton->SetInteractable(!on);
    };
    show(true);
    IsDisplayedMsgsFirstTime = true; // the end of the list is where it will stand
    isQueueOpen = false;
    Chat().SendTextMessage(text, [=, self = Ref<ChatUI>(this)](bool isDone) {
        if (!self)
            return;
        show(false);
        if (isDone && Trim(self->InputField->Text()) == text)
            self->InputField->SetText("");
        if (!self->GetObject().IsActiveInTree())
            return;
        if (isDone)
            self->InputField->Focus(); // for the next line
        else
            Tell(rowIds::ID_FB_CANT_CONNECT);
    });
}

// --- Asking for help

void ChatUI::SetRequestButton() {
    const Ref<ZibEventManager> timers = ZibEventManager::Instance();
    const bool isOpen = timers->IsReady(GIFT_REQUEST_TIMER_KEY, true);
    RequestObj->SetActive(isOpen);
    RequestCoolDownObj->SetActive(!isOpen);
    if (!isOpen)
        ShowTimeLeft(TimerTxt, timers->GetTimeRemaining(GIFT_REQUEST_TIMER_KEY));
}

void ChatUI::SendGiftRequest() {
    if (isAsking)
        return;
    isAsking = true;
    IsDisplayedMsgsFirstTime = true;
    Chat().SendGiftRequestMessage([self = Ref<ChatUI>(this)](bool isDone) {
        if (isDone) {
            const bool isTester = ClanConstants::ClanTestForTesters();
            ZibEventManager::Instance()->ForceRegisterEvent(
                GIFT_REQUEST_TIMER_KEY, 3600 * (isTester ? TESTERS_COOL_DOWN : EXPIRE_DURATION_HOUR));
        } else {
            Tell(rowIds::ID_TRY_AGAIN);
        }
        if (!self)
            return;
        self->isAsking = false;
        self->SetRequestButton();
    });
}

} // namespace orbrush
