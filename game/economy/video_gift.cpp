#include "game/economy/video_gift.h"

#include "game/core/random.h"
#include "game/economy/app_config.h"
#include "game/economy/pending_gifts.h"

#include <memory>
#include <vector>

namespace orbrush {

void VideoGift::Watch(const AdPlacement& location, const GiftReward& gift, Won won,
                      AdvManager::Action missed) {
    const auto kept = std::make_shared<std::vector<GiftReward>>(1, gift);
    AdvManager::ShowRewardedVideo(
        location, [=] { won(kept->front()); }, std::move(missed), [=] { PendingGifts::Keep(*kept); });
}

GiftReward VideoGift::Gems() {
    return GiftReward(GiftType::GEMS, ZibRandom::pickRandom(AppConfig::GoldGiftRewardedVideo.Get()),
                      ReasonLabel::RewardedVideo);
}

GiftReward VideoGift::BoosterOrGems(BoostType boost) {
    const std::optional<GiftType> gift = ZibGiftExtensions::OfBoost(boost);
    return gift ? GiftReward(*gift, 1, ReasonLabel::RewardedBoost) : Gems();
}

} // namespace orbrush
