#pragma once

#include "engine/draw/material.h"
#include "game/gifts/local_gift_widget.h"
#include "game/map/room/cancel_auto_play_button.h"

namespace orbrush {

class MapButtonState;
class ZibText;

/// On the map: counts down to the gift, and tells when it is ready. Once in each wait a video makes it ready
/// at once.
class LocalGiftUI final : public LocalGiftWidget {
public:
    static constexpr const char* PP_LOCAL_GIFT_AD_WATCHED = "LocalGiftAdWatched"; // in this wait
    static constexpr const char* PP_READY_BY_VIDEO = "LocalGiftUI.ReadyByVideo";  // and not yet taken

    // --- Set in the template
    Ref<MapButtonState> state;
    MaterialRef<Material> locked; // of its picture, while only waiting helps

    static void JoinMap();
    void ButtonClicked() override;
    void ShowAd();
    GiftReward GiveSelectedGift(size_t selected) override;

    void OnStarted() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    int GetMyQuantity(GiftType type) const override;
    bool CanBeShortened() const;
    void LookForVideo();
    void MarkGiftAsReady();
    void ShowTimerPopup();
    void ShowRemainingTime();

    bool hasVideo = false;
    double lookAgainAt = 0; // real time
    Ref<ZibText> timerText; // on the pop-up that tells how long it takes; none before it was first wanted
};

class LocalGiftButton final : public CancelAutoPlayButton {
public:
    void OnClick() override;
};

} // namespace orbrush
