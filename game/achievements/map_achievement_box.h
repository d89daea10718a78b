#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "engine/ui/pointer_events.h"

#include <functional>
#include <string>

namespace orbrush {

class Canvas;
class Skeleton;
struct ZibMapAchievement;

/// Stands on a level of the map and opens when that is won. What the table tells of it holds for all levels
/// but one: the box of level 15 lets the level rush out.
class MapAchievementBox : public Component, public IPointerClick {
public:
    Ref<Skeleton> skeleton;
    Ref<Canvas> front; // lifts it above the map while it opens

    int myLevel = 0;
    const ZibMapAchievement* myAchievement = nullptr; // null on a level without

    void Initialize(int level);
    void Refresh();
    void PlayAnim(const std::string& animName, bool loop);

    void OnPointerClick(PointerData&) override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    bool IsLocked() const;
    void Open();
    Routine OpenBox();
    void GiveReward();
    void Finish();

    std::function<void()> onUnlock;
    bool hasOpened = false;
};

} // namespace orbrush
