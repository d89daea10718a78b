#include "game/level/hud/score_board.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "game/ui/widgets/progress_bars.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<GameplayScoreBoard> GAMEPLAY_SCORE_BOARD("GameplayScoreBoard");
const ComponentName<ScoreBarLinesHandler> SCORE_BAR_LINES_HANDLER("ScoreBarLinesHandler");
const ComponentName<BubbleCountUpdater> BUBBLE_COUNT_UPDATER("BubbleCountUpdater");
} // namespace

void GameplayScoreBoard::Describe(Members& m) {
    Component::Describe(m);
    m.Add("scoreText", &GameplayScoreBoard::scoreText).Required();
    m.Add("StarTargetFlags", &GameplayScoreBoard::StarTargetFlags);
    m.Add("StarFill", &GameplayScoreBoard::StarFill);
    m.Add("fillStar", &GameplayScoreBoard::fillStar);
    m.Add("emptyStar", &GameplayScoreBoard::emptyStar);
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
        starPlaces[star] = std::min(
            most, STAR_X_POS_END * float(starTargets[star]) / float(std::max(starTargets.back(), 1)));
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
    if (Ref<ClipPlayer> clip = flag.Get<ClipPlayer>(); clip && withAnimation)
        clip->Play();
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
    scoreText->SetText(std::to_string(currentScore));
}

void ScoreBarLinesHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("line1", &ScoreBarLinesHandler::line1).Required();
    m.Add("line2", &ScoreBarLinesHandler::line2).Required();
    m.Add("line3", &ScoreBarLinesHandler::line3).Required();
    m.Add("star1", &ScoreBarLinesHandler::star1).Required();
    m.Add("star2", &ScoreBarLinesHandler::star2).Required();
    m.Add("star3", &ScoreBarLinesHandler::star3).Required();
}

void ScoreBarLinesHandler::OnStarted() {
    const std::pair<Ref<Object>, Ref<Object>> pairs[] = {{line1, star1}, {line2, star2}, {line3, star3}};
    for (auto& [line, star] : pairs) {
        const Vec3 place = line->Position();
        line->SetPosition({star->Position().x, place.y, place.z});
    }
}

void BubbleCountUpdater::Describe(Members& m) {
    Component::Describe(m);
    m.Add("countText", &BubbleCountUpdater::countText).Required();
    m.Add("txtRemainingBubble", &BubbleCountUpdater::txtRemainingBubble).Required();
}

void BubbleCountUpdater::OnStarted() {
    countText->SetText(txtRemainingBubble->text);
}

} // namespace orbrush
