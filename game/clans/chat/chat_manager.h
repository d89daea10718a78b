#pragma once

#include "engine/object/notice.h"
#include "game/clans/chat/chat_api_handler.h"
#include "game/clans/chat/claimed_gifts.h"
#include "game/core/singleton.h"

#include <set>

namespace orbrush {

/// The chat of the player's clan on this device: the messages as they are shown, the oldest first, and all
/// that the player does with them. The service is asked while somebody looks, and not too often.
class ChatManager : public ZibSingleton<ChatManager> {
public:
    static constexpr const char* PP_CHAT_REFRESH_KEY = "ChatManager.Refresh"; // when the map asks anew
    static constexpr const char* PP_SEEN = "ChatManager.Seen";                // the newest message then
    static constexpr double CHAT_REFRESH_DELAY = 30;                          // seconds between two fetches
    static constexpr int HELP_REWARD = 5;                                     // gems, for who helps

    using Chats = std::vector<ClanChat>;
    using Done = std::function<void(bool)>; // whether it has worked

    /// There is something new, or something has changed.
    static constexpr Notice<> OnMessages;
    const Chats& Messages() const { return chatMessagesFromServer; }
    bool IsWaiting() const { return waitingForRes; }
    /// The service has told at least once what there is.
    bool HasLoaded() const { return hasLoaded; }
    /// Whoever has a name in the chat, also who has left. None for who hasn't.
    std::optional<PlayerData> GetCard(const std::string& playerId) const;

    bool CanFetchNewMessages() const;
    /// When it is time.
    void FetchMessagesFromServer();
    /// The player wants it.
    void FetchNow();
    /// With the clan's data.
    void FirstTimeMessagesLoaded(const Chats& messages);

    /// What may have arrived though its answer was lost isn't sent again.
    void SendTextMessage(const std::string& message, Done done);
    void SendGiftRequestMessage(Done done);
    /// Brings the helper coins, once for each request.
    void SendGiftDonationMessage(const std::string& messageId, Done done);
    bool IsHelping(const std::string& messageId) const { return helping.contains(messageId); }

    int GetAvailableGiftCount(const ClanChat& request) const;
    /// As many of them as the player can keep; the others can be claimed later. Tells how many.
    int ClaimGifts(const ClanChat& request);

    /// Lets somebody in, or not. The row goes at once, and comes back when the service doesn't hear of it.
    void AnswerJoinRequest(const ClanChat& request, bool isWelcome);

    /// Others have written since the player was here last.
    bool HasNews() const;
    /// There are helps to claim, or players to let in.
    bool HasTask() const;
    /// The player has asked for helps that haven't all come yet.
    bool AwaitsHelp() const;
    void MarkAsSeen();

    bool IsReady() const;
    /// For another clan's chat, which may be fetched at once.
    void ResetPreviousData();

    void Init() override;

private:
    void Load(Done done);
    void MessagesLoadedInChatResponse(std::optional<DateTime> nextFromDateUpdated);
    void TakeAll(const Chats& newestFirst);
    void Add(const Chats& newestFirst);
    void Put(const ClanChat& message);
    void SendNow(const std::string& text, Done done);
    size_t CountOwn(const std::string& text) const;
    bool IsOwnRequest(const ClanChat& message) const;
    std::set<std::string> OwnRequests() const;
    void PayForHelps();

    Ref<ChatApiHandler> api;
    Chats chatMessagesFromServer;
    Chats sentMeanwhile; // while a list is on its way, which may be older
    ClaimedGifts claims;
    std::set<std::string> helping; // the requests for which a help is on its way
    DateTime timeMessagedFetched, lastChatMessagesFetchTime;
    bool waitingForRes = false, hasLoaded = false;
    int stay = 0; // counts the clans: an answer may be of the last one

    struct LostText {
        std::string text;
        size_t before = 0; // how many like it there were
    };
    std::optional<LostText> lost;
};

} // namespace orbrush
