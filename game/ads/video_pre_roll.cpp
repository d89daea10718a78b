#include "game/ads/video_pre_roll.h"

#include "game/core/store/setting.h"
#include "game/level/gameplay_controller.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<RewardedVideoPreRoll> PRE_ROLL("RewardedVideoPreRoll");

/// What it is called and tells, where the template's own texts don't fit.
struct Texts {
    rowIds header, description;
};
Texts TextsOf(RewardedVideoGiftType type) {
    switch (type) {
    case RewardedVideoGiftType::PreLevel_Boost:
        return {rowIds::ID_SURPRISE_BOOST, rowIds::ID_SURPRISE_BOOST_DESCRIPTION};
    case RewardedVideoGiftType::BonusWorld_Boost:
        return {rowIds::ID_SURPRISE_BOOST, rowIds::ID_SURPRISE_BOOST_DESCRIPTION_BONUS_WORLD};
    case RewardedVideoGiftType::Ingame_Boost:
        return {rowIds::ID_SURPRISE_BOOST, rowIds::ID_SURPRISE_BOOST_DESCRIPTION_INGAME};
    case RewardedVideoGiftType::Life:
        return {rowIds::ID_REWARD_VIDEO_FREE_LIFE, rowIds::ID_REWARD_VIDEO_INFO};
    default:
        return {rowIds::ID_REWARD_VIDEO, rowIds::ID_REWARD_VIDEO_DESCRIPTION};
    }
}

} // namespace

EnumNames NamesOf(RewardedVideoGiftType) {
    return {{"Coin", 0},         {"PreLevel_Boost", 1}, {"BonusWorld_Boost", 2},
            {"Ingame_Boost", 3}, {"Life", 4},           {"MapMeterReward", 5}};
}

void RewardedVideoPreRoll::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, RewardedVideoPreRoll, content, headerTxt, boostDescriptionText, coinContent,
                     LifeContent, boostContent);
    m.Add("giftBoxes", &RewardedVideoPreRoll::giftBoxes);
    m.Operation("DontShowPreRoll", &RewardedVideoPreRoll::DontShowPreRoll);
    m.Operation("VideoAdButtonClick", &RewardedVideoPreRoll::VideoAdButtonClick);
    m.Operation("CloasePopUp", &RewardedVideoPreRoll::CloasePopUp);
}

bool& RewardedVideoPreRoll::IsWanted(RewardedVideoGiftType giftType) {
    ZibSetting::UserSetting& setting = ZibSetting::Instance()->userSetting;
    switch (giftType) {
    case RewardedVideoGiftType::Coin:
    case RewardedVideoGiftType::Life:
        return setting.rewardedPreRoll;
    case RewardedVideoGiftType::PreLevel_Boost:
        return setting.rewardedPreRoll_preLevelBoost;
    case RewardedVideoGiftType::BonusWorld_Boost:
        return setting.rewardedPreRoll_bonusworldBoost;
    default:
        return setting.rewardedPreRoll_ingameBooost;
    }
}

void RewardedVideoPreRoll::Ask(RewardedVideoGiftType giftType, Action watch) {
    if (!IsWanted(giftType))
        return watch();
    PopUps::Show(PopUpAssetLoader::GetRewardVideoPreRollPopUp(RESOURCE_NAME))
        ->Get<RewardedVideoPreRoll>()
        ->Show(std::move(watch), giftType);
}

void RewardedVideoPreRoll::Show(Action watchVideo, RewardedVideoGiftType type) {
    onWatchVideo = std::move(watchVideo);
    giftType = type;
    headerTxt->Set(TextStrings::Get(TextsOf(type).header));
    boostDescriptionText->Set(TextStrings::Get(TextsOf(type).description));
    const bool isCoins = type == RewardedVideoGiftType::Coin || type == RewardedVideoGiftType::MapMeterReward,
               isLife = type == RewardedVideoGiftType::Life;
    coinContent->SetActive(isCoins);
    LifeContent->SetActive(isLife);
    boostContent->SetActive(!isCoins && !isLife);
    for (const Ref<Object>& box : giftBoxes)
        box->SetActive(isCoins || isLife);
}

void RewardedVideoPreRoll::VideoAdButtonClick() {
    if (!onWatchVideo)
        return;
    std::exchange(onWatchVideo, nullptr)();
    if (giftType != RewardedVideoGiftType::MapMeterReward)
        IsWanted(giftType) = tick;
    CloasePopUp();
}

/// The next one is made anew.
void RewardedVideoPreRoll::CloasePopUp() {
    content->CloseDestroy();
}

/// Nobody shoots at the board behind it.
void RewardedVideoPreRoll::OnEnabled() {
    if (GameplayController::HasInstance())
        GameplayController::Instance()->LockTouch(TouchLock::Offer);
}

void RewardedVideoPreRoll::OnDisabled() {
    if (GameplayController::HasInstance())
        GameplayController::Instance()->UnlockTouch(TouchLock::Offer);
}

} // namespace orbrush
