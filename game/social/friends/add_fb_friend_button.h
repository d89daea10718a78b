#pragma once

#include "game/map/room/cancel_auto_play_button.h"

namespace orbrush {

/// On the map of who has friends in the social network: a few words to copy, with which to ask others in.
class AddFbFriendButton final : public CancelAutoPlayButton {
public:
    static constexpr const char* TEMPLATE = "social/FriendButton";

    static void JoinMap();
    static bool NeedButton();
    void OnClick() override;

    void OnStarted() override;

private:
    void Check();
};

} // namespace orbrush
