#include "game/level/hud/score_board.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "game/core/string_lib.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/widgets/progress_bars.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<GameplayScoreBoard> GAMEPLAY_SCORE_BOARD("GameplayScoreBoard");
} // namespace

void GameplayScoreBoard::Describe(Members& m) {
    Component::Describe(m);
    m.Add("scoreText", &GameplayScoreBoard::scoreText).Required();
    ORBRUSH_MEMBERS(m, GameplayScoreBoard, StarTargetFlags, StarFill, fillStar, emptyStar);
    m.Add("progressBar", &GameplayScoreBoard::progressBar).Required();
}

void GameplayScoreBoard::Initialize(const std::array<int, 3>& newStarTargets, int newScore) {
    starTargets = newStarTargets;
    currentScore = newScore;
    prevScore = -1;
    progressBar->SetCurValue(0);
    progressBar->SetMaxRange(float(starTargets[2]));
    PlaceStars();
    for (size_t star = 0; star < StarTargetFlags.size() && star < starTargets.size(); ++star) {
        Image& flag = *StarTargetFlags[star];
        flag.GetObject().SetAnchoredPosition({starPlaces[star], STAR_LOWERED});
        flag.sprite = emptyStar;
        if (star < StarFill.size())
            StarFill[star]->SetActive(false);
        starsUnlocked[star] = false;
        if (starTargets[star] <= currentScore)
            Light(star, false);
    }
}

/// Where the bar reaches their scores; but none hides another whose score is nearly the same.
void GameplayScoreBoard::PlaceStars() {
    float most = STAR_X_POS_END;
    for (size_t star = starTargets.size(); star-- > 0; most = starPlaces[star] - STAR_WIDTH)
        starPlaces[star] = std::min(most, STAR_X_POS_END * float(starTargets[star]) /
                                              float(std::max(starTargets.back(), 1)));
}

/// How much of the bar a score fills: it grows evenly from one star to the next.
float GameplayScoreBoard::PartOf(int score) const {
    float place = 0;
    int target = 0;
    for (size_t star = 0; star < starTargets.size(); ++star) {
        const float done = float(score - target) / float(std::max(starTargets[star] - target, 1));
        if (done < 1)
            return Lerp(place, starPlaces[star], std::max(done, 0.0f)) / STAR_X_POS_END;
        place = starPlaces[star];
        target = starTargets[star];
    }
    return 1;
}

void GameplayScoreBoard::Light(size_t star, bool withAnimation) {
    starsUnlocked[star] = true;
    if (star >= StarTargetFlags.size())
        return;
    Object& flag = StarTargetFlags[star]->GetObject();
    flag.SetAnchoredPosition({flag.AnchoredPosition().x, 0});
    if (star < StarFill.size() && fillStar)
        StarFill[star]->SetActive(true);
    if (!withAnimation)
        return;
    if (const Ref<ClipPlayer> clip = flag.Get<ClipPlayer>())
        clip->Play();
    if (BaseManager::HasInstance())
        BaseManager::Instance()->PlayForStar(BaseManager::Instance()->ingameEffect.starReached, star);
}

/// A score that equals a star's earns it, here as in the saves.
void GameplayScoreBoard::ZibUpdate() {
    if (currentScore == prevScore)
        return;
    for (size_t star = 0; star < starTargets.size(); ++star)
        if (!starsUnlocked[star] && starTargets[star] <= currentScore)
            Light(star, true);
    prevScore = currentScore;
    progressBar->SetCurValue(PartOf(currentScore));
    scoreText->SetText(ZibStringLib::getNumberString(currentScore));
}

} // namespace orbrush
