#pragma once

#include "engine/draw/picture.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// To join: the levels, with a counter to which things fly from the bubbles.
/// What a live event collects in the bubbles of levels. Once it has told, each that the player wins flies to
/// a counter that comes on screen for it:
///
///     EventItem::Join({.item = BubbleSpecialIds::KEY, .progress = [this] { return Keys(); }});
///     GameplayController::Instance()->items->AddKeyEventKeys(2); // from LevelNews::StartSignal on
///
/// The counter only shows. The event itself counts what a won level has brought: LevelPlay::Collected.
struct EventItem {
    struct Progress {
        int collected = 0; // before this level
        int target = 0;    // or 0 when there is none
    };

    int item = 0; // one of BubbleSpecialIds, or what BubbleItem::Add gave
    /// Asked when the level begins. None while the event isn't live: nothing is counted then.
    std::function<std::optional<Progress>()> progress;
    std::function<Picture()> picture = {}; // when it isn't the one that lies in the bubble
    float activeTime = 1;                  // seconds for which the counter stays after the last one
    std::string counter = {};              // a template of its own, an <ItemCounter> as level/ItemCounter is

    static void Join(EventItem item);
    static const std::vector<EventItem>& Joined();
};

} // namespace orbrush
