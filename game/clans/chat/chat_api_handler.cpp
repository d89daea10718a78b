#include "game/clans/chat/chat_api_handler.h"

#include "engine/object/component_type.h"
#include "game/backend/service_call.h"
#include "game/clans/clan_calls.h"
#include "game/clans/clan_manager.h"

namespace orbrush {
namespace {

const ComponentName<ChatApiHandler> HANDLER("ChatApiHandler");

std::optional<DateTime> UnlessNone(DateTime date) {
    return date == DateTime() ? std::nullopt : std::optional(date);
}

/// Only members are heard, so who isn't may have been removed.
template <class Response> void LookAfterClan(const CallAnswer<Response>& answer) {
    if (answer.Refusal() == NOT_ALLOWED || answer.Refusal() == UNKNOWN)
        ClanManager::Instance()->FetchMyClanData();
}

} // namespace

void ChatApiHandler::FetchChatMessages(const std::string& clanId, DateTime lastChatFetchTime,
                                       Then<const QueryChatResponse&> onComplete) {
    QueryClanChatRequest request;
    request.ClanId = clanId;
    request.FromDateUpdated = UnlessNone(lastChatFetchTime);
    const auto hand = [=](const auto& answer) {
        LookAfterClan(answer);
        onComplete(answer ? *answer : QueryChatResponse());
    };
    StartRoutine(
        CallService<QueryChatResponse>(ZibasAPI::CLAN_GET_CHATS, request, hand, "FetchChatMessages Error:"));
}

void ChatApiHandler::Create(ClanChat message, DateTime lastChatFetchTime, const char* problem,
                            Then<const CreateChatResponse&> onComplete, Then<> onFailed) {
    CreateChatRequest request(std::move(message));
    request.FromDateUpdated = UnlessNone(lastChatFetchTime);
    const auto hand = [=](const auto& answer) {
        LookAfterClan(answer);
        if (answer)
            onComplete(*answer);
        else if (onFailed)
            onFailed();
    };
    StartRoutine(CallService<CreateChatResponse>(ZibasAPI::CLAN_CREATE_CHAT, request, hand, problem));
}

void ChatApiHandler::SendTextMessage(const std::string& clanId, const std::string& message,
                                     DateTime lastChatFetchTime, Then<const CreateChatResponse&> onComplete,
                                     Then<> onFailed) {
    ClanChat chat;
    chat.ClanId = clanId;
    chat.TextData = {message};
    Create(chat, lastChatFetchTime, "Failed SendTextMessage Error:", onComplete, onFailed);
}

void ChatApiHandler::SendGiftRequestMessage(const std::string& clanId, int maxCount, CLAN_GIFT_TYPE gift,
                                            DateTime lastChatFetchTime,
                                            Then<const CreateChatResponse&> onComplete, Then<> onFailed) {
    ClanChat chat;
    chat.ClanId = clanId;
    chat.Type = CHAT_TYPE::GiftRequest;
    chat.GiftRequestData = {.RequestItem = gift, .MaxCount = maxCount};
    Create(chat, lastChatFetchTime, "Failed SendGiftRequestMessage Error:", onComplete, onFailed);
}

void ChatApiHandler::SendGiftDonationMessage(const std::string& clanId, const std::string& msgId, int count,
                                             Then<bool> isSuccess,
                                             Then<const std::vector<ClanChat>&> onComplete) {
    ClanChat chat;
    chat.ClanId = clanId;
    chat.Type = CHAT_TYPE::GiftDonation;
    chat.GiftDonationData = {msgId, count};
    Create(
        chat, DateTime(), "Failed SendGiftDonationMessage Error:",
        [=](const CreateChatResponse& reply) {
            onComplete(reply.ChatList);
            isSuccess(true);
        },
        [=] { isSuccess(false); });
}

} // namespace orbrush
