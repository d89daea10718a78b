#pragma once

#include "engine/base/date_time.h"
#include "game/core/singleton.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

/// Invites the player's friends of the social network to the game, and tells all of them about it.
class FbAppRequestManager : public ZibSingleton<FbAppRequestManager> {
public:
    static constexpr size_t MAX_FRIENDS = 50; // in one invitation
    static constexpr int FIRST_LEVEL = 23;    // to invite from
    static constexpr const char* FbLastInvitedKey = "FbAppRequestManager.LastInvited";
    using Done = std::function<void(bool isSuccess)>;

    /// Whether it is so long since the last invitation, by the device's clock.
    bool LastInvitedHoursGap(double hours) const;
    /// Whom an invitation goes to; nobody on the first levels.
    std::vector<std::string> ToFbArray(bool includeFriends);
    /// A success only when all of them were invited.
    void InviteAll(Done invitedCb);
    /// A post on the player's own page.
    void ShareMe(Done callback);

    void Init() override;

private:
    void BeginAnew() { initialInvite = true; }

    bool initialInvite = true; // the next list is the first since the player signed in, and isn't shuffled
};

} // namespace orbrush
