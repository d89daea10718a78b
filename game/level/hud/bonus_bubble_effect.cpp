#include "game/level/hud/bonus_bubble_effect.h"

#include "engine/draw/sprite_renderer.h"
#include "game/board/view/bubble_holder.h"
#include "game/ui/effects/self_destroy.h"
#include "game/ui/tweens/waypoint_tween.h"

namespace orbrush {
namespace {
const ComponentName<BonusBubbleEffect> BONUS_BUBBLE_EFFECT("BonusBubbleEffect");
} // namespace

void BonusBubbleEffect::Describe(Members& m) {
    Component::Describe(m);
    m.Add("min_delay", &BonusBubbleEffect::min_delay);
    ORBRUSH_REQUIRED(m, BonusBubbleEffect, startPosition, endPosition);
    ORBRUSH_MEMBERS(m, BonusBubbleEffect, bubbleTemplate, particleEffect, onFinish);
}

void BonusBubbleEffect::ShowEffect(bool randomColor, int count, float duration, Action callbackForEachCount,
                                   Action finalCallback) {
    StartRoutine(
        FlyIn(randomColor, count, duration, std::move(callbackForEachCount), std::move(finalCallback)));
}

Routine BonusBubbleEffect::FlyIn(bool randomColor, int count, float duration, Action callbackForEachCount,
                                 Action finalCallback) {
    constexpr int COLORS = 6, RANDOM_COLORS = 7;
    const std::vector<Vec3> path{startPosition->Position(), endPosition->Position()};
    const float seconds = min_delay + (count > 0 ? duration / float(count) : 0);
    const auto reached = std::make_shared<int>(0);
    for (int i = 0; i < count; ++i) {
        Object& bubble = *bubbleTemplate.Copy();
        bubble.SetPosition(path[0]);
        const int color = randomColor ? App().random.Range(0, RANDOM_COLORS) : i % COLORS;
        bubble.GetBelow<SpriteRenderer>()->sprite = BubbleHolder::Instance()->BubbleSprites()[size_t(color)];
        bubble.GetOrAdd<SelfDestroy>().Initialize(seconds + 0.1f, SelfDestroy::DESTROY);
        bubble.Get<_TweenPosition>()->Tween(
            path, false, seconds, [self = Ref<BonusBubbleEffect>(this), reached, callbackForEachCount, path] {
                ++*reached;
                if (callbackForEachCount)
                    callbackForEachCount();
                if (!self)
                    return;
                if (Ref<Object> burst = self->particleEffect.Copy())
                    burst->SetPosition(path[1]);
                self->onFinish();
            });
        co_await Seconds(min_delay);
    }
    co_await Until([reached, count] { return *reached >= count; });
    if (finalCallback)
        finalCallback();
}

} // namespace orbrush
