#include "game/tournament/screens/tourney_windows.h"

#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<TourneyWelcomPopupView> WELCOME("TourneyWelcomPopupView");
const ComponentName<TourneyMsgPopUp> MESSAGE("TourneyMsgPopUp");
const ComponentName<TourneyNoNetworkPopUp> NO_NETWORK("TourneyNoNetworkPopUp");

void CloseWindow(const Object& window) {
    window.Get<PlaneTweener>()->Close();
}

} // namespace

void TourneyWelcomPopupView::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("OnEnterClick", &TourneyWelcomPopupView::OnEnterClick);
}

void TourneyWelcomPopupView::OnEnterClick() {
    CloseWindow(GetObject());
}

void TourneyMsgPopUp::Describe(Members& m) {
    Component::Describe(m);
    m.Add("msgText", &TourneyMsgPopUp::msgText).Required();
    m.Operation("OnPlayBtnClick", &TourneyMsgPopUp::OnPlayBtnClick);
    m.Operation("Close", &TourneyMsgPopUp::Close);
}

void TourneyMsgPopUp::OnPlayBtnClick() {
    CloseWindow(GetObject());
    MapUI::Instance()->OnMap(LevelSelectController::OpenLatestLevel);
}

void TourneyMsgPopUp::Close() {
    CloseWindow(GetObject());
    MapUI::Instance()->ShowMap();
}

void TourneyNoNetworkPopUp::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("Close", &TourneyNoNetworkPopUp::Close);
}

void TourneyNoNetworkPopUp::Close() {
    CloseWindow(GetObject());
    MapUI::Instance()->ShowMap();
}

} // namespace orbrush
