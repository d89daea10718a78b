#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

class Skeleton;
class ZibText;
struct WonLevel;
enum class Roulette;

/// Below the card of a won level there is one offer for a video, each time another one: a meter, a wheel, a
/// chest or, when it is time, the special deal. A present has a place of its own.
class WinScreenRewardSystem {
public:
    static void JoinLevels();
    /// Which variant of the offers the makers try out with this player.
    static std::string GetConfigValue();

private:
    static void Place(const WonLevel& won);
    static void PlacePresent();
    /// One that takes turns with the others, or the first.
    static bool PlaceMeter(const WonLevel& won, bool isFirst);
    static ObjectTemplate LookOfOffer(bool isAlwaysWheel);
};

/// One of those offers: its picture is the button. Once pressed it stays locked until the video is over, and
/// goes then.
class WinOffer : public ZibButtonInteractable {
public:
    void OnClick() override;

protected:
    virtual const char* Placement() const = 0;
    virtual GiftReward Gift() = 0; // drawn before the video
    /// The video has earned it.
    virtual void HandOut(const GiftReward& won);
    /// The steps of a video, for reports.
    enum class Step { Viewed, Clicked, Completed };
    virtual void Report(Step step) {}
    /// There was no video, or it was left.
    virtual void Missed() { Hide(); }
    void Hide();
};

/// The templates game/Offer_1, which spins a wheel, and game/Offer_2, which opens a chest.
class WinScreenSpinWheelRewardOption final : public WinOffer {
public:
    std::string SpinWheelType; // "Wheel" or "Chest"

    void OnStarted() override;
    static void Describe(Members& members);

private:
    const char* Placement() const override { return "WINPOPUP_SPINWHEEL_REWARD"; }
    GiftReward Gift() override;
    void HandOut(const GiftReward& won) override;
    void Report(Step step) override;
    bool IsWheel() const { return SpinWheelType == "Wheel"; }

    Roulette part{}; // on which the wheel stops
};

/// A present with a few coins, or now and then a booster.
class WinMenuRewardVideoButton final : public WinOffer {
public:
    Ref<Skeleton> chest; // "Idle", "Open", "Opened"
    Ref<ZibText> chestText;

    static bool CanShowButton();
    void OnStarted() override;
    static void Describe(Members& members);

private:
    const char* Placement() const override { return "Win_GiftBox"; }
    GiftReward Gift() override;
    void HandOut(const GiftReward& won) override;
    void Missed() override { SetInteractable(true); }
};

} // namespace orbrush
