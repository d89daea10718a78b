#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "engine/ui/pointer_events.h"
#include "game/core/kinds/gift_type.h"

#include <functional>
#include <string>

namespace orbrush {

class SelectLevel;
class Skeleton;

/// Stands beside every tenth level that lies ahead, and opens when the player gets there.
class MapTreasureBox : public Component, public IPointerClick {
public:
    /// 0 and 1: next comes a booster, 2: gems.
    static constexpr const char* PP_KEY_REWARD_COUNT = "RewardCount";

    Ref<SelectLevel> selectLevel;
    Ref<Skeleton> skeleton; // "Idle", "Reveal", "Claimed"

    void Initialize();
    void Refresh();
    void PlayAnim(const std::string& animName, bool loop);
    /// What waits in the box that is due, with or without the box.
    static void GiveTreasure();
    /// Whether the ten levels before this one were all won with a gold pin.
    static bool IsLevelClearedStreakMaintain(int level);

    void OnPointerClick(PointerData&) override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    bool IsToBeOpened() const;
    void Open();
    Routine OpenBox();
    void Finish();
    static GiftType PickBooster();

    std::function<void()> onUnlock;
    bool isIntitalized = false;
    bool isOpening = false; // and the treasure not out yet
};

} // namespace orbrush
