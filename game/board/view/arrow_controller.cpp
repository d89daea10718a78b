#include "game/board/view/arrow_controller.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/smoothing.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/aim_way.h"
#include "game/board/view/bubble_holder.h"
#include "game/board/view/shown_bubble.h"

namespace orbrush {
namespace {
const ComponentName<ArrowController> ARROW_CONTROLLER("ArrowController");
constexpr int BOOSTER_DOT = 7;
constexpr float FIRST_DOT = 0.35f; // beyond the loaded bubble
} // namespace

void ArrowController::Describe(Members& m) {
    Graphic::Describe(m);
    ORBRUSH_MEMBERS(m, ArrowController, lengthNormal, lengthExtender, landingMark, bombArea);
}

void ArrowController::OnStarted() {
    for (int color = 1; color <= 7; ++color)
        dotPictures.push_back(
            App().pictures->Find("bubbles/dot_" + std::string(BubbleHolder::ColorName(color))));
    dotPictures.push_back(App().pictures->Find("bubbles/dot_white"));
}

const Picture& ArrowController::DotOf(int bubbleId) const {
    return dotPictures[size_t(IsColor(bubbleId) ? bubbleId - 1 : BOOSTER_DOT)];
}

void ArrowController::ShowAim(const LevelPlay& newPlay, float newAngle) {
    play = &newPlay;
    angle = Clamp(newAngle, LevelPlay::MIN_ROTATION_ANGLE, LevelPlay::MAX_ROTATION_ANGLE);
}

void ArrowController::OnLateStep() {
    dots.clear();
    hasLanding = hasLanding && play;
    if (!play || !play->CanShoot())
        return;
    PlaceDots();
    const int id = play->board.Get(play->LoadedBubble()).ID;
    if (marksLanding || id == BubbleIds::BOMB)
        PredictLanding();
    else
        hasLanding = false;
}

void ArrowController::PlaceDots() {
    const BoardSpace& space = play->board.Space();
    AimWay way{space.cannon, {std::cos(angle * DEGREES), std::sin(angle * DEGREES)}};
    const float march = std::fmod(float(App().clock.gameTime), AP_MOVE_TIME) / AP_MOVE_TIME * AP_DELTA;
    way.at += way.direction * (FIRST_DOT + march);
    bool hasBounced = false;
    int before = 0, behind = 0; // the wall
    for (; before < lengthNormal && behind < lengthExtender; way.at += way.direction * AP_DELTA) {
        if (const float beyond = way.Bounce(space.FarthestLeft(), space.FarthestRight())) {
            if (std::exchange(hasBounced, true))
                return;
            way.at += way.direction * beyond;
        }
        ++(hasBounced ? behind : before);
        if (way.at.y > space.TopWall || play->board.CollideWithBubble(way.at))
            return;
        dots.push_back(way.at);
    }
}

/// Flies the shot ahead, when anything has changed that decides where it lands.
void ArrowController::PredictLanding() {
    const BubbleRef shot = play->LoadedBubble();
    const Vec2 board = play->board.Position();
    if (angle == predictedAngle && shot == predictedShot && board == predictedBoard &&
        play->board.getBubbleList().size() == predictedBubbles)
        return;
    predictedAngle = angle;
    predictedShot = shot;
    predictedBoard = board;
    predictedBubbles = play->board.getBubbleList().size();
    const BubbleBoard::Landing found = play->PredictLanding(angle);
    hasLanding = found.lands;
    landing = found.position;
}

void ArrowController::Draw(Painter& painter) {
    if (dots.empty() || dotPictures.empty())
        return;
    const int id = play->board.Get(play->LoadedBubble()).ID;
    auto draw = [&](const Picture& picture, Vec2 at, float scale) {
        const Vec2 size = picture->Size() * (scale / ART_UNITS);
        painter.Draw(picture, {at.x - size.x / 2, at.y - size.y / 2, size.x, size.y}, {.color = color});
    };
    // Few sizes, so that each is made once and then copied.
    constexpr float SIZES = 4;
    const float pulse = PingPong(float(App().clock.gameTime), AP_SCALE_TIME) / AP_SCALE_TIME;
    const float scale = Lerp(AP_MIN_SCALE, AP_MAX_SCALE, std::round(pulse * SIZES) / SIZES);
    for (Vec2 dot : dots)
        draw(DotOf(id), dot, scale);
    if (hasLanding && landingMark)
        draw(landingMark, landing, DEFAULT_SCALE);
    if (hasLanding && bombArea && id == BubbleIds::BOMB)
        draw(bombArea, landing, DEFAULT_SCALE);
}

} // namespace orbrush
