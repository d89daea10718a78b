#pragma once

#include "engine/object/object.h"
#include "game/level/items/event_item.h"

namespace orbrush {

class ClipPlayer;
class Image;
class ProgressBar;
class Text;
class TweenMe;

/// How many things of an event the player has. It is on screen only while some are on their way to it.
class ItemCounter final : public Component {
public:
    Ref<TweenMe> tweener;
    Ref<Image> icon;
    Ref<Text> progression;
    Ref<ProgressBar> progressionSlider;
    Ref<ClipPlayer> arrival;

    void Begin(const EventItem::Progress& progress, const Picture& picture, float secondsSeen);
    /// One flies here ...
    void Expect();
    /// ... and has come.
    void UpdateHUD();

    static void Describe(Members& members);

private:
    void ShowCount(float seconds);

    EventItem::Progress count;
    float activeTime = 1;
    int inFlight = 0;
};

} // namespace orbrush
