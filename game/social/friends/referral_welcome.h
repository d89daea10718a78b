#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// On the home screen: looks whether the player has an invitation. A new player is welcomed in the friend's
/// name, and a gift waits until he connects; anybody else has a new friend.
class ReferralWelcome final : public Component {
public:
    Ref<Object> gift; // leads to the sign-in

    void Connect();

    void OnEnabled() override;
    void OnPause(bool paused) override;
    static void Describe(Members& members);

private:
    void Look();
    Routine LookSoon();
    void Accept();
    void CheckReferalFriendUpdated();
    void Check();
};

} // namespace orbrush
