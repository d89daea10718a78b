#include "game/piggy_bank/piggy_animation.h"

#include "engine/motion/particles/particles.h"
#include "engine/motion/skeleton/skeleton.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/map/show_ad_popup.h"
#include "game/piggy_bank/gold_piggy_bank_double_up.h"

#include <memory>

namespace orbrush {
namespace {

const ComponentName<PiggyAnimation> PIGGY_ANIMATION("PiggyAnimation");

// Seconds, one after the other.
constexpr float APPEARS = 0.7f, COINS_FLY = 0.46f, SPARKLES = 0.34f, ENDS = 1.1f;

} // namespace

void PiggyAnimation::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PiggyAnimation, piggy, pfx, coinPosition);
}

void PiggyAnimation::HandOut(std::vector<GiftReward> coins) {
    if (coins.empty())
        return;
    if (!ShowAdPopup::HasInstance())
        return GiftManager::Instance()->GivePending(std::move(coins));
    App().templates.Make("piggy_bank/PiggyBreaks")->Get<PiggyAnimation>()->coins = std::move(coins);
}

void PiggyAnimation::OnEnabled() {
    StartRoutine(Play());
}

Routine PiggyAnimation::Play() {
    piggy->Play("Appear1");
    co_await Seconds(APPEARS);
    piggy->Play("Break");
    co_await Seconds(COINS_FLY);
    LetFly();
    co_await Seconds(SPARKLES);
    pfx->Play();
    co_await Seconds(ENDS);
    GetObject().Destroy();
}

/// When the last has landed, a video may bring more.
void PiggyAnimation::LetFly() {
    const auto flying = std::make_shared<size_t>(coins.size());
    for (const GiftReward& gift : coins)
        GiftManager::Instance()->GivePending(gift, coinPosition->Position(), [flying] {
            if (--*flying == 0)
                GoldPiggyBankDoubleUp::Offer();
        });
}

} // namespace orbrush
