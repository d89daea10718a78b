#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/core/asset_bundle_manager.h"
#include "game/level/items/event_item.h"

#include <functional>
#include <map>

namespace orbrush {

class ItemCounter;
struct BoardEvent;

/// Puts the things of live events into the bubbles of the level that is played, and flies those that are won
/// to their counters. A thing for which the board has no place is lost. On the endless level there are none.
class EventItems final : public Component {
public:
    // --- Set in the scene
    ObjectTemplate flyingItem, counter;
    Ref<Object> rewardParent; // in which things fly
    Ref<Object> counters;     // in which counters show, below each other
    Ref<Object> uncounted;    // where things fly to for which there is no counter

    // --- Each comes up a second later, one after the other
    void AddKeyEventKeys(int number);
    void AddCollectiblebubbles(int number);
    void AddCoinsInbubbles(int number); // on the player's newest level only
    void AddCandyEvent(int number);     // so too
    void AddSpecialItemInBubble(bool isMaxUnlockedLvlRequired, int number, int id);

    /// A picture on its way.
    void ShowKeyRushIncreaseEffect(const Picture& sprite, Vec2 startPosition, const Ref<Object>& endPoint,
                                   std::function<void()> onMoveComplete);

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void OnBoardEvent(const BoardEvent& event);
    Routine PrepareCounters();

    std::map<int, Ref<ItemCounter>> shown; // by what they count
    int landed = 0;                        // each sounds a step higher than the one before
};

} // namespace orbrush
