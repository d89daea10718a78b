/*
 * Gives a caged bird the animation of its bubble's colour, and names the theme of a baby bird.
 * InitializedCageBird shows the first picture, halts the animator and lets it go on after a random
 * rest, so that birds set up together don't move in step. OnEnabled does the same again with the
 * colour kept from the last call.
 */
#include "game/spare/level/cage_birds.h"

#include "engine/app/application.h"
#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "game/level/creatures/baby_birds.h"
#include "game/progress/global_data.h"

namespace orbrush {
namespace {
const ComponentName<CageBirdStyleController> CAGE_BIRD("CageBirdStyleController");
const ComponentName<BabyBirdThemeAnimator> THEME_ANIMATOR("BabyBirdThemeAnimator");
} // namespace

void CageBirdStyleController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CageBirdStyleController, animationName, animController);
    m.Operation("InitializedCageBird", &CageBirdStyleController::InitializedCageBird);
}

void CageBirdStyleController::InitializedCageBird(int bubbleColorId) {
    constexpr float FIRST_PICTURE = 0.05f, LONGEST_REST = 3;
    colorId = bubbleColorId;
    isInitialized = true;
    // Delays left from an earlier call would halt or start the animator in the middle of this one.
    CancelDelays();
    animController->SetEnabled(true);
    // Colours count from 0: of 7 names, 0 to 5 serve the colours and the last is for dragon
    // levels. The list mustn't be empty there.
    animController->Play(GlobalData::IsDragonLevel() ? animationName.back()
                                                     : animationName.at(size_t(colorId)));
    Delay(FIRST_PICTURE, [this] {
        animController->SetEnabled(false);
        Delay(App().random.Range(0.0f, LONGEST_REST), [this] { StartAnimation(); });
    });
}

void CageBirdStyleController::StartAnimation() {
    animController->SetEnabled(true);
}

void CageBirdStyleController::OnEnabled() {
    // Before the first call no colour is known, so there is nothing to show again.
    if (isInitialized)
        InitializedCageBird(colorId);
}

void BabyBirdThemeAnimator::Describe(Members& m) {
    Component::Describe(m);
    m.Add("selectedBabyBird", &BabyBirdThemeAnimator::selectedBabyBird);
}

std::string BabyBirdThemeAnimator::GetThemeSuffix() const {
    const bool isKnown = selectedBabyBird && selectedBabyBird->me != RescueBirdTheme::None;
    const RescueBirdTheme theme = isKnown ? selectedBabyBird->me : RescueBirdTheme::FlyAway_Bird_Purple;
    return TypeOf<RescueBirdTheme>().Format(&theme);
}

} // namespace orbrush
