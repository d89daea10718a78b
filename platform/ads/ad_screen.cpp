#include "platform/ads/ad_screen.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/sound/sound_mixer.h"
#include "engine/ui/button.h"
#include "platform/ads/ad_day.h"
#include "platform/ads/bottom_strip.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<AdScreen> AD_SCREEN("AdScreen");

constexpr const char *TEMPLATE = "ads/AdScreen", *MUSIC = "music/advert";
constexpr float MUSIC_VOLUME = 0.4f;

/// What they would pay: about a cent for a video, and less for the others.
int64_t MicrosFor(FullScreenAd::Kind kind) {
    return kind == FullScreenAd::Kind::Video ? 12000 : 6000;
}

} // namespace

AdScreen::AdScreen() : music(*App().sound) {}

void AdScreen::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, AdScreen, eye, design, closeButton, countdown, ring, seconds, rewardWaits,
                     rewardIsThere, goOn);
    m.Operation("Close", &AdScreen::Close);
}

bool AdScreen::Open(const std::shared_ptr<FullScreenAd>& ad) {
    const Ref<Object> screen = App().templates.Make(TEMPLATE);
    if (!screen)
        return false;
    screen->KeepAcrossScenes(); // it isn't the game's to take away
    screen->Get<AdScreen>()->Begin(ad);
    return true;
}

void AdScreen::Begin(const std::shared_ptr<FullScreenAd>& newAd) {
    ad = newAd;
    BottomStrip::Cover(eye, 1);
    const AdDay day = AdDay::Today();
    length = IsVideo() ? day.videoSeconds : SECONDS_BEFORE_SKIP;
    rewardSeconds = day.rewardSeconds;
    App().templates.Make(App().Service<AdService>().NextDesign(), &*design);
    for (const Ref<Button>& link : design->GetAllBelow<Button>(true))
        link->click.Add(this, &AdScreen::FollowLink);
    closeButton->SetActive(HasReward());
    rewardWaits->SetActive(HasReward());
    ShowTimeLeft();
    if (!App().Service<AdService>().isMuted) {
        music.SetClip(App().sound->Load(MUSIC));
        music.SetVolume(MUSIC_VOLUME);
        music.SetLoop(true);
        music.Play();
    }
    ad->opened();
    ad->impression();
    ad->paid({.micros = MicrosFor(ad->kind), .precision = AdValue::Estimated});
}

void AdScreen::OnLateStep() {
    BottomStrip::Cover(eye, 1);
}

void AdScreen::OnStep() {
    if (isOver)
        return;
    passed += App().clock.RealStep();
    if (passed >= SECONDS_BEFORE_SKIP)
        closeButton->SetActive(true);
    ShowTimeLeft();
    if (passed >= length)
        End();
}

void AdScreen::ShowTimeLeft() {
    const float left = std::max(length - passed, 0.0f);
    ring->fillAmount = left / length;
    seconds->SetText(std::to_string(int(std::ceil(left))));
}

void AdScreen::End() {
    isOver = true;
    countdown->SetActive(false);
    rewardWaits->SetActive(false);
    (HasReward() ? rewardIsThere : goOn)->SetActive(true);
    if (IsVideo() && rewardSeconds <= 0)
        ad->rewarded();
}

void AdScreen::Close() {
    GetObject().SetActive(false); // no second tap
    GetObject().Destroy();
    ad->closed();
    if (IsVideo() && isOver && rewardSeconds > 0)
        Tween().After(rewardSeconds, [ad = ad] { ad->rewarded(); }).SetRealTime();
}

void AdScreen::FollowLink() {
    if (!std::exchange(wasClicked, true))
        ad->clicked();
}

} // namespace orbrush
