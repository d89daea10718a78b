#pragma once

#include "game/core/updater.h"

#include <map>
#include <string>

namespace orbrush {

class ChatMessageUI;
class Image;
class InputField;
class ScrollView;
class ZibButtonInteractable;
class ZibText;
struct ClanChat;
struct ClanInfo;

/// The clan's chat: what mates write, and how they help each other.
class ChatUI final : public ZibUpdater {
public:
    static constexpr const char* GIFT_REQUEST_TIMER_KEY = "ChatUI.IsGiftRequestOpen";
    static constexpr float EXPIRE_DURATION_HOUR = 8; // between two requests for help

    // --- Rows, copied for each message
    Ref<ChatMessageUI> MessageObjOther, MessageObjMe;      // a line
    Ref<ChatMessageUI> ReceiveDonationObj, SendRequestObj; // a request for help: another's, the player's
    Ref<ChatMessageUI> MemberJoinObj, MemberLeftObj, RollChangeObj;
    Ref<ChatMessageUI> JoinClanRequest; // somebody who waits to be let in; for leaders

    Ref<Object> queue; // the row that stands for several of them
    Ref<ZibText> queueText;
    Ref<Object> queueArrow; // upwards while they are seen

    Ref<ZibText> ClanName;
    Ref<Image> emblem;
    Ref<Object> waiting, retry; // in the place of messages: they are on their way, or didn't come
    Ref<Object> scene, friends; // who sit by the fire, as long as there is room
    Ref<ScrollView> scrollRect;
    Ref<Object> scrollContent;

    Ref<::orbrush::InputField> InputField;
    Ref<ZibButtonInteractable> sendButton;
    Ref<Object> sending;                        // on it, until the service has answered
    Ref<Object> RequestObj, RequestCoolDownObj; // one at a time
    Ref<ZibText> TimerTxt;

    void Show();
    void Close();
    void OnSendBtnClick();
    void SendGiftRequest();
    void ShowClanDetailsUI();
    void Retry();
    void ShowQueue();

    void OnCreated() override;
    void OnEnabled() override;
    void OnStep() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    enum class Place { Talk, ToClaim, Queue };
    static Place PlaceOf(const ClanChat& chat);

    void ShowClan();
    void SetRequestButton();
    void AddPlayersToScroll();
    bool ShowQueueLength();
    void ScrollToEnd();
    const ChatMessageUI* GetChatObject(const ClanChat& chat) const;
    bool IsAtEnd() const;
    void DeletePreviousChat();
    void OnClanLeft();

    std::map<std::string, Ref<ChatMessageUI>> messagesInChat; // by the ids of their messages
    bool IsDisplayedMsgsFirstTime = false;                    // the next ones are looked at from their end
    bool isQueueOpen = false;
    bool isSending = false, isAsking = false;
};

} // namespace orbrush
