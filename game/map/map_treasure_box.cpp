#include "game/map/map_treasure_box.h"

#include "engine/motion/skeleton/skeleton.h"
#include "engine/store/obscured_store.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/random.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_gift_animation.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/map/tell_of_lock.h"
#include "game/progress/level_player_prefs.h"
#include "game/ui/popup/frost_overlay.h"

namespace orbrush {
namespace {

const ComponentName<MapTreasureBox> MAP_TREASURE_BOX("MapTreasureBox");

constexpr float OPENING_PAUSE = 1, CLOSING_PAUSE = 0.3f; // seconds
constexpr int GEMS_NEXT = 2;                             // in the cycle of rewards
constexpr int STREAK = 10;                               // levels

} // namespace

void MapTreasureBox::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, MapTreasureBox, selectLevel, skeleton);
}

void MapTreasureBox::Initialize() {
    if (!isIntitalized)
        Refresh();
}

void MapTreasureBox::Refresh() {
    isIntitalized = true;
    const bool isToBeOpened = IsToBeOpened();
    if (selectLevel->ID <= UnlockManager::MaxLevelUnlocked() && !isToBeOpened)
        return PlayAnim("Claimed", false);
    GetObject().SetActive(true);
    PlayAnim("Idle", true);
    selectLevel->ShowGiftIcon();
    if (isToBeOpened)
        onUnlock = ShowAdPopup::Instance()->SetUnlockingFunction([self = Ref<MapTreasureBox>(this)] {
            if (self)
                self->Open();
        });
}

bool MapTreasureBox::IsToBeOpened() const {
    return selectLevel->ID == LevelSelectController::TreasureDue() && ShowAdPopup::HasInstance();
}

void MapTreasureBox::Open() {
    isOpening = true;
    selectLevel->HideGiftIcon();
    if (IsActiveAndEnabled())
        StartRoutine(OpenBox());
}

void MapTreasureBox::OnPointerClick(PointerData&) {
    if (!selectLevel->IsUnlocked())
        TellOfLock(GetObject());
}

/// Who looks at another page meanwhile sees it open afterwards.
void MapTreasureBox::OnEnabled() {
    if (isOpening)
        StartRoutine(OpenBox());
}

void MapTreasureBox::OnDisabled() {
    StopRoutines();
    if (!isOpening)
        Finish();
}

void MapTreasureBox::Finish() {
    if (const std::function<void()> done = std::exchange(onUnlock, nullptr))
        done();
}

void MapTreasureBox::PlayAnim(const std::string& animName, bool loop) {
    if (!skeleton || !skeleton->Play(animName, loop))
        ZibLog::Info(GetObject().name + " can't play " + animName);
}

Routine MapTreasureBox::OpenBox() {
    co_await Seconds(OPENING_PAUSE);
    PlayAnim("Reveal", false);
    co_await Seconds(skeleton->DurationOf("Reveal"));
    co_await Until([] { return !FrostOverlay::HasPopUp(); }); // that the player has opened meanwhile
    isOpening = false;
    GiveTreasure();
    PlayAnim("Claimed", false);
    // Nobody would see the player's icon walk behind the present.
    co_await Until([] { return !MapGiftAnimation::IsShown(); });
    co_await Seconds(CLOSING_PAUSE);
    GetObject().SetActive(false); // ends this routine, too
}

void MapTreasureBox::GiveTreasure() {
    if (!LevelSelectController::TreasureDue())
        return;
    GiftReward gift(GiftType::GEMS, 1, ReasonLabel::WinPopup_GiftBox);
    int count = App().obscuredStore->GetInt(PP_KEY_REWARD_COUNT, 0);
    if (count == GEMS_NEXT) {
        gift.quantity = ZibRandom::pickRandom(5, 10);
        count = 0;
    } else {
        gift.type = PickBooster();
        gift.quantity = IsLevelClearedStreakMaintain(LevelSelectController::TreasureDue()) ? 2 : 1;
        ++count;
    }
    // One step of the store: a kill on the way neither takes the gift away nor gives it twice.
    App().obscuredStore->Together([&] {
        App().obscuredStore->SetInt(PP_KEY_REWARD_COUNT, count);
        LevelSelectController::TreasureOpened();
        if (MapGiftAnimation::HasInstance())
            MapGiftAnimation::Instance()->StartGiftAnimation(gift, nullptr, "treasure");
        else
            GiftManager::Instance()->GiveGift(gift);
    });
}

GiftType MapTreasureBox::PickBooster() {
    const Ref<UnlockManager> unlocks = UnlockManager::Instance();
    std::vector<GiftType> open;
    for (auto [booster, gift] : {std::pair(BoostType::Bomb, GiftType::BOMB),
                                 {BoostType::Fireball, GiftType::FIREBALL},
                                 {BoostType::ThunderBubble, GiftType::THUNDER},
                                 {BoostType::Magic, GiftType::COLORFUL}})
        if (unlocks->IsUnlocked(booster))
            open.push_back(gift);
    return open.empty() ? GiftType::COLORFUL : ZibRandom::pickRandom(open);
}

bool MapTreasureBox::IsLevelClearedStreakMaintain(int level) {
    for (int before = level - 1; before >= level - STREAK; --before)
        if (LevelPlayerPrefs::GetGoldPinStatus(before) == -1)
            return false;
    return true;
}

} // namespace orbrush
