#pragma once

#include "game/core/singleton.h"
#include "game/core/testers/tester_switch.h"
#include "game/wheels/wheel_table.h"

#include <functional>

namespace orbrush {

class SpinWheelUIPremium;

/// Which wheel the player may turn, how often, and for how much. After each daily prize the premium wheel is
/// offered; who closes it finds it again at the next visit. A premium spin that is paid for is owed until its
/// wheel has turned, whatever happens to the screen.
class SpinWheels : public ZibSingleton<SpinWheels> {
public:
    using Action = std::function<void()>;
    using PremiumWheel = std::function<void(SpinWheelUIPremium&)>;

    static constexpr int SPIN_WHEEL_UNLOCK_LEVEL = 15;
    static constexpr const char* PREMIUM_SPIN = "PremiumSpin"; // what the store sells
    static constexpr TesterSwitch TestSpinWheel{"SpinWheelTestKEY"};
    static constexpr int totalNumberOfAdsToWatch = 3;
    static constexpr int maxPremiumSpinToShowToNonPayingUser = 5;
    // Timers
    static constexpr const char *SPIN_WHEEL = "SpinWheelEvent",
                                *PREMIUM_COOLDOWN = "PremiumSpinWheelCooldown",
                                *AD_SPIN_COOLDOWN = "AdSpinWheelCoolDown",
                                *AD_COOLDOWN = "SpinWheelAdCoolDown";
    static constexpr float SPINWHEEL_EVENT_HOURS = 24, PREMIUM_HOURS = 48, AD_SPIN_HOURS = 24,
                           AD_SECONDS = 60;

    /// The map, the levels and the store come to know the wheels.
    static void Join();
    static bool IsUnlocked();

    // --- Opening. The result is the screen; `callback` comes when the last wheel is closed.
    Ref<Object> ShowSpinWheel(Object& parent, Action callback, bool isTestSpin = false);
    /// `spinWheel` gets the new screen; without it the screen is shown.
    Ref<Object> ShowPremiumWheel(Object& parent, Action callback, WheelKind kind,
                                 PremiumWheel spinWheel = nullptr);
    /// Whether the map may open it by itself.
    bool CanShowAutospin() const;
    void AllowPremium();
    static bool IsAnyShown();
    /// A spin is to be had, or will be as soon as the wheel opens.
    static bool HasSpin();

    // --- The daily wheel
    /// A day has passed. It waits while there is one that was bought: only one can be kept.
    static bool IsFreeSpinDue();
    bool GrantFreeSpin(); // when it is due
    int GetSpinPrice(float configAdjustFactor) const;
    bool TryBuySpin(int price);
    /// Belongs into the step that keeps its prize.
    void UseSpin();
    static int BuyIndex(); // spins bought since the last free one

    // --- The premium wheel
    /// What the player finds when he comes without a spin. Daily: nothing was left open.
    static WheelKind PendingWheel();
    static void SetPendingWheel(WheelKind kind);
    /// After a daily prize: which one, or Daily for none. Counts the offer.
    WheelKind OfferPremium();
    bool CanShowPremiumSpinToUser() const;
    bool CanShowAdBasedPremiumSpin() const;
    static int AdsWatched();
    /// Begins to count anew when an earlier round of videos has had its spin.
    void BeginVideos();
    /// Belongs into the step that ends a video. The third one earns a spin.
    void VideoWatched();
    static int Owed(WheelKind kind);
    static bool IsAnyOwed() { return Owed(WheelKind::Paid) + Owed(WheelKind::Video) > 0; }
    static void Owe(WheelKind kind, int count);
    /// The first spin of a kind is the jackpot.
    int DrawPremium(WheelKind kind) const;
    /// Belongs into the step that keeps its prize.
    void UsePremiumSpin(WheelKind kind);

    void Init() override;

private:
    void AddPremiumSpinShownCounter();
    void SetBuyIndex(int index);
};

} // namespace orbrush
