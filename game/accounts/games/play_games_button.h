#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class TweenMe;
class ZibText;

/// Opens the menu of the games service: its leaderboard and its achievements. The other store has none.
class GooglePlayGamesButton final : public ZibButtonInteractable {
public:
    Ref<TweenMe> googleGamesMenu;

    void OnCreated() override;
    void OnClick() override;
    static void Describe(Members& members);
};

/// Tells in the menu as whom the player is signed in there. Nobody needs that to look.
class GamesMenuPlayer final : public Component {
public:
    Ref<Object> player;
    Ref<ZibText> name;

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
