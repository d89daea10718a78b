/*
 * Moves one bubble a step further along its way. Each Step() adds to its motion's own time, writes
 * the place and look straight into the ShownBubble, and returns whether more is to come. Most work
 * out the picture from the time gone by; Fall instead adds up speed and distance, and has a second
 * phase after the ground.
 */
#include "game/board/view/bubble_motion.h"

#include "engine/motion/ease.h"
#include "engine/motion/smoothing.h"

#include <algorithm>
#include <cmath>

namespace orbrush {

bool Glide::Step(ShownBubble& bubble, float step) {
    time = std::min(time + step, seconds);
    const float part = seconds > 0 ? time / seconds : 1, eased = Apply(Ease::OutCubic, part);
    bubble.position = Lerp(from, to, eased) + arc * PingPong(time, seconds / 2);
    bubble.scale = Lerp(fromScale, toScale, Apply(Ease::OutBack, part, 0.8f));
    return time < seconds;
}

void Glide::Hurry(float most) {
    if (seconds - time <= most)
        return;
    // Time and length shrink alike, so the part already done stays the same and the bubble doesn't
    // jump. With 0.3 s, 0.1 s gone and `most` 0.1, they become 0.15 and 0.05.
    const float faster = most / (seconds - time);
    seconds *= faster;
    time *= faster;
}

bool Held::Step(ShownBubble& bubble, float step) {
    constexpr float HIDDEN = 0.12f, GROWTH = 0.15f;
    time += step;
    if (!hand)
        return false;
    bubble.position = hand->Position().XY();
    bubble.scale = DEFAULT_SCALE * Apply(Ease::OutBack, Clamp((time - HIDDEN) / GROWTH, 0, 1));
    return true;
}

bool Fall::Step(ShownBubble& bubble, float step) {
    constexpr float GRAVITY = 16, MOST_SPEED = 7.8f; // 0.13 a frame
    constexpr float LONGEST_FALL = 1, BOUNCE_TIME = 0.34f;
    time += step;
    if (hasBounced) {
        bounce.y -= GRAVITY * step;
        bubble.position += bounce * step;
        bubble.angle -= bounce.x * 260 * step;
        // Goes by steps, not by seconds: 0.72 becomes 0.79, then 0.8425.
        bubble.stretch = 1 + (bubble.stretch - 1) * 0.75f;
        return time < BOUNCE_TIME;
    }
    speed = std::min(speed + GRAVITY * step, MOST_SPEED);
    walked += speed * step;
    const Vec2 before = bubble.position;
    bubble.position = from + path->At(walked / path->Length()).XY();
    // A second of falling ends it too, even above the ground.
    if (time < LONGEST_FALL && bubble.position.y > ground)
        return true;
    // Off the ground, on to the side that it came from.
    const Vec2 way = step > 0 ? (bubble.position - before) / step : Vec2();
    // At full speed and a bounciness of 0.5 it rises with 7.8 * 0.5 = 3.9.
    bounce = {way.x * 0.7f + (bubble.position.x < 0 ? -0.9f : 0.9f), Clamp(speed * bounciness, 2, 5)};
    bubble.position.y = std::max(bubble.position.y, ground);
    bubble.stretch = 0.72f;
    hasBounced = true;
    time = 0;
    return true;
}

bool Swallow::Step(ShownBubble& bubble, float step) {
    constexpr float SECONDS = 0.42f;
    time += step;
    const float part = std::min(time / SECONDS, 1.0f), pulled = part * part;
    const Vec2 way = from - hole;
    const float turn = pulled * 4.5f, left = 1 - pulled;
    // The way from the hole is turned and shortened together. At half time `pulled` is 0.25, so
    // three quarters of the distance are left.
    bubble.position = hole + Vec2{way.x * std::cos(turn) - way.y * std::sin(turn),
                                  way.x * std::sin(turn) + way.y * std::cos(turn)} *
                                 left;
    bubble.scale = DEFAULT_SCALE * (0.1f + 0.9f * left);
    bubble.angle = turn / DEGREES;
    return part < 1;
}

bool Rocket::Step(ShownBubble& bubble, float step) {
    constexpr float SECONDS = 0.3f;
    time += step;
    bubble.position = Lerp(from, to, Apply(Ease::OutQuad, std::min(time / SECONDS, 1.0f)));
    bubble.scale = DEFAULT_SCALE * 0.7f;
    return time < SECONDS;
}

} // namespace orbrush
