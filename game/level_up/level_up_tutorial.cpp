#include "game/level_up/level_up_tutorial.h"

#include "engine/object/component_type.h"
#include "game/progress/map_messages.h"
#include "game/ui/popup/plane_tweener.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<LevelUpTutorial> LEVEL_UP_TUTORIAL("LevelUpTutorial");
} // namespace

void LevelUpTutorial::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelUpTutorial, LevelUpBtnTutorial, LevelUpPopUp);
    m.Operation("OnTutorialClick", &LevelUpTutorial::OnTutorialClick);
    m.Operation("OnFreeClick", &LevelUpTutorial::OnFreeClick);
}

void LevelUpTutorial::GetLevelUpData(std::function<void()> onExit) {
    OnExit = std::move(onExit);
    GetObject().SetActive(true);
    LevelUpBtnTutorial->SetActive(true);
}

void LevelUpTutorial::OnTutorialClick() {
    LevelUpBtnTutorial->SetActive(false);
    LevelUpPopUp->Get<PlaneTweener>()->Show();
}

void LevelUpTutorial::OnFreeClick() {
    if (MapMessages::UsingLevelUp())
        return;
    MapMessages::UsingLevelUp() = true;
    LevelUpPopUp->Get<PlaneTweener>()->Close();
    GetObject().SetActive(false);
    if (const std::function<void()> leave = std::exchange(OnExit, nullptr))
        leave();
}

} // namespace orbrush
