#include "game/map/show_ad_popup.h"

#include "engine/object/object.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/unlock_manager.h"
#include "game/map/coming_soon_button.h"
#include "game/map/greeting_turns.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_gift_animation.h"
#include "game/map/map_treasure_box.h"
#include "game/map/map_ui.h"
#include "game/map/room/fold_card.h"
#include "game/map/room/map_room.h"
#include "game/map/side_map.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/touch/touch_scroller.h"

#include <algorithm>
#include <array>

namespace orbrush {
namespace {

const ComponentName<ShowAdPopup> SHOW_AD_POPUP("ShowAdPopup");

constexpr float TIME_FOR_BOXES = 1; // seconds until the map's boxes have had their say

/// What was earned and has not arrived flies in now.
ShowAdPopup::Wait AwardPendingGifts() {
    if (!GiftUI::HasInstance() || !GiftUI::Instance()->AwardPendingGifts())
        return ShowAdPopup::NOTHING;
    return [] { return !GiftUI::HasInstance() || GiftUI::Instance()->IsNotAwardingGift(); };
}

/// There is nowhere to go on to.
ShowAdPopup::Wait TellOfLastLevel() {
    if (!std::exchange(LevelSelectController::NeedShowLevelsComplete(), false))
        return ShowAdPopup::NOTHING;
    return ShowAdPopup::UntilClosed(ComingSoonButton::ShowComingSoonDialog());
}

struct Greeting {
    std::array<std::vector<ShowAdPopup::Question>, size_t(MapStep::Count)> questions;
    std::optional<std::set<MapStep>> onlyAsked;

    Greeting() {
        questions[size_t(MapStep::PendingGifts)].push_back(AwardPendingGifts);
        questions[size_t(MapStep::LevelsComplete)].push_back(TellOfLastLevel);
    }
    bool IsAsked(MapStep step) const {
        return !onlyAsked || onlyAsked->contains(step) || step == MapStep::PendingGifts ||
               step == MapStep::LevelsComplete;
    }
    std::vector<std::function<bool()>> boxes;
    bool isPopUpOpen = false;
};

bool IsBoxExpected() {
    return LevelSelectController::HasTreasure(UnlockManager::MaxLevelUnlocked()) ||
           std::ranges::any_of(App().Service<Greeting>().boxes, [](const auto& isDue) { return isDue(); });
}

} // namespace

void ShowAdPopup::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ShowAdPopup, UIParent, rayCastBlocker);
}

void ShowAdPopup::Ask(MapStep step, Question question) {
    App().Service<Greeting>().questions[size_t(step)].push_back(std::move(question));
}

void ShowAdPopup::OnlyAsk(std::optional<std::set<MapStep>> steps) {
    App().Service<Greeting>().onlyAsked = std::move(steps);
}

void ShowAdPopup::ExpectBox(std::function<bool()> isDue) {
    App().Service<Greeting>().boxes.push_back(std::move(isDue));
}

bool& ShowAdPopup::IsPopUpOpen() {
    return App().Service<Greeting>().isPopUpOpen;
}

ShowAdPopup::Wait ShowAdPopup::UntilClosed(Ref<Object> popUp) {
    constexpr int FRAMES_TO_OPEN = 2; // when it is shown for the first time
    return [popUp, isThereFrom = App().clock.frame + FRAMES_TO_OPEN] {
        return !IsPopUpOpen() || !popUp || (!popUp->IsActiveInTree() && App().clock.frame > isThereFrom);
    };
}

void ShowAdPopup::OnStarted() {
    IsPopUpOpen() = false; // whatever was open on the last visit went with it
    BillingManager::ProductAwarded.Add(this, [this](const std::string&) { hasBought = true; });
    AdvManager::RewardLeft.Add(this, [] { AskAgain(MapStep::PendingGifts); });
    StartRoutine(Greet());
}

void ShowAdPopup::OnDisabled() {
    StopRoutines();
}

Routine ShowAdPopup::Greet() {
    if (IsBoxExpected() && !SideMap::IsShown())
        co_await Seconds(TIME_FOR_BOXES);
    bool isSideMap = false;
    co_await AskAll(StepsBetween(MapStep::SideMap, MapStep::Advertisement), &isSideMap);
    if (isSideMap) { // it calls MarkPopupShowed
        if (!SideMap::IsShown())
            co_await AskWhenFree(MapStep::SubscriptionReward); // which is owed, whoever has the visit
        co_return;
    }
    co_await Until([] { return !ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden(); });
    co_await Seconds(0.1);

    bool advertisementShown = false, isAnythingShown = false;
    co_await AskAll(StepsBetween(MapStep::Advertisement, MapStep::SpinWheel), &advertisementShown);
    co_await AskAll(StepsBetween(MapStep::SpinWheel, MapStep::CoinBonanza), &isAnythingShown);
    co_await OpenBoxes();
    co_await AskAll(StepsBetween(MapStep::CoinBonanza, MapStep::ReminderGift), &isAnythingShown);

    isAnythingShown = false;
    co_await AskAll(GreetingTurns::Next(), &isAnythingShown);
    if (!isAnythingShown && !hasBought && Offers().IsTime()) {
        Offers().Show(advertisementShown, FrostOverlay::HasPopUp());
        // The next level's card waits for it, and the shop is a page of its own.
        co_await Until([] { return !IsPlayerElsewhere(); });
    }
    popupShowed = true;
}

/// Of the features that want to be noticed, one is enough for a visit. What the player has opened while
/// he is greeted is never covered: the next one waits until it is closed.
Routine ShowAdPopup::AskAll(std::vector<MapStep> steps, bool* isAnythingShown) {
    for (size_t i = 0; i < steps.size(); ++i) {
        const MapStep step = steps[i];
        if (!App().Service<Greeting>().IsAsked(step))
            continue;
        const std::vector<Question> questions = App().Service<Greeting>().questions[size_t(step)];
        for (const Question& question : questions) {
            if (!popupShowed && IsPlayerElsewhere())
                co_await Until([] { return !IsPlayerElsewhere(); });
            Wait isOver;
            Guarded("a question of the map", [&] { isOver = question(); });
            if (!isOver)
                continue;
            *isAnythingShown = IsPopUpOpen() = true;
            if (!LeadsToLevel(step))
                LevelSelectController::NeedShowPlayDialog() = LevelSelectController::IsPlayPressed();
            if (IsOneEnough(step))
                GreetingTurns::Finish(std::span(steps).first(i + 1), std::span(steps).subspan(i + 1));
            co_await Until(isOver);
            co_await Until(GiftUI::HasLanded); // the bars for what flies in would cover who greets next
            IsPopUpOpen() = false;
            if (IsOneEnough(step))
                co_return;
        }
    }
    if (IsOneEnough(steps.back()))
        GreetingTurns::Finish(steps, {});
}

std::function<void()> ShowAdPopup::SetUnlockingFunction(std::function<void()> unlockFunc) {
    const Unlocking& unlocking = unlockings.emplace_back(std::move(unlockFunc));
    return [isDone = unlocking.isDone] { *isDone = true; };
}

/// A treasure may be due without a box: that of a level that was passed on another device. It comes last.
Routine ShowAdPopup::OpenBoxes() {
    const bool isAnyInSight = !unlockings.empty();
    if (isAnyInSight)
        co_await OpenBoxesInSight();
    const bool wasPassed = LevelSelectController::TreasureDue() < UnlockManager::MaxLevelUnlocked();
    if (wasPassed || !isAnyInSight)
        MapTreasureBox::GiveTreasure();
    co_await Until([] { return !MapGiftAnimation::IsShown(); }); // else its gift would be thought lost
}

Routine ShowAdPopup::OpenBoxesInSight() {
    if (IsPlayerElsewhere())
        co_await Until([] { return !IsPlayerElsewhere(); });
    isUnlockGateOrAchievement = true;
    LevelSelectController::EnableMapScrolling(false);
    LevelSelectController::NeedShowPlayDialog() = LevelSelectController::IsPlayPressed();
    for (const std::vector<Unlocking> all = std::exchange(unlockings, {}); const Unlocking& unlocking : all) {
        Guarded("a box of the map", unlocking.open);
        const double end = App().clock.realTime + LONGEST_UNLOCKING;
        co_await Until([isDone = unlocking.isDone, end] { return *isDone || App().clock.realTime > end; });
    }
    isUnlockGateOrAchievement = false;
    LevelSelectController::EnableMapScrolling(true);
}

void ShowAdPopup::MarkPopupShowed() {
    popupShowed = true;
    AskAgain(MapStep::PendingGifts);
}

bool ShowAdPopup::IsMapFree() const {
    return popupShowed && !isUnlockGateOrAchievement && !IsPopUpOpen() && !IsAnythingShown() &&
           GiftUI::HasInstance() && GiftUI::Instance()->IsNotAwardingGift();
}

bool ShowAdPopup::IsAnythingShown() {
    return FrostOverlay::HasPopUp() || AdvManager::IsAdRequestInProgress() ||
           App().Service<AppStore>().OpenSheet();
}

bool ShowAdPopup::IsPlayerElsewhere() {
    const Ref<FoldCard> more = MapRoom::HasInstance() ? MapRoom::Instance()->card : nullptr;
    return IsAnythingShown() || (more && more->IsOpen()) ||
           (MapUI::HasInstance() && !MapUI::Instance()->IsMapUIActive());
}

void ShowAdPopup::AskAgain(MapStep step) {
    if (HasInstance())
        Instance()->StartRoutine(Instance()->AskWhenFree(step));
}

Routine ShowAdPopup::AskWhenFree(MapStep step) {
    co_await Until([this] { return IsMapFree(); });
    bool isAnythingShown = false;
    co_await AskAll({step}, &isAnythingShown);
}

} // namespace orbrush
