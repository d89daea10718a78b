#include "game/ads/rewards/ball_offer.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/ads/ad_reports.h"
#include "game/ads/video_rules.h"
#include "game/economy/unlock_manager.h"
#include "game/level/extra_shots.h"
#include "game/level/level_news.h"
#include "game/services/reports/analytics.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr const char* PRE_LEVEL_REWARD_BALLS = "PreLevel_Video_Balls";
const ComponentName<PreLevelBallReward> PRE_LEVEL_BALL_REWARD("PreLevelBallReward");
constexpr int BALLS = 5;
} // namespace

EnumNames NamesOf(PreLevelVariants) {
    return {{"BUBBLE_STRAIGHT_TOP", 0},     {"BUBBLE_GIFTBOX_MIDDLE", 1}, {"BUBBLE_GIFTBOX_TOP", 2},
            {"BUBBLE_GIFTBOX_PLATFORM", 3}, {"BUBBLE_GIFT_LETTER", 4},    {"BUBBLE_CURVE_TOP", 5},
            {"BUBBLE_PLATFORM", 6},         {"BUBBLE_TREASURE", 7},       {"BUBBLE_TREASURE_BANNER", 8}};
}

void PreLevelBallReward::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("pre_level_video_id", &PreLevelBallReward::pre_level_video_id);
    m.Add("NumberOfBallsReward", &PreLevelBallReward::NumberOfBallsReward).Required();
}

void PreLevelBallReward::JoinLevels() {
    LevelNews::StartSignal.Add(&PreLevelBallReward::Offer);
}

/// Not where the level has something to teach, nor beside shots that the player has won already: who leaves
/// before he fires one could heap them up.
bool PreLevelBallReward::CanShow() {
    return !UnlockManager::Instance()->IsBallTutorialLevel() && ExtraShots::Waiting() == 0 &&
           VideoRules::CanOffer(VideoRules::FOR_EXTRAS);
}

void PreLevelBallReward::Offer(float& seconds) {
    if (!CanShow())
        return;
    const int stored = App().obscuredStore->GetInt(Pre_Level_Index_Key), look = stored % variationCount;
    if (!PopUpAssetLoader::GetPreLevelBallReward(look + 1).Copy())
        return;
    App().obscuredStore->SetInt(Pre_Level_Index_Key, look + 1);
    seconds = std::max(seconds, SECONDS);
}

void PreLevelBallReward::OnStarted() {
    NumberOfBallsReward->Set("+" + std::to_string(BALLS));
    AdReports::SetPreLevelViewHit(NameOf(pre_level_video_id));
    Delay(SECONDS, [this] { Hide(); });
    button->Lock();
    lastTouch = App().clock.gameTime;
}

void PreLevelBallReward::OnStep() {
    if (!isResting)
        return;
    if (!App().input.Touches().empty())
        lastTouch = App().clock.gameTime;
    if (App().clock.gameTime - lastTouch < REST)
        return;
    isResting = false;
    button->Unlock();
}

void PreLevelBallReward::OnClick() {
    ZibButtonInteractable::OnClick();
    const std::string name = NameOf(pre_level_video_id);
    AdReports::SetPreLevelClickHit(name);
    ExtraShots::Watch({PRE_LEVEL_REWARD_BALLS, name}, BALLS,
                      [name] { AdReports::SetPreLevelCompletedHit(name); });
    Hide();
}

void PreLevelBallReward::Hide() {
    CancelDelays();
    SetInteractable(false);
    const Ref<Object> screen = GetObject().GetParent();
    GetObject().Get<TweenMe>()->Close([screen] {
        if (screen)
            screen->Destroy();
    });
}

} // namespace orbrush
