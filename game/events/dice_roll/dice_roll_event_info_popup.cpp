#include "game/events/dice_roll/dice_roll_event_info_popup.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/events/dice_roll/dice_roll_event_ui_manager.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<DiceRollEventInfoPopup> INFO("DiceRollEventInfoPopup");
const ComponentName<DiceRollEventUnlockPopup> ENTRY("DiceRollEventUnlockPopup");
constexpr float BETWEEN_HINTS = 0.3f; // seconds
} // namespace

void DiceRollEventInfoPopup::Describe(Members& m) {
    using Self = DiceRollEventInfoPopup;
    Component::Describe(m);
    m.Add("planeTweener", &Self::planeTweener).Required();
    m.Add("contentObject", &Self::contentObject).Required();
    m.Add("tilesHintObject", &Self::tilesHintObject).Required();
    m.Add("tileHints", &Self::tileHints).Required();
    m.Add("tilesHintCloseObjcet", &Self::tilesHintCloseObjcet).Required();
    m.Operation("OnClose", &Self::OnClose);
}

void DiceRollEventInfoPopup::OnEnabled() {
    const bool isFirstVisit = !DiceRollEventUIManager::WasShown(DiceRollLesson::Stalls);
    contentObject->SetActive(!isFirstVisit);
    tilesHintObject->SetActive(isFirstVisit);
    tilesHintCloseObjcet->SetActive(!isFirstVisit);
    if (isFirstVisit)
        StartRoutine(TileHintAnimation());
}

Routine DiceRollEventInfoPopup::TileHintAnimation() {
    for (const Ref<TweenMe>& hint : tileHints)
        hint->GetObject().SetActive(false);
    for (const Ref<TweenMe>& hint : tileHints) {
        co_await Seconds(BETWEEN_HINTS);
        hint->GetObject().SetActive(true);
    }
    co_await Seconds(BETWEEN_HINTS);
    tilesHintCloseObjcet->SetActive(true);
}

void DiceRollEventInfoPopup::OnClose() {
    planeTweener->Close();
}

// --- The invitation

void DiceRollEventUnlockPopup::Describe(Members& m) {
    Component::Describe(m);
    m.Add("planeTweener", &DiceRollEventUnlockPopup::planeTweener).Required();
    m.Operation("OnPlay", &DiceRollEventUnlockPopup::OnPlay);
}

void DiceRollEventUnlockPopup::OnPlay() {
    DiceRollEventUIManager::GenerateGameplayPopup();
    planeTweener->Close();
}

} // namespace orbrush
