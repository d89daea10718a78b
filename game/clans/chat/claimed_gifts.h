#pragma once

#include "engine/base/date_time.h"

#include <map>
#include <string>

namespace orbrush {

class Members;

/// Which helps the player has claimed of the own requests. The service tells only how many have come.
class ClaimedGifts {
public:
    static constexpr const char* PP_CHAT_GIFTS_KEY = "ChatManager.Gifts";

    /// Of earlier runs, but for requests that have ended long ago.
    void Load();
    bool IsGiftClaimPending(const std::string& messageId, int countFromServer) const {
        return GetAvailableGiftCount(messageId, countFromServer) > 0;
    }
    int GetAvailableGiftCount(const std::string& messageId, int countFromServer) const;
    void OnGiftClaimed(const std::string& messageId, int count);

private:
    struct ClaimedGiftInfo {
        DateTime TimeToDelete;
        int Count = 0;
        static void Describe(Members& members);
    };
    std::map<std::string, ClaimedGiftInfo> giftsClaimedByMe; // by the messages of the requests
};

} // namespace orbrush
