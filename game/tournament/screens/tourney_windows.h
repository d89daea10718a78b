#pragma once

#include "engine/object/object.h"

namespace orbrush {

class ZibText;

/// Invites the player, once.
class TourneyWelcomPopupView final : public Component {
public:
    void OnEnterClick();
    static void Describe(Members& members);
};

/// Why there is no tournament for the player now. Play leads to the next level.
class TourneyMsgPopUp final : public Component {
public:
    Ref<ZibText> msgText;
    void OnPlayBtnClick();
    void Close(); // back to the map: there is nothing here
    static void Describe(Members& members);
};

class TourneyNoNetworkPopUp final : public Component {
public:
    void Close(); // likewise
    static void Describe(Members& members);
};

} // namespace orbrush
