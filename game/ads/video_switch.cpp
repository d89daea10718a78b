#include "game/ads/video_switch.h"

#include "game/ads/ad_audience.h"
#include "game/core/log.h"
#include "game/core/store/setting.h"
#include "game/services/adv_manager.h"
#include "game/services/config/config_downloader.h"
#include "game/services/reports/analytics.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<RewardVideoButton> REWARD_VIDEO_BUTTON("RewardVideoButton");
const ComponentName<RewardedVideoDisableEventHandler> VIDEO_SWITCH("RewardedVideoDisableEventHandler");

void SetWanted(bool areWanted) {
    ZibSetting::Instance()->userSetting.rewardedVideo = areWanted;
    AdvManager::VideosChanged();
}
} // namespace

// --- The switch

void RewardVideoButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, RewardVideoButton, activeObj, inActiveObj);
}

bool RewardVideoButton::CanShow() {
    return ConfigDownloader::Instance()->config().allowRewardedOff && AdAudience::IsPremiumUser();
}

void RewardVideoButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    if (CanShow())
        HandleButtons(ZibSetting::Instance()->userSetting.rewardedVideo);
    else
        GetObject().SetActive(false);
}

void RewardVideoButton::HandleButtons(bool isEnable) {
    activeObj->SetActive(isEnable);
    inActiveObj->SetActive(!isEnable);
}

void RewardVideoButton::OnClick() {
    ZibButtonInteractable::OnClick();
    const bool areWanted = !ZibSetting::Instance()->userSetting.rewardedVideo;
    SetWanted(areWanted);
    HandleButtons(areWanted);
    if (areWanted)
        return RewardedVideoDisableEventHandler::SendEvent(1);
    RewardedVideoDisableEventHandler::Instance()->ShowDisableRewardAdsPopUp(
        [self = Ref<RewardVideoButton>(this)](bool answer) {
            SetWanted(answer);
            if (self)
                self->HandleButtons(answer);
        });
}

// --- The question

void RewardedVideoDisableEventHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("DisableRewardedAds", &RewardedVideoDisableEventHandler::DisableRewardedAds).Required();
    m.Operation("OnClickShowAds", &RewardedVideoDisableEventHandler::OnClickShowAds);
    m.Operation("OnClickOk", &RewardedVideoDisableEventHandler::OnClickOk);
}

void RewardedVideoDisableEventHandler::ShowDisableRewardAdsPopUp(std::function<void(bool)> callBack) {
    _callBack = std::move(callBack);
    DisableRewardedAds->Show();
}

void RewardedVideoDisableEventHandler::Answer(bool areWanted) {
    if (!_callBack)
        return;
    std::exchange(_callBack, nullptr)(areWanted);
    DisableRewardedAds->Close();
    SendEvent(areWanted);
}

void RewardedVideoDisableEventHandler::SendEvent(int code) {
    ZibLog::Dbg("Sending Event with code : " + std::to_string(code));
    ZibFirebaseAnalytics::SendEventHit(EVENT_ACTION, EVENT_KEY, "code: " + std::to_string(code));
}

} // namespace orbrush
