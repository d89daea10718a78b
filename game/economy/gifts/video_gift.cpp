#include "game/economy/gifts/video_gift.h"

#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"

#include <memory>
#include <vector>

namespace orbrush {

void VideoGift::Watch(const AdPlacement& location, const GiftReward& gift, Won won, AdvManager::Action missed,
                      AdvManager::Action earned, AdvManager::Question isStillWanted) {
    const auto kept = std::make_shared<std::vector<GiftReward>>(1, gift);
    const auto keep = [=] {
        App().obscuredStore->Together([&] {
            PendingGifts::Keep(*kept);
            if (earned)
                earned();
        });
    };
    AdvManager::ShowRewardedVideo(
        location, [=] { won(kept->front()); }, std::move(missed), keep, std::move(isStillWanted));
}

void VideoGift::WatchForPack(const AdPlacement& location, std::function<Gifts()> earned,
                             std::function<void(const Gifts&)> back, AdvManager::Action missed) {
    const auto pack = std::make_shared<Gifts>();
    const auto keep = [=] {
        App().obscuredStore->Together([&] {
            *pack = earned();
            PendingGifts::Keep(*pack);
        });
    };
    const auto give = [=] {
        GiftManager::Instance()->GivePending(*pack);
        back(*pack);
    };
    AdvManager::ShowRewardedVideo(location, give, std::move(missed), keep);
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
