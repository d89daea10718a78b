#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"
#include "game/events/star_duel/duel_record.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;

/// Two who pull at a rope: blue against red for stars, teal against orange for gold pins.
class DuelLook final : public Component {
public:
    std::vector<Ref<Image>> mine, theirs; // body, hands, rope and, where it stands, the name of each
    std::vector<Ref<Image>> signs;        // what it is about
    Ref<Image> ground;
    std::string grounds; // its pictures: this with _stars or _pins

    void Show(StarDuel::EventType kind);
    /// A star or a gold pin.
    static Picture SignOf(StarDuel::EventType kind);
    static void Describe(Members& members);
};

} // namespace orbrush
