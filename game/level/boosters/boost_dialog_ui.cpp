#include "game/level/boosters/boost_dialog_ui.h"

#include "engine/draw/image.h"
#include "engine/store/obscured_store.h"
#include "game/board/level_play.h"
#include "game/core/log.h"
#include "game/economy/app_config.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unused_purchases.h"
#include "game/level/aim/level_aim.h"
#include "game/level/boosters/booster_pictures.h"
#include "game/level/boosters/buy_boost_item_ui.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/level/opening/level_opening.h"
#include "game/progress/map_messages.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/tutorial/tutorial_overlay.h"

namespace orbrush {
namespace {

const ComponentName<BoostDialogUI> BOOST_DIALOG_UI("BoostDialogUI");
constexpr float BLOCKING_TOAST_TIME = 2.5f;

} // namespace

void BoostDialogUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, BoostDialogUI, content, titleText, descriptionText, icon, coins, closeButton);
    m.Operation("ClosePressed", &BoostDialogUI::ClosePressed);
}

void BoostDialogUI::OnCreated() {
    ZibSingletonScene::OnCreated();
    buyBoostItems = GetObject().GetAllBelow<BuyBoostItemUI>(true);
    for (const Ref<BuyBoostItemUI>& pack : buyBoostItems)
        pack->Pressed.Add(this, &BoostDialogUI::BuyBoostPressed);
    content->GetObject().SetActive(false);
    coins->GetObject().SetActive(false);
}

/// The panel itself sees to the rest.
void BoostDialogUI::OnDisabled() {
    if (std::exchange(isPopupOpen, false) && TutorialOverlay::Instance())
        TutorialOverlay::Instance()->Hide();
}

// --- Using what the player owns

bool BoostDialogUI::IsGameActive() {
    return GameplayController::HasInstance() && Level().IsGameActive() && Level().cannon->HasLoadedBubble();
}

bool BoostDialogUI::IsForNextLevel(BoostType boost) {
    return !GameplayController::HasInstance() && Extensions::IsPreLevelBoost(boost);
}

bool BoostDialogUI::CanAwardBoost(BoostType boost) {
    if (!IsGameActive())
        return false;
    switch (boost) {
    case BoostType::Arrow:
        return !Level().aim->IsUsingAimBooster;
    case BoostType::DoubleScore:
    case BoostType::PlusBalls:
    case BoostType::Splash:
        return !Level().boosters->IsPreLvlBoostActive(boost);
    case BoostType::ThreeBubbles:
        return Level().Play().ShotsLeft() > 2; // some are left besides the cannon's own
    case BoostType::PeekUp:
        return !Level().opening->IsPeeking();
    default: {
        const int bubble = Extensions::GetBoostBubbleId(boost);
        return bubble < 0 || !Level().HasLoadedBoostBall(bubble);
    }
    }
}

std::string BoostDialogUI::GetBlockingReason(BoostType boost) {
    switch (boost) {
    case BoostType::Arrow:
        return TextStrings::Get(rowIds::ID_BOOST_ARROW_WASTE);
    case BoostType::ThunderBubble:
        return TextStrings::Get(rowIds::ID_BOOST_THUNDER_WASTE);
    case BoostType::Bomb:
        return TextStrings::Get(rowIds::ID_BOOST_BOMB_WASTE);
    case BoostType::Magic:
        return TextStrings::Get(rowIds::ID_BOOST_MAGIC_WASTE);
    case BoostType::PeekUp:
        return TextStrings::Get(rowIds::ID_BOOST_PEEK_WASTE);
    case BoostType::Fireball:
        return TextStrings::Get(rowIds::ID_FIREBALL_WASTE);
    case BoostType::Snake:
        return TextStrings::Get(rowIds::ID_SNAKE_WASTE);
    default:
        ZibLog::Error("Searching for  : " + NameOf(boost));
        return {};
    }
}

void BoostDialogUI::BoostButtonPressed(BoostType boost, bool showPopUp) {
    myBoost = boost;
    if (GameplayController::HasInstance() && !Level().cannon->HasLoadedBubble())
        return ZibLog::Warn("Wait for loading bubble");
    if (IsForNextLevel(boost)) {
        BoostManager& manager = *BoostManager::Instance();
        if (!showPopUp && (manager.GetBoostCount(boost) > 0 || manager.IsPreLevelBoostActivated(boost)))
            return manager.TogglePreLevelBoost(boost);
    } else if (Extensions::IsGameplayBoost(boost)) {
        if (!IsGameActive() && !MapMessages::UsingLevelUp())
            return ZibLog::Error("Game is not active and buying game level boost");
        if (!CanAwardBoost(boost))
            return ZibToast::Instance()->ShowAtOnce(GetBlockingReason(boost), BLOCKING_TOAST_TIME);
        if (!showPopUp && BoostManager::Instance()->GetBoostCount(boost) > 0)
            return UseBoost(boost);
    }
    const bool isOpening = Extensions::IsUnlocked(boost, true);
    if (isOpening && !showPopUp)
        BuyBoostPressed(BoostManager::FREE_PRELEVEL_BOOST_COUNT, 0);
    else
        Show(isOpening);
}

/// What is taken, and what comes back out of the cannon for it, is stored in one step.
void BoostDialogUI::UseBoost(BoostType boost) {
    if (!Level().cannon->CanLoadBoostBubble())
        return;
    App().obscuredStore->Together([&] {
        if (!BoostManager::Instance()->SpendBoost(boost))
            return;
        if (boost == BoostType::PeekUp)
            Level().opening->AwardPeekUp();
        else if (Level().cannon->LoadBoostBubble(boost))
            UnusedPurchases::AddToCannon(boost);
    });
}

void BoostDialogUI::LoadEndlessBoost(BoostType boost) {
    if (!IsGameActive())
        return;
    if (!CanAwardBoost(boost))
        return ZibToast::Instance()->ShowAtOnce(GetBlockingReason(boost), BLOCKING_TOAST_TIME);
    Level().cannon->LoadBoostBubble(boost, true);
}

// --- The pop-up

int BoostDialogUI::GetCost(BoostType boost) {
    return int(float(BoostManager::GetOrigCost(boost)) * AppConfig::ConfigAdjustFactor());
}

void BoostDialogUI::Show(bool showTutorialOverlay) {
    if (!Extensions::IsSpecific(myBoost))
        return ClosePressed();
    isPopupOpen = true;
    titleText->Set(Extensions::GetName(myBoost));
    descriptionText->Set(Extensions::GetDescription(myBoost));
    icon->sprite = LargeBoosterPicture(myBoost);
    closeButton->SetEnabled(!showTutorialOverlay);
    for (const Ref<BuyBoostItemUI>& pack : buyBoostItems)
        pack->Set(icon->sprite, GetCost(myBoost), myBoost);
    content->GetObject().SetActive(true);
    content->Show([this, showTutorialOverlay] {
        if (showTutorialOverlay)
            PointAtFreePack();
    });
    coins->GetObject().SetActive(true);
    coins->Show();
    if (GameplayController::HasInstance())
        Level().LockTouch(TouchLock::BoosterPopUp);
}

void BoostDialogUI::PointAtFreePack() {
    for (const Ref<BuyBoostItemUI>& pack : buyBoostItems)
        if (pack->IsFree(myBoost) && TutorialOverlay::Instance())
            TutorialOverlay::Instance()->Show({.position = pack->GetObject().Position(),
                                               .button = pack,
                                               .large = true,
                                               .fullScreenButton = true,
                                               .autoFire = true});
}

void BoostDialogUI::ClosePressed() {
    isPopupOpen = false;
    coins->CloseDisable();
    if (TutorialOverlay::Instance())
        TutorialOverlay::Instance()->Hide();
    content->Close([] {
        if (GameplayController::HasInstance())
            Level().UnlockTouch(TouchLock::BoosterPopUp);
    });
}

/// Whoever has bought coins for a booster finds it where it was.
void BoostDialogUI::BackFromShop() {
    PopupCanvas::Instance()->StoreLeft.Remove(this, &BoostDialogUI::BackFromShop);
    if (IsGameActive() && BoostManager::Instance()->GetBoostCount(myBoost) == 0)
        Show(false);
}

/// Of an in-level booster, one is used at once; of one for the next level, one is chosen.
void BoostDialogUI::BuyBoostPressed(int count, int price) {
    if (!BoostManager::Instance()->BuyBoost(myBoost, count, price)) {
        PopupCanvas::Instance()->StoreLeft.Add(this, &BoostDialogUI::BackFromShop);
        PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "Boost." + NameOf(myBoost));
        return ClosePressed();
    }
    if (IsForNextLevel(myBoost)) {
        if (!BoostManager::Instance()->IsPreLevelBoostActivated(myBoost))
            BoostManager::Instance()->TogglePreLevelBoost(myBoost);
    } else if (Extensions::IsGameplayBoost(myBoost) && CanAwardBoost(myBoost)) {
        UseBoost(myBoost);
    }
    if (isPopupOpen)
        ClosePressed();
}

} // namespace orbrush
