#include "game/level/boosters/boost_button.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/string_lib.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unlock_manager.h"
#include "game/level/boosters/boost_dialog_ui.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/show_if_any.h"

#include <optional>

namespace orbrush {
namespace {

const ComponentName<BoostButton> BOOST_BUTTON("BoostButton");
constexpr float SHORT_TOAST = 1.5f;

/// Nothing for a kind that no level opens.
std::optional<int> UnlockLevel(BoostType boost) {
    const auto& levels = UnlockManager::Instance()->boostUnlockMap;
    const auto found = levels.find(boost);
    return found == levels.end() ? std::nullopt : std::optional(found->second);
}

} // namespace

void BoostButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("myBoost", &BoostButton::myBoost);
    m.Add("myImg", &BoostButton::myImg).Required();
    ORBRUSH_MEMBERS(m, BoostButton, lock, unlockInfo, counterObj, plusObj, infiniteImg, counterText,
                    selectedObj, greenBG, forcedSelectedObj);
}

void BoostButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    BoostManager::BoostChanged.Add(this, &BoostButton::RefreshMe);
    if (unlockInfo)
        if (const auto level = UnlockLevel(myBoost))
            unlockInfo->GetBelow<ZibText>(true)->Set(TextStrings::Get(rowIds::ID_LEVEL) + " " +
                                                     std::to_string(*level));
    RefreshMe(BoostType::None);
}

void BoostButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    BoostManager::BoostChanged.Remove(this, &BoostButton::RefreshMe);
}

bool BoostButton::IsUnlocked() const {
    return !forcedLockBoost && (BoostManager::Instance()->CanUse(myBoost) || IsInUse());
}

bool BoostButton::IsEndless() const {
    return GameplayController::HasInstance() && Extensions::IsGameplayBoost(myBoost) &&
           UnlockLevel(myBoost) == GlobalData::Level();
}

/// Chosen for the level, or in the cannon now.
bool BoostButton::IsInUse() const {
    if (Extensions::IsGameplayBoost(myBoost) && GameplayController::HasInstance())
        return GameplayController::Instance()->HasLoadedBoostBall(Extensions::GetBoostBubbleId(myBoost));
    return Extensions::IsPreLevelBoost(myBoost) &&
           BoostManager::Instance()->IsPreLevelBoostActivated(myBoost);
}

/// The cannon's bubbles change without a word from the booster's owner.
void BoostButton::OnStep() {
    if (IsInUse() != wasInUse)
        RefreshMe(BoostType::None);
}

void BoostButton::RefreshMe(BoostType changed) {
    const bool isUnlocked = IsUnlocked(), isFree = BoostManager::Instance()->IsFreeBoost(myBoost);
    const int count = BoostManager::Instance()->GetBoostCount(myBoost);
    const bool isEndless = IsEndless() || (changed == myBoost && Extensions::IsUnlocked(myBoost, true));
    wasInUse = IsInUse();

    myImg->GetObject().SetActive(isUnlocked);
    ShowIfAny(lock, !isUnlocked);
    ShowIfAny(unlockInfo, !isUnlocked && UnlockLevel(myBoost));
    ShowIfAny(greenBG, isUnlocked && wasInUse);
    ShowIfAny(selectedObj, isUnlocked && wasInUse && !isFree);
    ShowIfAny(forcedSelectedObj, isUnlocked && isFree);
    const bool hasBadge = isUnlocked && !wasInUse;
    ShowIfAny(infiniteImg, hasBadge && isEndless);
    ShowIfAny(plusObj, hasBadge && !isEndless && count == 0);
    ShowIfAny(counterObj, hasBadge && !isEndless && count > 0);
    if (counterText)
        counterText->Set(ZibStringLib::getNumberString(count, true));
}

void BoostButton::TellOfLock() const {
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxUI.locked, 1);
    const auto level = UnlockLevel(myBoost);
    if (level && !ZibToast::Instance()->IsVisible() && !Extensions::IsBonusWorldBoost(myBoost))
        ZibToast::Instance()->ShowZib(UnlockManager::TellUnlockLevel(*level), SHORT_TOAST);
}

void BoostButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (!IsUnlocked())
        return TellOfLock();
    if (!BoostDialogUI::HasInstance())
        return;
    if (Extensions::IsGameplayBoost(myBoost) && !BoostDialogUI::IsForNextLevel(myBoost)) {
        if (!GameplayController::HasInstance() ||
            !GameplayController::Instance()->cannon->CanLoadBoostBubble())
            return;
        if (IsEndless())
            return BoostDialogUI::Instance()->LoadEndlessBoost(myBoost);
    }
    BoostDialogUI::Instance()->BoostButtonPressed(myBoost, false);
}

} // namespace orbrush
