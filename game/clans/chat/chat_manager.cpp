#include "game/clans/chat/chat_manager.h"

#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/clans/clan_calls.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_reports.h"
#include "game/clans/help/clan_gifts.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/text/profanity_filter.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr size_t MOST_MESSAGES = 150;
constexpr float REFRESH_HOURS = 3;

std::string ClanId() {
    return ClanManager::Instance()->MyClanId();
}

void ToastProhibitedWord() {
    ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_WARNING) + " - " +
                               TextStrings::Get(rowIds::ID_TOURNEY_ERROR_PROFANE) + " " +
                               TextStrings::Get(rowIds::ID_DETECTED));
}

} // namespace

void ChatManager::Init() {
    api = &GetObject().Add<ChatApiHandler>();
    claims.Load();
}

void ChatManager::ResetPreviousData() {
    chatMessagesFromServer.clear();
    sentMeanwhile.clear();
    lost.reset();
    lastChatMessagesFetchTime = timeMessagedFetched = DateTime();
    waitingForRes = hasLoaded = false;
    ++stay;
    OnMessages();
}

std::optional<PlayerData> ChatManager::GetCard(const std::string& playerId) const {
    if (const auto card = ClanManager::Instance()->GetMyClanPlayer(playerId))
        return card;
    for (const ClanChat& each : chatMessagesFromServer) {
        if (each.MemberJoinData && each.MemberJoinData->MemberJoinPlayerId == playerId)
            return each.MemberJoinData->MemberJoinPlayerData;
        if (each.MemberLeftData && each.MemberLeftData->MemberLeftPlayerId == playerId)
            return each.MemberLeftData->MemberLeftPlayerData;
    }
    return {};
}

// --- Asking the service

bool ChatManager::IsReady() const {
    return ZibEventManager::Instance()->IsReady(PP_CHAT_REFRESH_KEY, true);
}

bool ChatManager::CanFetchNewMessages() const {
    const double since = (ZibUnbiasedTime::UtcNow() - timeMessagedFetched).TotalSeconds();
    const bool isTime = since > CHAT_REFRESH_DELAY || since < 0; // a clock that was set back stops nobody
    return isTime && !waitingForRes && Zibas::IsUserAuthorized();
}

void ChatManager::FetchMessagesFromServer() {
    if (CanFetchNewMessages())
        Load([](bool) {});
}

void ChatManager::FetchNow() {
    if (!waitingForRes)
        Load([](bool) {});
}

void ChatManager::Load(Done done) {
    waitingForRes = true;
    sentMeanwhile.clear();
    api->FetchChatMessages(ClanId(), DateTime(), [=, this, now = stay](const QueryChatResponse& reply) {
        if (now != stay)
            return done(false);
        waitingForRes = false;
        timeMessagedFetched = ZibUnbiasedTime::UtcNow();
        const bool isThere = reply.NextFromDateUpdated.has_value();
        if (isThere) {
            MessagesLoadedInChatResponse(reply.NextFromDateUpdated);
            TakeAll(reply.ChatList);
        }
        OnMessages();
        done(isThere);
    });
}

void ChatManager::MessagesLoadedInChatResponse(std::optional<DateTime> nextFromDateUpdated) {
    if (nextFromDateUpdated)
        lastChatMessagesFetchTime = *nextFromDateUpdated;
    timeMessagedFetched = ZibUnbiasedTime::UtcNow();
    ZibEventManager::Instance()->ResetRegisterEventHours(PP_CHAT_REFRESH_KEY, REFRESH_HOURS);
}

void ChatManager::FirstTimeMessagesLoaded(const Chats& messages) {
    MessagesLoadedInChatResponse({});
    TakeAll(messages);
    OnMessages();
}

// --- Taking what it says

void ChatManager::Put(const ClanChat& message) {
    if (!message.IsWhole() || message.Type == CHAT_TYPE::GiftDonation)
        return;
    const auto known = std::ranges::find(chatMessagesFromServer, message.MessageId, &ClanChat::MessageId);
    if (known == chatMessagesFromServer.end())
        chatMessagesFromServer.push_back(message);
    else
        *known = message;
}

void ChatManager::TakeAll(const Chats& newestFirst) {
    const bool isFirst = !std::exchange(hasLoaded, true);
    const Chats before = std::exchange(chatMessagesFromServer, {});
    for (size_t i = std::min(newestFirst.size(), MOST_MESSAGES); i-- > 0;)
        Put(newestFirst[i]);
    for (const ClanChat& message : sentMeanwhile)
        Put(message);
    PayForHelps();
    for (const ClanChat& message : chatMessagesFromServer)
        if (!isFirst && message.RoleChangeData && message.SenderId() == Zibas::FireAuthId() &&
            !std::ranges::count(before, message.MessageId, &ClanChat::MessageId))
            return ClanManager::Instance()->FetchMyClanData(); // the player may do more now, or less
}

void ChatManager::Add(const Chats& newestFirst) {
    for (size_t i = newestFirst.size(); i-- > 0;) {
        Put(newestFirst[i]);
        sentMeanwhile.push_back(newestFirst[i]);
    }
    PayForHelps();
    OnMessages();
}

// --- A line of text

size_t ChatManager::CountOwn(const std::string& text) const {
    return size_t(std::ranges::count_if(chatMessagesFromServer, [&](const ClanChat& each) {
        return each.TextData && each.TextData->Message == text && each.PlayerId == Zibas::FireAuthId();
    }));
}

void ChatManager::SendTextMessage(const std::string& message, Done done) {
    std::string text;
    if (ProfanityFilter::Instance()->CensorProfaneWords(message, text))
        ToastProhibitedWord();
    if (!lost || lost->text != text)
        return SendNow(text, done);
    Load([=, this, before = lost->before](bool isThere) {
        if (isThere && CountOwn(text) > before) {
            lost.reset();
            done(true);
        } else if (isThere) {
            SendNow(text, done);
        } else {
            done(false);
        }
    });
}

void ChatManager::SendNow(const std::string& text, Done done) {
    lost = {text, CountOwn(text)};
    api->SendTextMessage(
        ClanId(), text, lastChatMessagesFetchTime,
        [=, this, now = stay](const CreateChatResponse& reply) {
            if (now != stay)
                return done(false);
            lost.reset();
            MessagesLoadedInChatResponse(reply.NextFromDateUpdated);
            Add(reply.ChatList);
            SendChatEvent();
            done(true);
        },
        [=] { done(false); });
}

// --- Helps

bool ChatManager::IsOwnRequest(const ClanChat& message) const {
    return message.GiftRequestData && message.PlayerId == Zibas::FireAuthId();
}

std::set<std::string> ChatManager::OwnRequests() const {
    std::set<std::string> own;
    for (const ClanChat& each : chatMessagesFromServer)
        if (IsOwnRequest(each))
            own.insert(each.MessageId);
    return own;
}

bool ChatManager::AwaitsHelp() const {
    return std::ranges::any_of(chatMessagesFromServer, [this](const ClanChat& each) {
        return IsOwnRequest(each) && each.GiftRequestData->Count < each.GiftRequestData->MaxCount;
    });
}

void ChatManager::SendGiftRequestMessage(Done done) {
    api->SendGiftRequestMessage(
        ClanId(), ClanConstants::GIFT_MAX_HELPS, CLAN_GIFT_TYPE::Moves_5, lastChatMessagesFetchTime,
        [=, this, now = stay](const CreateChatResponse& reply) {
            if (now != stay)
                return done(false);
            MessagesLoadedInChatResponse(reply.NextFromDateUpdated);
            Add(reply.ChatList);
            SendGiftRequestInChatEvent();
            done(true);
        },
        [=, this, before = OwnRequests()] { // it may have arrived
            Load([=, this](bool isThere) { done(isThere && !std::ranges::includes(before, OwnRequests())); });
        });
}

void ChatManager::SendGiftDonationMessage(const std::string& messageId, Done done) {
    if (!helping.insert(messageId).second)
        return;
    claims.NoteHelp(messageId);
    api->SendGiftDonationMessage(
        ClanId(), messageId, 1,
        [=, this](bool isDone) {
            helping.erase(messageId);
            OnMessages();
            done(isDone);
        },
        [this, now = stay](const Chats& chat) {
            if (now == stay)
                Add(chat);
        });
}

/// When the service tells that a help has come, whether in its answer or later. The coins, and that they were
/// given, reach the store in one step.
void ChatManager::PayForHelps() {
    for (const ClanChat& request : chatMessagesFromServer) {
        if (!request.IsHelpedBy(Zibas::FireAuthId()) || !claims.IsHelpUnpaid(request.MessageId))
            continue;
        App().obscuredStore->Together([&] {
            claims.OnGiftClaimed(request.MessageId, 1);
            GiftManager::Instance()->GiveGift(
                GiftReward(GiftType::GEMS, HELP_REWARD, ReasonLabel::ClanDonation));
        });
        SendGiveHelpInChatEvent();
    }
}

int ChatManager::GetAvailableGiftCount(const ClanChat& request) const {
    return claims.GetAvailableGiftCount(request.MessageId, request.GiftRequestData->Count);
}

/// The gifts and that they were claimed reach the store in one step.
int ChatManager::ClaimGifts(const ClanChat& request) {
    const bool areShots = request.GiftRequestData->RequestItem == CLAN_GIFT_TYPE::Moves_5;
    const int room = areShots ? ClanGifts::Instance()->Room() : ClanConstants::GIFT_MAX_HELPS;
    const int count = std::min(GetAvailableGiftCount(request), room);
    if (count <= 0)
        return 0;
    App().obscuredStore->Together([&] {
        claims.OnGiftClaimed(request.MessageId, count);
        ClanGifts::Instance()->GiftClaimedFromChat(
            areShots ? GiftType::CLANCHAT_PLUS_FIVE_BUBBLES : GiftType::GEMS, count);
    });
    SendClaimInChatEvent();
    OnMessages();
    return count;
}

// --- Who asks to come in

void ChatManager::AnswerJoinRequest(const ClanChat& request, bool isWelcome) {
    const std::string player = request.SenderId();
    std::erase_if(chatMessagesFromServer,
                  [&](const ClanChat& each) { return each.MessageId == request.MessageId; });
    OnMessages();
    const auto onFailed = [=, this, now = stay] {
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_FB_CANT_CONNECT));
        if (now == stay)
            Load([](bool) {});
    };
    ClanManager& clans = *ClanManager::Instance();
    if (isWelcome)
        clans.SendRequestToChangePlayerRoleClan(ClanId(), player, CLAN_PLAYER_ROLE::Member, onFailed);
    else
        clans.SendRequestToKickPlayerClan(player, onFailed);
}

// --- News

void ChatManager::MarkAsSeen() {
    if (HasNews())
        App().obscuredStore->SetText(PP_SEEN, chatMessagesFromServer.back().MessageId);
}

bool ChatManager::HasTask() const {
    const bool isLeader = ClanManager::Instance()->CanEditClan(), hasRoom = ClanGifts::Instance()->Room() > 0;
    return std::ranges::any_of(chatMessagesFromServer, [&](const ClanChat& each) {
        return IsOwnRequest(each) ? hasRoom && GetAvailableGiftCount(each) > 0
                                  : isLeader && each.IsJoinRequest();
    });
}

bool ChatManager::HasNews() const {
    return !chatMessagesFromServer.empty() &&
           chatMessagesFromServer.back().SenderId() != Zibas::FireAuthId() &&
           chatMessagesFromServer.back().MessageId != App().obscuredStore->GetText(PP_SEEN);
}

} // namespace orbrush
