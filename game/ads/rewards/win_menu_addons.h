#pragma once

#include "game/economy/gifts/gift_reward.h"
#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// The win screen's special deal: some coins for a video and, for who has left it twice, a booster with them.
/// Once taken it rests for a day, else for two hours.
class WinMenuAddons final : public ZibButtonInteractable {
public:
    static constexpr const char* PP_KEY_DEAL_EVENT = "WinMenuAddons.DealEvent";
    static constexpr const char* PP_KEY_DEAL_DECLINE_TIMES = "WinMenuAddons.DealDeclineTimes";

    Ref<ZibText> CoinCount;
    Ref<Object> BoostPart; // only with a booster
    Ref<Image> BoostIcon;

    static bool IsSpecialDealAvailable();
    void OnClick() override;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    static void SetDealStatus(bool isTaken);

    std::vector<GiftReward> SpecialSale;
};

} // namespace orbrush
