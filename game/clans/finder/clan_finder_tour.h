#pragma once

#include "engine/object/component.h"

#include <vector>

namespace orbrush {

class TweenMe;
class ZibText;

/// Shows the finder's three tabs to who is new to clans, in seven steps: a hand at each tab, which the player
/// touches, and somebody who tells what it is for. It lies over the page and takes its touches.
class ClanFinderTour final : public Component {
public:
    std::vector<Ref<TweenMe>> pointers; // at the tabs, to be touched
    Ref<TweenMe> CharacterObj;          // with his words
    Ref<ZibText> desText;
    Ref<Object> TapToContinue; // a touch anywhere

    /// From its first step, also when it was left in the middle.
    void Begin();
    void NextTutorial();
    void End(); // also for who doesn't want to hear more
    static void Describe(Members& members);

private:
    void PointAt(size_t tab);
    void TellOf(size_t tab);

    size_t step = 0;
};

} // namespace orbrush
