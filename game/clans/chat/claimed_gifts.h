#pragma once

#include "engine/base/date_time.h"

#include <map>
#include <string>

namespace orbrush {

class Members;

/// What the player has had for requests for help. The service tells only how many helps have come, and who
/// gave them: what was claimed of the own ones, and whether a help that was given is paid, is known here.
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

    /// This device gives a help: it is noted before the service hears of it, as the answer may be lost.
    void NoteHelp(const std::string& messageId) { OnGiftClaimed(messageId, 0); }
    bool IsHelpUnpaid(const std::string& messageId) const {
        return giftsClaimedByMe.contains(messageId) && IsGiftClaimPending(messageId, 1);
    }

private:
    struct ClaimedGiftInfo {
        DateTime TimeToDelete;
        int Count = 0;
        static void Describe(Members& members);
    };
    std::map<std::string, ClaimedGiftInfo> giftsClaimedByMe; // by the messages of the requests
};

} // namespace orbrush
