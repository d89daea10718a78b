#pragma once

#include "game/economy/gifts/gift_reward.h"
#include "game/map/room/cancel_auto_play_button.h"
#include "game/ui/input/button.h"

namespace orbrush {

class RewardVideoRoulette;
class ZibText;

/// A few coins for a video, on the map's gift page: the template "ads/GiftCard". It takes turns with the
/// roulette, and with a word about why there is nothing.
class RewardedVideoGiftButton final : public CancelAutoPlayButton {
public:
    // --- Set in the template
    Ref<ZibText> coins;                        // that the next video brings
    Ref<Object> RewardRouletteButtonReference; // in its place while the wheel can be turned
    Ref<Object> fourthCounterButton;           // and while there is no video
    bool preRollEnabled = true;

    static void JoinMap();
    static bool CanShowRewardedVideo();
    void CheckVisibility();
    void OnClick() override;

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void RandomizeGems();
    void ShowAd();

    GiftReward next;
};

/// Opens the roulette, which a video turns once an hour.
class RewardRouletteButton final : public CancelAutoPlayButton {
public:
    static bool IsDue();
    void OnClick() override;

private:
    Ref<::orbrush::RewardVideoRoulette> RewardVideoRoulette; // made when it is first wanted
};

/// More coins for a video, every five minutes.
class VideoReward final : public ZibButtonInteractable {
public:
    static constexpr const char* rewardAdEventName = "rewardAdEventName"; // a timer
    static constexpr float SECONDS = 300;

    int rewardCoinCount = 10;
    Ref<Object> coinSpawnPoint;
    Ref<ZibText> rewardAmount; // or the time until it is there again
    Ref<Object> card;          // all around it

    void OnClick() override;
    void OnCreated() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Refresh();
    void ShowAd();
    bool isInView = false; // the page it stands on
};

} // namespace orbrush
