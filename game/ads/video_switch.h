#pragma once

#include "game/core/singleton.h"
#include "game/ui/input/button.h"

#include <functional>

namespace orbrush {

class PlaneTweener;

/// In the settings, for who pays for the game, where the makers allow it: no offers of videos any more.
class RewardVideoButton final : public ZibButtonInteractable {
public:
    Ref<Object> activeObj, inActiveObj; // the looks for on and off

    static bool CanShow();
    void OnClick() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void HandleButtons(bool isEnable);
};

/// Asks whether the player means it: the template "ads/DisableRewardedVideos", which lives as long as the
/// game.
class RewardedVideoDisableEventHandler final : public ZibSingletonSafe<RewardedVideoDisableEventHandler> {
public:
    static constexpr const char *EVENT_KEY = "SettingToggle", *EVENT_ACTION = "RewardedVideo";
    Ref<PlaneTweener> DisableRewardedAds;

    void ShowDisableRewardAdsPopUp(std::function<void(bool areWanted)> callBack);
    void OnClickShowAds() { Answer(true); }
    void OnClickOk() { Answer(false); }
    static void SendEvent(int code); // 1: on

    static void Describe(Members& members);

private:
    void Answer(bool areWanted);
    std::function<void(bool)> _callBack;
};

} // namespace orbrush
