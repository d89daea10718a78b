#include "game/shop/videos/video_pack_item.h"

#include "engine/draw/image.h"
#include "engine/ui/progress_bar.h"
#include "game/core/extensions.h"
#include "game/services/reports/report_names.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {

void VideoPackItem::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, VideoPackItem, buttonWatchAd, progressbar, progressCnt, goTimerObject, timerText);
    ORBRUSH_MEMBERS(m, VideoPackItem, imagesToGrayout, materialGreyOut);
    m.Operation("OnWatchAd", &VideoPackItem::OnWatchAd);
}

void VideoPackItem::OnEnabled() {
    ZibUpdater::OnEnabled();
    ShowProgress(0);
    ZibUpdate();
}

void VideoPackItem::ZibUpdate() {
    const TimeSpan pause = Series().PauseLeft();
    ShowTime(goTimerObject, timerText, pause);
    SetLocked(pause.TotalSeconds() > 0 || !AdvManager::HasRewardedVideo());
}

void VideoPackItem::ShowTime(const Ref<Object>& holder, const Ref<ZibText>& text, TimeSpan left) {
    holder->SetActive(left.TotalSeconds() > 0);
    if (left.TotalSeconds() > 0)
        text->Set(TextStrings::GetFmt(rowIds::ID_REFRESH_IN, ZibExtensions::ToZibString(left)));
}

void VideoPackItem::SetLocked(bool locked) {
    buttonWatchAd->SetInteractable(!locked);
    for (const Ref<Image>& image : imagesToGrayout)
        image->material = locked ? materialGreyOut : nullptr;
}

void VideoPackItem::ShowProgress(float seconds) {
    const int watched = Series().Watched(), total = TotalNumberOfAdsToWatch();
    progressCnt->Set(std::to_string(watched) + "/" + std::to_string(total));
    progressbar->SetValue(float(watched) / float(std::max(total, 1)), seconds);
}

void VideoPackItem::OnWatchAd() {
    constexpr float GROWING = 0.5f; // seconds
    const auto earned = [series = Series(), total = TotalNumberOfAdsToWatch(), pack = Pack()] {
        return series.Add(total) ? pack() : VideoGift::Gifts();
    };
    const auto back = [self = Ref<VideoPackItem>(this)](const VideoGift::Gifts& won) {
        if (!self)
            return;
        self->ShowProgress(GROWING);
        self->ZibUpdate();
        if (!won.empty())
            self->PackEarned();
    };
    VideoGift::WatchForPack({Constants::Analytics::Ads::MAP, NameForReports()}, earned, back);
}

} // namespace orbrush
