#include "game/events/love_tale/love_tale_pop_ups.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/core/extensions.h"
#include "game/core/random.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_overlay.h"
#include "game/economy/gifts/reward_chest.h"
#include "game/economy/item_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_map_ui.h"
#include "game/events/love_tale/love_tale_rewards.h"
#include "game/events/love_tale/love_tale_timer.h"
#include "game/level/boosters/booster_pictures.h"
#include "game/map/map_pop_ups.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<LoveTaleInfo> INFO("LoveTaleInfo");
const ComponentName<LoveTalePreLevelPopup> PRE_LEVEL("LoveTalePreLevelPopup");
const ComponentName<LoveTalePreLevelFreeVideo> FREE_VIDEO("LoveTalePreLevelFreeVideo");
const ComponentName<LoveTaleFailPopup> FAIL("LoveTaleFailPopup");
const ComponentName<LoveTaleVideoHandler> VIDEO("LoveTaleVideoHandler");
const ComponentName<LoveTaleEventClearPopup> CLEAR("LoveTaleEventClearPopup");

LoveTaleHandler& Tale() {
    return *LoveTaleHandler::Instance();
}

Ref<Object> Show(const char* popUp) {
    return MapPopUps::Show(PopUpAssetLoader::GetLoveTalePopUp(popUp));
}

} // namespace

// --- What it is about

void LoveTaleInfo::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleInfo, tweener, goButton, okButton, tutorialOverlay);
    m.Operation("LaunchLoveTale", &LoveTaleInfo::LaunchLoveTale);
    m.Operation("HidePopup", &LoveTaleInfo::HidePopup);
}

void LoveTaleInfo::Open(bool showTutorial) {
    const Ref<LoveTaleInfo> info = Show("LoveTalesinfoPopup")->Get<LoveTaleInfo>();
    info->isTutorial = showTutorial;
    info->goButton->SetActive(!Tale().IsInProgress());
    info->okButton->SetActive(Tale().IsInProgress());
    info->tutorialOverlay->SetActive(false);
    if (showTutorial)
        info->Delay(0.5f, [info] { info->tutorialOverlay->SetActive(true); });
}

void LoveTaleInfo::OnEnabled() {
    LoveTaleTimer::onTimerEnd.Add(this, &LoveTaleInfo::TimeEnded);
}

void LoveTaleInfo::OnDisabled() {
    LoveTaleTimer::onTimerEnd.Remove(this, &LoveTaleInfo::TimeEnded);
}

/// There is nowhere to go any more. From the side map the player is led away.
void LoveTaleInfo::TimeEnded() {
    if (!Tale().IsInProgress())
        HidePopup();
}

void LoveTaleInfo::LaunchLoveTale() {
    if (Tale().IsLoveTaleEventLive()) // the window may be closing already
        Tale().LaunchLoveTale(true);
}

void LoveTaleInfo::HidePopup() {
    ShowAdPopup::Instance()->MarkPopupShowed();
    tweener->Close();
    if (std::exchange(isTutorial, false))
        LoveTaleMapUIHandler::Instance()->ShowTutorial();
}

// --- Before a level

void LoveTalePreLevelPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTalePreLevelPopup, tweener, currentLevel, stages);
    m.Operation("PlayGame", &LoveTalePreLevelPopup::PlayGame);
}

void LoveTalePreLevelPopup::Open(int levelNumber) {
    Tale().SetCurrentLevel(levelNumber);
    BoostManager::Instance()->ClearSelectedBooster(); // chosen for a level of the map that wasn't played
    const Ref<LoveTalePreLevelPopup> popUp = Show("LoveTalesPlayPopup")->Get<LoveTalePreLevelPopup>();
    popUp->currentLevel->Set(Tale().GetLevelString());
    popUp->ShowStages();
}

void LoveTalePreLevelPopup::ShowStages() {
    const LoveTaleModel& run = *Tale().Run();
    const int present = LoveTaleModel::GetStageIndex(run.currentLevelIndex);
    for (int stage = 0; stage < int(stages.size()); ++stage) {
        const Object& shown = *stages[size_t(stage)];
        const int all = LoveTaleModel::GetMaxCountPerStage(stage);
        const int done = stage < present   ? all
                         : stage > present ? 0
                                           : run.currentLevelIndex - LoveTaleModel::GetFirstLevelOf(stage);
        shown.Find("Count")->Get<ZibText>()->Set(std::to_string(done) + "/" + std::to_string(all));
        shown.Find("Check")->SetActive(done == all);
        shown.Find("Present")->SetActive(stage == present);
    }
}

void LoveTalePreLevelPopup::PlayGame() {
    Tale().PlayLevel();
}

// --- A free booster

void LoveTalePreLevelFreeVideo::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("preLevelPopUp", &LoveTalePreLevelFreeVideo::preLevelPopUp).Required();
}

BoostType LoveTalePreLevelFreeVideo::Earned() {
    return BoostType(App().obscuredStore->GetInt(PP_EARNED));
}

bool LoveTalePreLevelFreeVideo::IsOffered() {
    constexpr int64_t MOST_SPENT = 250; // who pays that much isn't asked to watch
    return Earned() != BoostType::None ||
           (UnlockManager::MaxLevelUnlocked() >= UnlockManager::PRE_BOOSTER_REWARDED_VIDEO() &&
            LocalAnalytics::GetDollarsInAppPurchase() <= MOST_SPENT && AdvManager::HasRewardedVideo());
}

void LoveTalePreLevelFreeVideo::OnCreated() {
    ZibButtonInteractable::OnCreated();
    AdvManager::VideosChanged.Add(this, &LoveTalePreLevelFreeVideo::Setup);
    Setup();
}

void LoveTalePreLevelFreeVideo::Setup() {
    GetObject().SetActive(!isHandedOut && !AdvManager::IsAdRequestInProgress() && IsOffered());
}

/// Who has seen a video, but never got to the level, needs no other.
void LoveTalePreLevelFreeVideo::OnClick() {
    ZibButtonInteractable::OnClick();
    GetObject().SetActive(false);
    if (Earned() != BoostType::None)
        return Reward();
    const auto keep = [boost = ZibRandom::pickRandom(BoostType::Arrow, BoostType::Splash)] {
        App().obscuredStore->SetInt(PP_EARNED, int(boost));
    };
    const auto reward = [me = Ref<LoveTalePreLevelFreeVideo>(this)] {
        if (me)
            me->Reward();
    };
    AdvManager::ShowRewardedVideo({"LoveTales", "PreLevel_Boost"}, reward, nullptr, keep);
}

void LoveTalePreLevelFreeVideo::Reward() {
    isHandedOut = true;
    const BoostType boost = Earned();
    GiftOverlay::Instance()->Show(LargeBoosterPicture(boost), [boost, popUp = preLevelPopUp] {
        if (!popUp)
            return;
        App().obscuredStore->DeleteKey(PP_EARNED);
        BoostManager::Instance()->AddFreeAwardedBoost(boost);
        popUp->PlayGame();
    });
}

// --- Too late

void LoveTaleFailPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleFailPopup, tweener, coinsCountText, nextTime);
    m.Operation("OnPurchasePressed", &LoveTaleFailPopup::OnPurchasePressed);
    m.Operation("ClosePressed", &LoveTaleFailPopup::ClosePressed);
}

void LoveTaleFailPopup::Open() {
    Show("LoveTalesFailPopup");
}

void LoveTaleFailPopup::OnEnabled() {
    coinsCountText->Set(std::to_string(Tale().GetPrice()));
    nextTime->Set(TextStrings::Get(rowIds::ID_NEXT_IN) + " " +
                  ZibExtensions::ToZibString(Tale().GetRemainingWaitingTime()));
}

void LoveTaleFailPopup::OnPurchasePressed() {
    if (Tale().PayForRestart())
        Tale().LaunchLoveTale(true);
    else
        PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "LoveTale");
}

void LoveTaleFailPopup::RelaunchEvent() {
    Tale().ResetAndRestart();
    Tale().LaunchLoveTale(true);
}

void LoveTaleFailPopup::ClosePressed() {
    ShowAdPopup::Instance()->MarkPopupShowed();
    tweener->Close();
    Tale().ExitLoveTale(false);
}

void LoveTaleVideoHandler::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleVideoHandler, videoButtonText, videoIcon, loveTaleFailPopup);
}

void LoveTaleVideoHandler::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    AdvManager::VideosChanged.Add(this, &LoveTaleVideoHandler::CheckAndUpdateButtonState);
    CheckAndUpdateButtonState();
}

void LoveTaleVideoHandler::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    AdvManager::VideosChanged.Remove(this, &LoveTaleVideoHandler::CheckAndUpdateButtonState);
}

void LoveTaleVideoHandler::CheckAndUpdateButtonState() {
    const int watched = Tale().Run()->videoAdCounter;
    const bool isPaid = watched >= LoveTaleModel::MAX_VIDEOS;
    videoIcon->sprite = App().pictures->Find(isPaid ? "icons/play" : "icons/film");
    videoButtonText->Set(isPaid ? TextStrings::Get(rowIds::ID_PLAY)
                                : std::to_string(watched) + "/" + std::to_string(LoveTaleModel::MAX_VIDEOS));
    SetInteractable(isPaid || (AdvManager::HasRewardedVideo() && Tale().IsAdsTimeCompleted()));
}

void LoveTaleVideoHandler::OnClick() {
    ZibButtonInteractable::OnClick();
    if (Tale().Run()->videoAdCounter >= LoveTaleModel::MAX_VIDEOS)
        return loveTaleFailPopup->RelaunchEvent();
    const auto refresh = [me = Ref<LoveTaleVideoHandler>(this)] {
        if (!me)
            return;
        me->CheckAndUpdateButtonState();
        me->StartRoutine(me->WaitForNext());
    };
    SetInteractable(false);
    AdvManager::ShowRewardedVideo({LOCATION}, refresh, refresh, [] {
        Tale().IncreaseVideoCounter();
        Tale().SetNextAdTime();
    });
}

/// Some minutes lie between two videos.
Routine LoveTaleVideoHandler::WaitForNext() {
    co_await Until([] { return Tale().IsAdsTimeCompleted(); });
    CheckAndUpdateButtonState();
}

// --- The happy end

void LoveTaleEventClearPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleEventClearPopup, tweener, gift, giftRow);
    m.Operation("CollectRewards", &LoveTaleEventClearPopup::CollectRewards);
}

void LoveTaleEventClearPopup::Open() {
    Show("LoveTalesCompletePopup");
}

void LoveTaleEventClearPopup::OnStarted() {
    ItemManager::Instance()->KeepQuietBeside(GetObject()); // the row of gifts tells of the coins, too
    for (const GiftReward& each : LoveTaleRewards::GetLoveTaleStagesGifts(LoveTaleModel::STAGES - 1)) {
        const Ref<RewardChestGift> shown = gift->Copy(&*giftRow)->Get<RewardChestGift>();
        shown->icon->sprite = GiftManager::GetGiftIcon(each.type);
        shown->count->Set("+" + std::to_string(each.quantity));
        shown->GetObject().SetActive(true);
    }
}

void LoveTaleEventClearPopup::CollectRewards() {
    Tale().ExitLoveTale(true);
}

} // namespace orbrush
