#include "game/achievements/map_achievement_box.h"

#include "engine/draw/canvas.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/store/obscured_store.h"
#include "game/achievements/level_rush.h"
#include "game/achievements/map_achievement_manager.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/map/tell_of_lock.h"

namespace orbrush {
namespace {

const ComponentName<MapAchievementBox> MAP_ACHIEVEMENT_BOX("MapAchievementBox");

constexpr float OPENING_PAUSE = 1, CLOSING_PAUSE = 2; // seconds

} // namespace

void MapAchievementBox::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, MapAchievementBox, skeleton, front);
}

void MapAchievementBox::OnEnabled() {
    LevelRush::Repair();
    if (const Ref<SelectLevel> button = GetObject().GetAbove<SelectLevel>())
        Initialize(button->ID);
}

/// Who looks at another page meanwhile sees it open afterwards.
void MapAchievementBox::OnDisabled() {
    StopRoutines();
    front->overrideSorting = false;
    if (!hasOpened || ZibMapAchievementManager::BoxDue() != myLevel)
        Finish();
}

void MapAchievementBox::Initialize(int level) {
    myLevel = level;
    myAchievement = ZibMapAchievementManager::Instance()->GetAchievement(level);
    Refresh();
}

bool MapAchievementBox::IsLocked() const {
    return myLevel >= UnlockManager::MaxLevelUnlocked();
}

void MapAchievementBox::Refresh() {
    if (!myAchievement)
        return;
    const bool isDue = !IsLocked() && ZibMapAchievementManager::BoxDue() == myLevel;
    PlayAnim(IsLocked() || isDue ? myAchievement->LockedAnim : myAchievement->UnlockedAnim, true);
    if (isDue && hasOpened)
        StartRoutine(OpenBox());
    else if (isDue && ShowAdPopup::HasInstance())
        onUnlock = ShowAdPopup::Instance()->SetUnlockingFunction([self = Ref<MapAchievementBox>(this)] {
            if (self)
                self->Open();
        });
}

void MapAchievementBox::PlayAnim(const std::string& animName, bool loop) {
    if (!skeleton->Play(animName, loop))
        ZibLog::Info(GetObject().name + " has no skeleton that can play " + animName);
}

void MapAchievementBox::OnPointerClick(PointerData&) {
    if (IsLocked())
        TellOfLock(GetObject());
}

void MapAchievementBox::Open() {
    hasOpened = true;
    if (IsActiveAndEnabled())
        StartRoutine(OpenBox());
}

Routine MapAchievementBox::OpenBox() {
    co_await Seconds(OPENING_PAUSE);
    front->overrideSorting = true;
    PlayAnim(myAchievement->OpeningAnim, false);
    co_await Seconds(skeleton->DurationOf(myAchievement->OpeningAnim));
    if (myLevel == LevelRush::BOX_LEVEL) {
        // It goes on when the player looks at another page.
        auto isOver = std::make_shared<bool>(false);
        ShowAdPopup::Instance()->StartRoutine(
            LevelRush::Run(GetObject().Position(), [isOver] { *isOver = true; }));
        co_await Until([isOver] { return *isOver; });
    } else {
        GiveReward();
        co_await Seconds(CLOSING_PAUSE);
    }
    PlayAnim(myAchievement->UnlockedAnim, true);
    front->overrideSorting = false;
    Finish();
}

void MapAchievementBox::GiveReward() {
    App().obscuredStore->Together([this] {
        ZibMapAchievementManager::BoxOpened();
        GiftManager::Instance()->AddGems(
            ZibRandom::pickRandom(
                std::vector<int>(myAchievement->RewardGems.begin(), myAchievement->RewardGems.end())),
            ReasonLabel::AchievementBoxGift, GetObject().Position());
    });
}

void MapAchievementBox::Finish() {
    if (const std::function<void()> done = std::exchange(onUnlock, nullptr))
        done();
}

} // namespace orbrush
