#include "game/level/creatures/bonus_bird_reward.h"

#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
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
    FlyingBird::BirdIsDead.Add(this, &BonusBirdReward::BirdIsDead);
}

/// They are the player's from now on: whoever leaves before they can be seen finds them on the map.
void BonusBirdReward::BirdIsDead(Vec2 birdPosition) {
    const GiftReward coins(GiftType::GEMS, AppConfig::GetBirdKillGold(false), ReasonLabel::BonusBird);
    PendingGifts::Add({coins});
    Delay(FlyingBird::BURST_TIME, [=, this] { ShowCoins(birdPosition, coins); });
}

void BonusBirdReward::ShowCoins(Vec2 birdPosition, const GiftReward& coins) {
    constexpr float FROM_EDGE = 0.25f;
    const Rect screen = Camera::Main()->ViewRect();
    birdPosition.x = Clamp(birdPosition.x, screen.x + FROM_EDGE, screen.x + screen.width - FROM_EDGE);
    const Ref<Object> gift = coinGift.Copy();
    gift->SetPosition(Vec3(birdPosition));
    gift->GetBelow<Text>()->SetText("+" + std::to_string(coins.quantity));
    HandleCoinUI();
    // They were seen just now; flying once more they would cover a level that is played.
    PendingGifts::Award(coins);
}

void BonusBirdReward::HandleCoinUI() {
    constexpr float BEFORE = 0.5f, SHOWN = 2;
    CancelDelays();
    Delay(BEFORE, [this] { coinUI->Show(); });
    Delay(BEFORE + SHOWN, [this] { coinUI->CloseDisable(); });
}

} // namespace orbrush
