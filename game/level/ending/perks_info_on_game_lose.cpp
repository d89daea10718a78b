#include "game/level/ending/perks_info_on_game_lose.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/ui/button.h"
#include "engine/ui/grid_layout.h"
#include "engine/ui/progress_bar.h"
#include "game/board/level_play.h"
#include "game/level/ending/continue_offer.h"
#include "game/level/ending/continue_ui.h"
#include "game/level/ending/fit_row.h"
#include "game/level/ending/gold_pin_rush_banner_info.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/progress/played_level.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<PerksInfoOnGameLose> PERKS_INFO_ON_GAME_LOSE("PerksInfoOnGameLose");

void PerksInfoOnGameLose::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PerksInfoOnGameLose, myTweener, infoTxt, perksRow);
    m.Add("warning", &PerksInfoOnGameLose::warning);
    ORBRUSH_REQUIRED(m, PerksInfoOnGameLose, costText, CostText_Red, offer, rewardedAd, videoBubbleText,
                     closeBtn);
    m.Operation("ContinuePressed", &PerksInfoOnGameLose::ContinuePressed);
    m.Operation("RewardedVideoPressed", &PerksInfoOnGameLose::RewardedVideoPressed);
    m.Operation("ClosePopUp", &PerksInfoOnGameLose::ClosePopUp);
}

void PerksInfoOnGameLose::Show(ContinueUI& continueUI) {
    continueUIRef = &continueUI;
    infoTxt->Set(PlayedLevel::Now().Kind().LossWarning());
    ShowStakes();
    myTweener->GetObject().SetActive(true);
    myTweener->Show();
}

static void ShowStake(const Object& shown, const LevelStake& stake) {
    shown.Find("Picture")->Get<Image>()->sprite = stake.picture;
    shown.Find("Name")->Get<ZibText>()->Set(TextStrings::GetFmt(stake.name, stake.collected));
    const Ref<ProgressBar> bar = shown.Find("Bar")->Get<ProgressBar>();
    bar->GetObject().SetActive(stake.target > 0);
    bar->maximum = float(std::max(stake.target, 1));
    bar->SetValue(float(stake.collected));
    shown.Find("Bar/Label")
        ->Get<ZibText>()
        ->Set(std::to_string(stake.collected) + "/" + std::to_string(stake.target));
}

void PerksInfoOnGameLose::ShowStakes() {
    const auto picture = [](const std::string& name) { return App().pictures->Find("stakes/" + name); };
    std::vector<LevelStake> stakes;
    if (PlayedLevel::Now().Kind().HasStakes()) {
        if (GameplayController::Instance()->LevelClearedInFirstAttempt()) {
            stakes.push_back({picture("gold_pin"), rowIds::ID_ONE_GOLD_PIN});
            if (const std::optional<int> streak = GoldPinRushBannerInfo::StreakAtStake())
                stakes.push_back({GoldPinRushBannerInfo::Shield(*streak), rowIds::ID_BOOSTERS});
        }
        if (GameplayController::Instance()->Play().GetStar() > 0)
            stakes.push_back({picture("star"), rowIds::ID_STARS});
    }
    LevelNews::AtStake(stakes);

    perksRow->GetObject().GetParent()->SetActive(!stakes.empty());
    if (stakes.empty() && PlayedLevel::Now().Kind().HasStakes())
        infoTxt->Set(TextStrings::Get(rowIds::ID_CONTINUE_YOU_WILL_LOSS_PROGRESS));
    FitRow(*perksRow, stakes.size());
    Object& row = perksRow->GetObject();
    while (row.ChildCount() < stakes.size())
        warning.Copy(&row);
    for (size_t i = 0; i < row.ChildCount(); ++i) {
        Object& shown = row.Child(i);
        shown.SetActive(i < stakes.size());
        if (i < stakes.size())
            ShowStake(shown, stakes[i]);
    }
}

void PerksInfoOnGameLose::Hide() {
    if (myTweener->GetObject().IsActive())
        myTweener->Close();
}

void PerksInfoOnGameLose::ShowCost(int price, bool canPay) {
    for (const Ref<ZibText>& label : {costText, CostText_Red})
        label->Set(std::to_string(price));
    costText->GetObject().SetActive(canPay);
    CostText_Red->GetObject().SetActive(!canPay);
}

void PerksInfoOnGameLose::ShowVideo(int bubbles) {
    videoBubbleText->Set("+" + std::to_string(bubbles));
    rewardedAd->SetActive(true);
}

void PerksInfoOnGameLose::LetClose(bool on) {
    closeBtn->interactable = on;
}

void PerksInfoOnGameLose::ContinuePressed() {
    continueUIRef->ContinuePressed();
}

void PerksInfoOnGameLose::RewardedVideoPressed() {
    continueUIRef->RewardedVideoPressed();
}

void PerksInfoOnGameLose::ClosePopUp() {
    continueUIRef->Leave(*myTweener, [this] { continueUIRef->ClosePressed(); });
}

} // namespace orbrush
