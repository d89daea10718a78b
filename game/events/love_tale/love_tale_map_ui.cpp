#include "game/events/love_tale/love_tale_map_ui.h"

#include "engine/ui/button.h"
#include "game/core/asset_bundle_manager.h"
#include "game/events/love_tale/love_tale_garden.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_parts.h"
#include "game/events/love_tale/love_tale_pop_ups.h"
#include "game/map/map_ui.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<LoveTaleMapUIHandler> UI_HANDLER("LoveTaleMapUIHandler");

void LoveTaleMapUIHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleMapUIHandler, topBar, progress, bottomBar, currentLevel, closeButton,
                     rayCastBlocker, tutorialOverlay);
    m.Operation("OnPlayClick", &LoveTaleMapUIHandler::OnPlayClick);
    m.Operation("ShowInfoPopup", &LoveTaleMapUIHandler::ShowInfoPopup);
    m.Operation("ExitLoveTale", &LoveTaleMapUIHandler::ExitLoveTale);
    m.Operation("EndTutorial", &LoveTaleMapUIHandler::EndTutorial);
}

/// It covers the map's upper bar. The lower one comes back with the map.
void LoveTaleMapUIHandler::InitilizationUI() {
    if (MapUI::HasInstance())
        MapUI::Instance()->scrollButtonGroup->GetObject().SetActive(false);
    App().templates.Make("lovetale/LoveTaleMapUI");
}

void LoveTaleMapUIHandler::RayCastBlocker(bool isRequired) {
    if (HasInstance())
        Instance()->rayCastBlocker->SetActive(isRequired);
}

void LoveTaleMapUIHandler::OnCreated() {
    ZibSingletonScene::OnCreated();
    LoveTaleHandler::onInitilized.Add(this, &LoveTaleMapUIHandler::Refresh);
    LoveTaleHandler::onGiftingStart.Add(this, &LoveTaleMapUIHandler::GiftingStarted);
    LoveTaleHandler::onGiftingEnd.Add(this, &LoveTaleMapUIHandler::GiftingEnded);
}

void LoveTaleMapUIHandler::Refresh() {
    const int next = LoveTaleHandler::Instance()->Run()->currentLevelIndex + 1;
    bottomBar->SetActive(next <= LoveTaleModel::TOTAL_LEVEL);
    currentLevel->Set(TextStrings::Get(rowIds::ID_LEVEL) + " : " + std::to_string(next));
    progress->ShowNext();
}

void LoveTaleMapUIHandler::GiftingStarted() {
    closeButton->interactable = false;
    topBar->Close();
}

void LoveTaleMapUIHandler::GiftingEnded() {
    closeButton->interactable = true;
    topBar->Show();
    Refresh();
}

void LoveTaleMapUIHandler::OnPlayClick() {
    LoveTaleMapButtonsDecorator::Instance()->PlayCurrentLevel();
}

void LoveTaleMapUIHandler::ShowInfoPopup() {
    LoveTaleInfo::Open(false);
}

void LoveTaleMapUIHandler::ExitLoveTale() {
    tutorialOverlay->SetActive(false);
    LoveTaleHandler::Instance()->ExitLoveTale(false);
}

// --- The first visit

void LoveTaleMapUIHandler::ShowTutorialOrPlayPopUp() {
    if (LoveTaleHandler::Instance()->CanShowTutorial())
        LoveTaleInfo::Open(true);
    else
        OnPlayClick();
}

void LoveTaleMapUIHandler::ShowTutorial() {
    LoveTaleHandler::Instance()->SetTutorialShownToTrue();
    Delay(0.5f, [this] { tutorialOverlay->SetActive(true); });
}

void LoveTaleMapUIHandler::EndTutorial() {
    tutorialOverlay->SetActive(false);
    OnPlayClick();
}

} // namespace orbrush
