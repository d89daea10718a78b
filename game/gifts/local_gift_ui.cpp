#include "game/gifts/local_gift_ui.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/play_gift_manager.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
constexpr const char* LOCAL_GIFT_AD = "LocalGiftAd";
const ComponentName<LocalGiftUI> LOCAL_GIFT_UI("LocalGiftUI");
const ComponentName<LocalGiftButton> LOCAL_GIFT_BUTTON("LocalGiftButton");
} // namespace

void LocalGiftUI::Describe(Members& m) {
    LocalGiftWidget::Describe(m);
    m.Add("state", &LocalGiftUI::state).Required();
    m.Add("locked", &LocalGiftUI::locked);
}

void LocalGiftUI::JoinMap() {
    MapRoom::Join({.button = "gifts/LocalGift", .group = MapGroup::Own, .order = 2, .givesWay = 4});
}

void LocalGiftUI::OnStarted() {
    isLocked = !(AppConfig::TEST)() && !IsUnlocked();
    GetObject().SetActive(!isLocked);
    if (isLocked)
        return;
    AdvManager::VideosChanged.Add(this, &LocalGiftUI::LookForVideo);
    LookForVideo();
    if (App().obscuredStore->HasKey(PP_LOCAL_GIFT_AD_WATCHED))
        ZibUpdate();
    else // nobody waits for the first one
        PlayGiftManager::Instance()->MarkReady();
}

// --- What it shows

void LocalGiftUI::ZibUpdate() {
    if (isGiftReady || isLocked)
        return;
    if (App().obscuredStore->GetBool(PP_READY_BY_VIDEO))
        return MarkGiftAsReady();
    if (PlayGiftManager::Instance()->IsAvailable()) {
        App().obscuredStore->Together([] {
            App().obscuredStore->SetBool(PP_LOCAL_GIFT_AD_WATCHED, false);
            PlayGiftManager::Instance()->Save();
        });
        return MarkGiftAsReady();
    }
    if (!hasVideo && App().clock.realTime > lookAgainAt)
        LookForVideo();
    const bool hasShortcut = CanBeShortened();
    state->ShowSign(hasShortcut ? App().pictures->Find("map/event_video") : Picture());
    state->picture->material = hasShortcut ? MaterialRef<Material>() : locked;
    ShowRemainingTime();
}

/// Asking has one loaded, which would be too much at each tick. When it has come, this is called again.
void LocalGiftUI::LookForVideo() {
    constexpr double PAUSE = 15; // seconds
    hasVideo = AdvManager::HasRewardedVideo();
    lookAgainAt = App().clock.realTime + PAUSE;
}

bool LocalGiftUI::CanBeShortened() const {
    return !App().obscuredStore->GetBool(PP_LOCAL_GIFT_AD_WATCHED) && hasVideo;
}

void LocalGiftUI::ShowRemainingTime() {
    const std::string time = PlayGiftManager::Instance()->GetRemainingTimeString();
    state->ShowLabel(time);
    if (timerText)
        timerText->Set(TextStrings::GetFmt(rowIds::ID_LOCAL_GIFT_IN, time));
}

void LocalGiftUI::MarkGiftAsReady() {
    isGiftReady = true;
    state->ShowSign({});
    state->picture->material = nullptr;
    state->ShowReady(rowIds::ID_READY);
}

// --- It is pressed

void LocalGiftButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    GetObject().Get<LocalGiftUI>()->ButtonClicked();
}

void LocalGiftUI::ButtonClicked() {
    ZibFirebaseAnalytics::SendButtonHit("LocalGift", "MapButton");
    if (isGiftReady)
        AwardGift(0.3f);
    else if (CanBeShortened())
        ShowAd();
    else
        ShowTimerPopup();
}

void LocalGiftUI::ShowTimerPopup() {
    timerText = MapPopUps::Show(ObjectTemplate("gifts/TimerPopup"))->FindBelow("Wait")->Get<ZibText>();
    ShowRemainingTime();
}

void LocalGiftUI::ShowAd() {
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    const auto back = [self = Ref<LocalGiftUI>(this)] {
        if (self)
            self->ZibUpdate();
    };
    const auto keep = [] {
        App().obscuredStore->Together([] {
            App().obscuredStore->SetBool(PP_LOCAL_GIFT_AD_WATCHED, true);
            App().obscuredStore->SetBool(PP_READY_BY_VIDEO, true);
        });
    };
    AdvManager::ShowRewardedVideo({LOCAL_GIFT_AD}, back, nullptr, keep);
}

// --- It is given

int LocalGiftUI::GetMyQuantity(GiftType type) const {
    return type == GiftType::GEMS ? ZibRandom::pickRandom(10, 15) : 1;
}

GiftReward LocalGiftUI::GiveSelectedGift(size_t selected) {
    GiftReward given;
    App().obscuredStore->Together([&] {
        App().obscuredStore->DeleteKey(PP_READY_BY_VIDEO);
        given = LocalGiftWidget::GiveSelectedGift(selected);
    });
    ZibUpdate();
    return given;
}

} // namespace orbrush
