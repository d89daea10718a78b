#include "game/level/creatures/bonus_bird_reward.h"

#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/economy/app_config.h"
#include "game/economy/gift_manager.h"
#include "game/level/creatures/flying_bird.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {

static const ComponentName<BonusBirdReward> BONUS_BIRD_REWARD("BonusBirdReward");

void BonusBirdReward::Describe(Members& m) {
    Component::Describe(m);
    m.Add("coinGift", &BonusBirdReward::coinGift);
    m.Add("coinUI", &BonusBirdReward::coinUI).Required();
}

void BonusBirdReward::OnStarted() {
    FlyingBird::BirdIsDead().Add(this, &BonusBirdReward::BirdIsDead);
}

void BonusBirdReward::BirdIsDead(Vec2 birdPosition) {
    constexpr float FROM_EDGE = 0.25f;
    const int coins = AppConfig::GetBirdKillGold(false);
    const Rect screen = Camera::Main()->ViewRect();
    birdPosition.x = Clamp(birdPosition.x, screen.x + FROM_EDGE, screen.x + screen.width - FROM_EDGE);
    const Ref<Object> gift = coinGift.Copy();
    gift->SetPosition(Vec3(birdPosition));
    gift->GetBelow<Text>()->SetText("+" + std::to_string(coins));
    HandleCoinUI();
    // They were seen just now; flying once more they would cover a level that is played.
    GiftManager::Instance()->AwardGiftImmediately(GiftReward(GiftType::GEMS, coins, ReasonLabel::BonusBird));
}

void BonusBirdReward::HandleCoinUI() {
    constexpr float BEFORE = 0.5f, SHOWN = 2;
    CancelDelays();
    Delay(BEFORE, [this] { coinUI->Show(); });
    Delay(BEFORE + SHOWN, [this] { coinUI->CloseDisable(); });
}

} // namespace orbrush
