#include "game/events/thief/thief_pop_up.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/economy/unlock_manager.h"
#include "game/events/thief/catch_the_thief_controller.h"
#include "game/events/thief/thief_reports.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ThiefPopUp> POP_UP("ThiefPopUp");
const ComponentName<CatchTheThiefEventOverlay> OVERLAY("CatchTheThiefEventOverlay");

} // namespace

void ThiefPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ThiefPopUp, tweener, timeLeftText, levelNumber, thief, playButton, closedButton);
    m.Operation("OnPlay", &ThiefPopUp::OnPlay);
    m.Operation("Close", &ThiefPopUp::Close);
}

ShowAdPopup::Wait ThiefPopUp::Open(View view) {
    const Ref<Object> popUp = MapPopUps::Show(ObjectTemplate("thief/CatchTheBoxPopup"));
    popUp->Get<ThiefPopUp>()->Show(view);
    return ShowAdPopup::UntilClosed(popUp);
}

void ThiefPopUp::Show(View newView) {
    view = newView;
    const bool hasEscaped = view == View::Escaped;
    playButton->SetActive(!hasEscaped);
    closedButton->SetActive(hasEscaped);
    thief->sprite = App().pictures->Find(hasEscaped ? "events/thief/awake" : "events/thief/peeking");
    const rowIds words = view == View::Start ? rowIds::ID_CATCH_LEVEL : rowIds::ID_CATCH_THIEF_AT_LEVEL;
    levelNumber->Set(hasEscaped ? TextStrings::Get(rowIds::ID_TRY_AGAIN_CTT)
                                : TextStrings::GetFmt(words, Chase().GetTargetLevel()));
    if (view == View::Start)
        Chase().SetTimerOnEventStart();
    ZibUpdate();
}

void ThiefPopUp::ZibUpdate() {
    timeLeftText->GetObject().GetParent()->SetActive(view != View::Escaped);
    if (!ShowTimeLeft(timeLeftText, Chase().GetRemainingTime()) && view != View::Escaped)
        tweener->Close();
}

void ThiefPopUp::OnPlay() {
    tweener->Close();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

void ThiefPopUp::Close() {
    if (view == View::Start)
        SendCatchTheThiefBeginHit(false, UnlockManager::MaxLevelUnlocked());
    tweener->Close();
}

// --- In the slot

void CatchTheThiefEventOverlay::Describe(Members& m) {
    Component::Describe(m);
    m.Add("state", &CatchTheThiefEventOverlay::state).Required();
    m.Operation("OnEventInfoClick", &CatchTheThiefEventOverlay::OnEventInfoClick);
}

void CatchTheThiefEventOverlay::ZibUpdate() {
    state->ShowProgress(Chase().GetTotalLevelsCompleted(),
                        Chase().GetTargetLevel() - Chase().GetStartingLevel());
    state->ShowLabel(ZibExtensions::ToZibString(Chase().GetRemainingTime()));
}

void CatchTheThiefEventOverlay::OnEventInfoClick() {
    ZibFirebaseAnalytics::SendButtonHit("CatchTheThief", "MapButton", "");
    ThiefPopUp::Open(ThiefPopUp::View::Info);
}

} // namespace orbrush
