#pragma once

#include "engine/object/component.h"
#include "game/players/player_card.h"

namespace orbrush {

class AvatarSetter;
class Image;
class ProfileFrameSetter;
class ZibText;

/// To join: the people, with a list of players.
/// A player in a list: the code of <player-row>. One stands switched off in the list, and is copied for each.
class PlayerRow final : public Component {
public:
    Ref<AvatarSetter> face;
    Ref<ProfileFrameSetter> frame;
    Ref<ZibText> name;
    Ref<Object> own, you;      // what marks the player's own row
    Ref<ZibText> place, score; // none in lists without them
    Ref<Image> medal;
    Ref<Image> flag; // of who comes from a country that is known

    Ref<PlayerRow> AddCopy(const PlayerCard& player) const;
    /// In place of whoever stood there.
    void Show(const PlayerCard& player);
    /// A medal for the first three, "-" for 0, who isn't placed.
    void ShowPlace(int number);
    static void ShowPlace(int number, ZibText& place, Image& medal);
    void MarkAsOwn(bool isOwn = true);
    const PlayerCard& Player() const { return player; }
    static void Describe(Members& members);

private:
    PlayerCard player;
};

} // namespace orbrush
