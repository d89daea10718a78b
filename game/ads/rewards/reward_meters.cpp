#include "game/ads/rewards/reward_meters.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/reflect/type.h"
#include "engine/store/obscured_store.h"
#include "game/ads/ad_reports.h"
#include "game/ads/rewards/win_offers.h"
#include "game/core/string_lib.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/level/ending/level_victory.h"
#include "game/level/ending/win_menu.h"
#include "game/level/gameplay_controller.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>
#include <memory>

namespace orbrush {
namespace {

const ComponentName<WinScreenHalfCircleMeter> HALF_CIRCLE("WinScreenHalfCircleMeter");
const ComponentName<WinScreenSpinWheelMeter> SPIN_WHEEL("WinScreenSpinWheelMeter");
const ComponentName<WinScreenStraightMeter> STRAIGHT("WinScreenStraightMeter");
const ComponentName<WinScreenStraightCurveMeter> CURVE("WinScreenStraightCurveMeter");

constexpr float SWING = 0.65f, SLIDE = 0.4f; // seconds one way
constexpr float FULL_CIRCLE = 360;

/// The first mark that the place has reached; beyond the last one the first field begins again.
int FieldFrom(const std::vector<float>& marks, float place) {
    const auto reached = std::ranges::find_if(marks, [&](float mark) { return place >= mark; });
    return reached == marks.end() ? 0 : int(reached - marks.begin());
}

std::string AsFactor(float multiplier) {
    return "x" + TypeOf<float>().Format(&multiplier);
}

} // namespace

void WinScreenMeterCommon::Describe(Members& m) {
    Component::Describe(m);
    m.Add("indicator", &WinScreenMeterCommon::indicator).Required();
    m.Add("rewardsMultiplier", &WinScreenMeterCommon::rewardsMultiplier);
    ORBRUSH_REQUIRED(m, WinScreenMeterCommon, texts, claimButton, claimText, lines);
    ORBRUSH_MEMBERS(m, WinScreenMeterCommon, lineTemplate, VarientName);
    m.Operation("ClaimReward", &WinScreenMeterCommon::ClaimReward);
}

// --- What there is to multiply

std::vector<WinReward> WinScreenMeterCommon::Multipliable(const WonLevel& won) {
    std::vector<WinReward> rewards;
    LevelNews::Rewards(won, rewards);
    std::erase_if(rewards, [](const WinReward& reward) { return reward.amount < 1 || !reward.giveMore; });
    return rewards;
}

int WinScreenMeterCommon::Multiplied(const WinReward& reward, float multiplier) {
    return std::max(reward.amount, std::min(int(multiplier * float(reward.amount)), reward.most));
}

void WinScreenMeterCommon::Begin(std::vector<WinReward> multipliable) {
    rewards = std::move(multipliable);
    bringsCoins = std::ranges::any_of(rewards, &WinReward::areCoins);
    if (!bringsCoins)
        rewards.push_back(
            {.picture = GiftManager::GetGiftIcon(GiftType::GEMS), .amount = COINS, .areCoins = true});
    for (const WinReward& reward : rewards)
        lineTemplate.Copy(&*lines)->FindBelow("Picture")->Get<Image>()->sprite = reward.picture;
    for (size_t i = 0; i < texts.size(); ++i)
        texts[i]->SetText(AsFactor(rewardsMultiplier.at(i)));
    AdReports::SetWinLvlRewardedViewHit(ReportedAs(), ReportedType());
}

std::string WinScreenMeterCommon::ReportedType() const {
    return WinScreenRewardSystem::GetConfigValue() + "_" + VarientName;
}

// --- The mark runs

float WinScreenMeterCommon::ThereAndBack(float seconds, float oneWay) {
    const float part = std::fmod(seconds / oneWay, 2.0f);
    return part < 1 ? part : 2 - part;
}

void WinScreenMeterCommon::OnStep() {
    if (isClaimed)
        return;
    passed += App().clock.GameStep();
    if (const int reached = MoveIndicator(passed); std::exchange(field, reached) != reached)
        ShowAmounts();
}

void WinScreenMeterCommon::ShowAmounts() {
    for (size_t i = 0; i < texts.size(); ++i)
        texts[i]->color = int(i) == field ? Color{1, 0.92f, 0.4f, 1} : WHITE;
    claimText->Set(TextStrings::Get(rowIds::ID_CLAIM) + " " + AsFactor(GetMultiplier()));
    for (size_t i = 0; i < rewards.size(); ++i)
        lines->Child(i).FindBelow("Count")->Get<Text>()->SetText(
            ZibStringLib::getNumberString(Multiplied(rewards[i], GetMultiplier())));
}

// --- The video

void WinScreenMeterCommon::ClaimReward() {
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    isClaimed = true;
    claimButton->SetInteractable(false);
    claimText->Set(TextStrings::Get(rowIds::ID_CLAIMED));
    AdReports::SetWinLvlRewardedClickHit(ReportedAs(), ReportedType());

    const auto coins = std::make_shared<std::vector<GiftReward>>();
    if (!bringsCoins)
        coins->push_back(GiftReward(GiftType::GEMS, Multiplied(rewards.back(), GetMultiplier()),
                                    ReasonLabel::WinPopupMeterReward));
    const auto keep = [rewards = rewards, multiplier = GetMultiplier(), coins] {
        App().obscuredStore->Together([&] {
            PendingGifts::Keep(*coins);
            for (const WinReward& reward : rewards)
                if (const int more = Multiplied(reward, multiplier) - reward.amount;
                    more > 0 && reward.giveMore)
                    reward.giveMore(more);
        });
    };
    const Ref<WinScreenMeterCommon> self(this);
    const auto reward = [self, coins] {
        if (self)
            self->GiveReward(*coins);
    };
    const auto missed = [self] {
        if (self)
            self->HideUI();
    };
    AdvManager::ShowRewardedVideo({"WinScreen", VarientName}, reward, missed, keep);
}

/// All is the player's already; here it is seen.
void WinScreenMeterCommon::GiveReward(const std::vector<GiftReward>& coins) {
    constexpr float LOOK = 1; // seconds
    AdReports::SetWinLvlRewardedCompletedHit(ReportedAs(), ReportedType());
    for (const WinReward& reward : rewards)
        if (reward.giveMore)
            GameplayController::Instance()->victory->winMenu->ChangeReward(
                reward.picture, "+" + ZibStringLib::getNumberString(Multiplied(reward, GetMultiplier())));
    for (const GiftReward& gift : coins)
        GiftManager::Instance()->GivePending(gift, GetObject().Position());
    Delay(LOOK, [this] { HideUI(); });
}

void WinScreenMeterCommon::HideUI() {
    GetObject().GetAbove<TweenMe>()->CloseDisable();
}

// --- The kinds

void WinScreenHalfCircleMeter::Describe(Members& m) {
    WinScreenMeterCommon::Describe(m);
    ORBRUSH_MEMBERS(m, WinScreenHalfCircleMeter, startValue, endValue);
}

int WinScreenHalfCircleMeter::RewardIndexBasedOnPosition(float angle) {
    return FieldFrom({70, 22, -22, -70, -100}, angle);
}

int WinScreenHalfCircleMeter::MoveIndicator(float seconds) {
    const float angle = std::lerp(startValue, endValue, ThereAndBack(seconds, SWING));
    indicator->SetLocalAngles({0, 0, angle});
    return RewardIndexBasedOnPosition(angle);
}

int WinScreenSpinWheelMeter::RewardIndexBasedOnPosition(float angle) {
    return FieldFrom({316, 272, 184, 138, 93, -1}, angle);
}

int WinScreenSpinWheelMeter::MoveIndicator(float seconds) {
    const float angle = FULL_CIRCLE * (1 - std::fmod(seconds / SWING, 1.0f));
    indicator->SetLocalAngles({0, 0, angle});
    return RewardIndexBasedOnPosition(angle);
}

void WinScreenStraightMeter::Describe(Members& m) {
    WinScreenMeterCommon::Describe(m);
    ORBRUSH_MEMBERS(m, WinScreenStraightMeter, maxPosition, minPosition);
}

int WinScreenStraightMeter::RewardIndexBasedOnPosition(float position) {
    return FieldFrom({122, 35, -55, -150, -231}, -position);
}

int WinScreenStraightMeter::MoveIndicator(float seconds) {
    const float position = std::lerp(maxPosition, minPosition, ThereAndBack(seconds, SLIDE));
    indicator->SetAnchoredPosition({position, indicator->AnchoredPosition().y});
    return RewardIndexBasedOnPosition(position);
}

void WinScreenStraightCurveMeter::Describe(Members& m) {
    WinScreenStraightMeter::Describe(m);
    m.Add("indicators", &WinScreenStraightCurveMeter::indicators).Required();
}

int WinScreenStraightCurveMeter::MoveIndicator(float seconds) {
    const int reached = WinScreenStraightMeter::MoveIndicator(seconds);
    for (size_t i = 0; i < indicators.size(); ++i)
        indicators[i]->SetActive(int(i) == reached);
    return reached;
}

} // namespace orbrush
