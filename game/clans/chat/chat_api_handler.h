#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

#include <functional>

namespace orbrush {

struct CreateChatResponse;
struct QueryChatResponse;

/// The calls to the makers' service that are about the clan's chat. A reply to what was sent tells, too, what
/// others have written since `lastChatFetchTime`; the smallest date stands for none.
class ChatApiHandler final : public Component {
public:
    template <class... A> using Then = std::function<void(A...)>;

    /// An empty reply when it has failed.
    void FetchChatMessages(const std::string& clanId, DateTime lastChatFetchTime,
                           Then<const QueryChatResponse&> onComplete);
    void SendTextMessage(const std::string& clanId, const std::string& message, DateTime lastChatFetchTime,
                         Then<const CreateChatResponse&> onComplete, Then<> onFailed = nullptr);
    void SendGiftRequestMessage(const std::string& clanId, int maxCount, CLAN_GIFT_TYPE gift,
                                DateTime lastChatFetchTime, Then<const CreateChatResponse&> onComplete,
                                Then<> onFailed = nullptr);
    void SendGiftDonationMessage(const std::string& clanId, const std::string& msgId, int count,
                                 Then<bool> isSuccess, Then<const std::vector<ClanChat>&> onComplete);

private:
    void Create(ClanChat message, DateTime lastChatFetchTime, const char* problem,
                Then<const CreateChatResponse&> onComplete, Then<> onFailed);
};

} // namespace orbrush
