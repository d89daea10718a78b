#include "game/ads/rewards/win_offers.h"

#include "engine/motion/skeleton/skeleton.h"
#include "engine/store/obscured_store.h"
#include "game/ads/ad_reports.h"
#include "game/ads/ad_testers.h"
#include "game/ads/rewards/reward_meters.h"
#include "game/ads/rewards/roulette.h"
#include "game/ads/rewards/win_menu_addons.h"
#include "game/ads/video_rules.h"
#include "game/core/random.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/level_victory.h"
#include "game/level/ending/win_menu.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/services/adv_manager.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<WinScreenSpinWheelRewardOption> SPIN_WHEEL_OPTION("WinScreenSpinWheelRewardOption");
const ComponentName<WinMenuRewardVideoButton> WIN_VIDEO_BUTTON("WinMenuRewardVideoButton");

const RemoteNumber WIN_SCREEN_ADS_EXPERIMENT("winscreenads_experiment", 1);
constexpr const char *VARIANT_A = "VariantA", *VARIANT_B = "VariantB";
constexpr const char* PP_KEY_LAST_METER = "WinScreenRewardSystem.LastMeter";
constexpr int METERS = 6, FIRST_METER_LEVEL = 15, FIRST_WHEEL_LEVEL = 11; // levels that are unlocked

Ref<Object> OfferPlace() {
    return GameplayController::Instance()->victory->winMenu->offerPlace;
}

} // namespace

// --- Which one

void WinScreenRewardSystem::JoinLevels() {
    LevelNews::WinShown.Add(&WinScreenRewardSystem::Place);
}

std::string WinScreenRewardSystem::GetConfigValue() {
    if (ZibTesterTool::isTester())
        return WinScreenAdsExperiment();
    const int64_t variant = WIN_SCREEN_ADS_EXPERIMENT;
    return variant == 2 ? VARIANT_A : variant == 3 ? VARIANT_B : "Normal";
}

bool WinScreenRewardSystem::PlaceMeter(const WonLevel& won, bool isFirst) {
    const std::vector<WinReward> rewards = WinScreenMeterCommon::Multipliable(won);
    const bool isWanted = isFirst || ZibRandom::getRandomBool() || TestRewardMultiplier();
    if (UnlockManager::MaxLevelUnlocked() < FIRST_METER_LEVEL || rewards.empty() || !isWanted)
        return false;
    PreferenceStore& store = *App().obscuredStore;
    const int last = store.GetInt(PP_KEY_LAST_METER), meter = isFirst || last >= METERS ? 1 : last + 1;
    if (!isFirst)
        store.SetInt(PP_KEY_LAST_METER, meter);
    PopUpAssetLoader::GetRewardMultiplierMeter(meter)
        .Copy(&*OfferPlace())
        ->GetBelow<WinScreenMeterCommon>(true)
        ->Begin(rewards);
    return true;
}

void WinScreenRewardSystem::PlacePresent() {
    if (WinMenuRewardVideoButton::CanShowButton())
        App().templates.Make("ads/WinPresent", &*GameplayController::Instance()->victory->winMenu->corners);
}

void WinScreenRewardSystem::Place(const WonLevel& won) {
    if (!AdvManager::HasRewardedVideo())
        return;
    PlacePresent();
    const std::string variant = GetConfigValue();
    if ((variant != VARIANT_B && PlaceMeter(won, variant == VARIANT_A)) || variant == VARIANT_A)
        return;
    if (UnlockManager::MaxLevelUnlocked() >= FIRST_WHEEL_LEVEL && VideoRules::CanOffer(VideoRules::FOR_ALL))
        LookOfOffer(variant == VARIANT_B).Copy(&*OfferPlace());
}

/// The wheel and the chest are for everybody, the deal for who pays little.
ObjectTemplate WinScreenRewardSystem::LookOfOffer(bool isAlwaysWheel) {
    constexpr int WHEEL = 1, CHEST = 2;
    if (isAlwaysWheel)
        return PopUpAssetLoader::GetSpinWheelReward(WHEEL);
    if (VideoRules::CanOffer(VideoRules::FOR_EXTRAS) && WinMenuAddons::IsSpecialDealAvailable())
        return ObjectTemplate("ads/SpecialDeal");
    return PopUpAssetLoader::GetSpinWheelReward(App().random.Range(WHEEL, CHEST + 1));
}

// --- What they have in common

void WinOffer::OnClick() {
    ZibButtonInteractable::OnClick();
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    SetInteractable(false);
    Report(Step::Clicked);
    const Ref<WinOffer> self(this);
    const auto watched = [self](const GiftReward& won) {
        if (!self)
            return; // it comes on the map
        self->Report(Step::Completed);
        self->HandOut(won);
    };
    const auto failed = [self] {
        if (self)
            self->Missed();
    };
    VideoGift::Watch({Placement()}, Gift(), watched, failed);
}

void WinOffer::HandOut(const GiftReward& won) {
    GiftManager::Instance()->GivePending(won, GetObject().Position());
    Hide();
}

void WinOffer::Hide() {
    GetObject().GetAbove<TweenMe>()->CloseDisable();
}

// --- The wheel and the chest

void WinScreenSpinWheelRewardOption::Describe(Members& m) {
    WinOffer::Describe(m);
    m.Add("SpinWheelType", &WinScreenSpinWheelRewardOption::SpinWheelType);
}

void WinScreenSpinWheelRewardOption::OnStarted() {
    Report(Step::Viewed);
}

void WinScreenSpinWheelRewardOption::Report(Step step) {
    const std::string name = "Win_Offer__" + SpinWheelType,
                      type = WinScreenRewardSystem::GetConfigValue() + "_" + SpinWheelType;
    if (step == Step::Viewed)
        AdReports::SetWinLvlRewardedViewHit(name, type);
    else if (step == Step::Clicked)
        AdReports::SetWinLvlRewardedClickHit(name, type);
    else
        AdReports::SetWinLvlRewardedCompletedHit(name, type);
}

GiftReward WinScreenSpinWheelRewardOption::Gift() {
    constexpr int LEAST = 3, MOST = 7;
    if (!IsWheel())
        return GiftReward(GiftType::GEMS, App().random.Range(LEAST, MOST + 1),
                          ReasonLabel::Winpopup_ChestOffer);
    const RewardVideoRoulette::Spin spin = RewardVideoRoulette::Spin::Draw();
    part = spin.part;
    return spin.prize;
}

void WinScreenSpinWheelRewardOption::HandOut(const GiftReward& won) {
    if (!IsWheel())
        return WinOffer::HandOut(won);
    const Ref<Object> screen = App().templates.Make("ads/RouletteScreen");
    const Ref<RewardVideoRoulette> roulette = screen->GetBelow<RewardVideoRoulette>(true);
    const auto spin = [roulette, part = part, won] {
        if (roulette)
            roulette->StartWheel(part, won);
    };
    roulette->Show(spin, true);
    Hide();
}

// --- The present

void WinMenuRewardVideoButton::Describe(Members& m) {
    WinOffer::Describe(m);
    ORBRUSH_REQUIRED(m, WinMenuRewardVideoButton, chest, chestText);
}

bool WinMenuRewardVideoButton::CanShowButton() {
    constexpr int LAST_LEVEL_WITHOUT = 10;
    return UnlockManager::MaxLevelUnlocked() > LAST_LEVEL_WITHOUT &&
           VideoRules::CanOffer(VideoRules::FOR_EXTRAS);
}

void WinMenuRewardVideoButton::OnStarted() {
    chestText->Set(TextStrings::Get(ZibRandom::pickRandom(
        std::vector{rowIds::ID_REWARD_VIDEO, rowIds::ID_FREE_GIFT, rowIds::ID_SURPRISE})));
}

void WinMenuRewardVideoButton::HandOut(const GiftReward& won) {
    constexpr float OPENS = 0.75f; // seconds
    chest->Play("Open");
    chest->PlayNext("Opened");
    Delay(OPENS, [this, won] { WinOffer::HandOut(won); });
}

GiftReward WinMenuRewardVideoButton::Gift() {
    return GiftManager::Instance()->GetGameWinVideoGiftBoxReward();
}

} // namespace orbrush
