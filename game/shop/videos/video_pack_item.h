#pragma once

#include "engine/draw/material.h"
#include "game/core/updater.h"
#include "game/economy/gifts/video_gift.h"
#include "game/shop/videos/video_series.h"

#include <vector>

namespace orbrush {

class Image;
class ProgressBar;
class ZibButtonInteractable;
class ZibText;

/// A pack that is earned by watching videos: how far the player has come, and the button for the next one.
class VideoPackItem : public ZibUpdater {
public:
    Ref<ZibButtonInteractable> buttonWatchAd;
    Ref<ProgressBar> progressbar;
    Ref<ZibText> progressCnt;  // "2/5"
    Ref<Object> goTimerObject; // shown in a pause
    Ref<ZibText> timerText;
    std::vector<Ref<Image>> imagesToGrayout; // while there is nothing to watch
    MaterialRef<Material> materialGreyOut;

    void OnWatchAd();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

protected:
    virtual VideoSeries Series() const = 0;
    virtual int TotalNumberOfAdsToWatch() const = 0;
    virtual const char* NameForReports() const = 0;
    /// What is in it, once it is earned. This screen may be gone by then.
    virtual std::function<VideoGift::Gifts()> Pack() const = 0;
    virtual void PackEarned() {}

    void SetLocked(bool locked);
    void ShowProgress(float seconds);
    /// Shown as long as there is some.
    static void ShowTime(const Ref<Object>& holder, const Ref<ZibText>& text, TimeSpan left);
};

} // namespace orbrush
