#pragma once

#include "engine/object/object.h"
#include "engine/reflect/describe.h"

#include <functional>
#include <vector>

namespace orbrush {

class PlaneTweener;
class ZibText;

/// What a video is watched for.
enum class RewardedVideoGiftType {
    Coin = 0,
    PreLevel_Boost = 1,
    BonusWorld_Boost = 2,
    Ingame_Boost = 3,
    Life = 4,
    MapMeterReward = 5,
};
EnumNames NamesOf(RewardedVideoGiftType);

/// Tells before a video what it is for, until the player doesn't want to be asked any more: the template
/// "ads/RewardedVideoPreRoll".
class RewardedVideoPreRoll final : public Component {
public:
    static constexpr const char* RESOURCE_NAME = "RewardedVideoPreRoll";
    using Action = std::function<void()>;

    // --- Set in the template
    Ref<PlaneTweener> content;
    Ref<ZibText> headerTxt, boostDescriptionText;
    Ref<Object> coinContent, LifeContent, boostContent; // the picture of each
    std::vector<Ref<Object>> giftBoxes;                 // not where the surprise is a booster

    /// Asks, or watches at once.
    static void Ask(RewardedVideoGiftType giftType, Action watch);
    /// The player's own choice.
    static bool& IsWanted(RewardedVideoGiftType giftType);

    void Show(Action watchVideo, RewardedVideoGiftType type);
    void DontShowPreRoll(bool check) { tick = !check; }
    void VideoAdButtonClick();
    void CloasePopUp();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    Action onWatchVideo;
    RewardedVideoGiftType giftType{};
    bool tick = false; // ask again next time
};

} // namespace orbrush
