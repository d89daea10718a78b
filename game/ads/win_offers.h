#pragma once

#include "engine/base/vector.h"
#include "game/ui/input/button.h"

#include <functional>
#include <string>

namespace orbrush {

struct WonLevel;

/// Below the card of a won level there is one offer for a video, each time another one: a wheel, a chest, a
/// present or, when it is time, the special deal.
class WinScreenRewardSystem {
public:
    static void JoinLevels();
    /// Which variant of the offers the makers try out with this player.
    static std::string GetConfigValue();

private:
    static void Place(const WonLevel& won);
};

/// One of those offers: its picture is the button. Once pressed it stays locked until the video is over, and
/// goes then.
class WinOffer : public ZibButtonInteractable {
public:
    void OnClick() override;

protected:
    virtual const char* Placement() const = 0;
    /// What gives the reward, also to a player who has left the screen meanwhile.
    virtual std::function<void()> Reward() const = 0;
    /// The steps of a video, for reports.
    enum class Step { Viewed, Clicked, Completed };
    virtual void Report(Step step) {}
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
    std::function<void()> Reward() const override;
    void Report(Step step) override;
    static void ShowSpinWheel();
    static void OpenChest(Vec3 place);
};

/// A present with a few coins, or now and then a booster.
class WinMenuRewardVideoButton final : public WinOffer {
private:
    const char* Placement() const override { return "Win_GiftBox"; }
    std::function<void()> Reward() const override;
};

} // namespace orbrush
