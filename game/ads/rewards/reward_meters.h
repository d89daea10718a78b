#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/level/level_news.h"

#include <string>
#include <vector>

namespace orbrush {

class Text;
class ZibButtonInteractable;
class ZibText;

/// After a won level a mark runs over fields with factors. Where it is when the player claims, by so much a
/// video multiplies what the level has brought. Each of the templates game/MeterOffer_1 to 6 has one of the
/// kinds below.
class WinScreenMeterCommon : public Component {
public:
    static constexpr int COINS = 2; // to be multiplied where the level has brought none

    // --- Set in the template
    Ref<Object> indicator;
    std::vector<float> rewardsMultiplier{1.5f, 2, 3, 2, 1.5f}; // by the fields
    std::vector<Ref<Text>> texts;                              // likewise, the factors as they stand there
    Ref<ZibButtonInteractable> claimButton;
    Ref<ZibText> claimText;
    Ref<Object> lines; // what is multiplied, each with how much it would be
    ObjectTemplate lineTemplate;
    std::string VarientName; // for reports

    /// What a level has brought that can be multiplied.
    static std::vector<WinReward> Multipliable(const WonLevel& won);
    void Begin(std::vector<WinReward> multipliable);
    void ClaimReward();
    float GetMultiplier() const { return rewardsMultiplier.at(size_t(field)); }
    /// So many in all.
    static int Multiplied(const WinReward& reward, float multiplier);

    void OnStep() override;
    static void Describe(Members& members);

protected:
    /// Moves the mark to where it is after so many seconds, and tells the field.
    virtual int MoveIndicator(float seconds) = 0;
    virtual std::string UiName() const = 0; // for reports
    /// From 0 to 1 and back.
    static float ThereAndBack(float seconds, float oneWay);

private:
    void ShowAmounts();
    void GiveReward(const std::vector<GiftReward>& coins);
    void HideUI();
    std::string ReportedAs() const { return "WinScreen_" + UiName(); }
    std::string ReportedType() const;

    std::vector<WinReward> rewards;
    bool bringsCoins = false; // else there are some for the video
    float passed = 0;
    int field = -1;
    bool isClaimed = false;
};

/// A needle swings over a half circle.
class WinScreenHalfCircleMeter final : public WinScreenMeterCommon {
public:
    float startValue = 90, endValue = -90; // degrees
    static int RewardIndexBasedOnPosition(float angle);
    static void Describe(Members& members);

private:
    int MoveIndicator(float seconds) override;
    std::string UiName() const override { return "Half_Circle_" + VarientName; }
};

/// A needle runs round and round.
class WinScreenSpinWheelMeter final : public WinScreenMeterCommon {
public:
    static int RewardIndexBasedOnPosition(float angle);

private:
    int MoveIndicator(float seconds) override;
    std::string UiName() const override { return "SpinWheel_Meter"; }
};

/// A mark slides along a bar.
class WinScreenStraightMeter : public WinScreenMeterCommon {
public:
    float maxPosition = 231, minPosition = -182;
    static int RewardIndexBasedOnPosition(float position);
    static void Describe(Members& members);

protected:
    int MoveIndicator(float seconds) override;
    std::string UiName() const override { return "Straight_Meter"; }
};

/// The same over a bent bar, where the field itself lights up.
class WinScreenStraightCurveMeter final : public WinScreenStraightMeter {
public:
    std::vector<Ref<Object>> indicators; // by the fields
    static void Describe(Members& members);

private:
    int MoveIndicator(float seconds) override;
    std::string UiName() const override { return "Straight_Curve_Meter"; }
};

} // namespace orbrush
