#pragma once

#include "engine/base/vector.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <functional>
#include <string>

namespace orbrush {

class SelectLevel;

/// To join: the map, with a figure that stands on a level and hops to others.
/// Somebody besides the player who stands on a level of the map, and hops on to others: a rival, a thief.
/// The figure is a template of sprites with this component. It goes with the map, so an event makes it
/// whenever the map opens:
///
///     WhenMapOpens(this, [] { MapFigure::Make("race/Rival", 12)->HopTo(15); }); // in Init
///
/// It is seen where its level is, and doesn't mind worlds that come and go.
class MapFigure final : public Component {
public:
    static constexpr float HOP_TIME = 0.3f, PAUSE = 0.1f; // seconds

    static Ref<MapFigure> Make(const std::string& figure, int level);

    Ref<Object> look; // all that is seen of it
    Vec2 offset;      // from the middle of the level's button

    int Level() const { return level; }
    void StandOn(int newLevel);
    /// In three hops at most, however far it is. Back, it just stands there.
    void HopTo(int target, std::function<void()> onReached = nullptr);

    void OnCreated() override;
    void OnLateStep() override;
    void OnDestroyed() override { TakePlace(nullptr); }
    static void Describe(Members& members);

private:
    Routine Hop(int target, std::function<void()> onReached);
    void TakePlace(Ref<SelectLevel> button);

    int level = 0;
    Ref<SelectLevel> place; // while its world is there
    bool isInTheAir = false;
    RoutineHandle hopping;
};

} // namespace orbrush
