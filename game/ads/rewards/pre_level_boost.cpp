#include "game/ads/rewards/pre_level_boost.h"

#include "engine/draw/image.h"
#include "game/ads/ad_reports.h"
#include "game/ads/video_pre_roll.h"
#include "game/ads/video_rules.h"
#include "game/core/library_setting.h"
#include "game/core/random.h"
#include "game/economy/app_config.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_overlay.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/item_manager.h"
#include "game/economy/sprite_loader.h"
#include "game/level/boosters/booster_pictures.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/room/top_map_events.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr const char* PLAY_POP_UP = "PlayPopUp";
const ComponentName<PreLevelFreeBoostUIHandler> HANDLER("PreLevelFreeBoostUIHandler");
const ComponentName<FreePreLevelBoostButton> BUTTON("FreePreLevelBoostButton");
const std::vector<BoostType> PreLevelBoostList = {BoostType::Bomb, BoostType::Magic, BoostType::Fireball,
                                                  BoostType::ThunderBubble};
} // namespace

EnumNames NamesOf(FreeBoostUIType) {
    return {{"BottomUI_1", 0}, {"BottomUI_2", 1}, {"BottomUI_3", 2},
            {"BottomUI_4", 3}, {"BottomUI_5", 4}, {"BottomUI_6", 5}};
}

// --- The offer

void PreLevelFreeBoostUIHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PreLevelFreeBoostUIHandler, boostUI, boostUI_Btns);
    ORBRUSH_MEMBERS(m, PreLevelFreeBoostUIHandler, PreLevelPopUp, NormalPlayBtn, IconPlayBtn);
}

bool PreLevelFreeBoostUIHandler::IsEligible() {
    return VideoRules::CanOfferEarly(VideoRules::FOR_BOOSTERS);
}

void PreLevelFreeBoostUIHandler::OnEnabled() {
    std::vector<FreeBoostUIType> looks = {FreeBoostUIType::BottomUI_1, FreeBoostUIType::BottomUI_3,
                                          FreeBoostUIType::BottomUI_4, FreeBoostUIType::BottomUI_5,
                                          FreeBoostUIType::BottomUI_6};
    using namespace MapEvents;
    if (!ZibLibSetting::IsAmazon() && !TopMapEvents::IsLive(eventType::KEYRUSH))
        looks.push_back(FreeBoostUIType::BottomUI_2);
    activeUIType = ZibRandom::pickRandom(looks);
    const auto button = std::ranges::find(boostUI_Btns, activeUIType, &FreePreLevelBoostButton::BoostUIType);
    activeBoostButton = button == boostUI_Btns.end() ? nullptr : *button;
    Set_Active();
    AdvManager::VideosChanged.Add(this, &PreLevelFreeBoostUIHandler::CheckVisibility);
    CheckVisibility();
}

void PreLevelFreeBoostUIHandler::OnDisabled() {
    AdvManager::VideosChanged.Remove(this, &PreLevelFreeBoostUIHandler::CheckVisibility);
}

void PreLevelFreeBoostUIHandler::CheckVisibility() {
    if (!activeBoostButton)
        return;
    NormalPlayBtn->SetActive(activeBoostButton->IsNormalPlayBtn);
    IconPlayBtn->SetActive(!activeBoostButton->IsNormalPlayBtn);
    if (IsEligible() && !activeBoostButton->isRewardRecieved)
        activeBoostButton->EnableButton();
    else
        Set_Active();
}

void PreLevelFreeBoostUIHandler::Set_Active() {
    for (const Ref<TweenMe>& look : boostUI)
        look->GetObject().SetActive(false);
}

bool PreLevelFreeBoostUIHandler::Show(FreeBoostUIType type) {
    TweenMe& look = *boostUI.at(size_t(type));
    if (look.GetObject().IsActive())
        return false;
    look.GetObject().SetActive(true);
    look.Show();
    ItemManager::Instance()->KeepQuietBeside(look.GetObject());
    return true;
}

void PreLevelFreeBoostUIHandler::DisableButton(FreeBoostUIType type) {
    boostUI.at(size_t(type))->CloseDisable();
}

// --- One look

void FreePreLevelBoostButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_MEMBERS(m, FreePreLevelBoostButton, BoostUIType, boostUITypeVarientName, IsNormalPlayBtn,
                    boosterIcon);
    m.Add("desctext", &FreePreLevelBoostButton::desctext).Required();
    m.Add("freeBoosterText", &FreePreLevelBoostButton::freeBoosterText);
}

Ref<PreLevelFreeBoostUIHandler> FreePreLevelBoostButton::Handler() const {
    return GetObject().GetAbove<PreLevelFreeBoostUIHandler>();
}

BoostType FreePreLevelBoostButton::DrawBoost() {
    return LevelBoosters::GetRandomBoost(PreLevelBoostList);
}

void FreePreLevelBoostButton::EnableButton() {
    if (!Handler()->Show(BoostUIType))
        return;
    SetInteractable(true);
    const bool hasBooster = DrawBoost() != BoostType::None;
    rowIds description = hasBooster ? rowIds::ID_FREE_BOOST_DESCRIPTION : rowIds::ID_FREE_GIFT_DESCRIPTION;
    if (freeBoosterText) {
        freeBoosterText->Set(TextStrings::Get(hasBooster ? rowIds::ID_FREEBOOSTER : rowIds::ID_FREE_GIFT));
        if (hasBooster)
            description = rowIds::ID_STARTLEVELWITH;
    }
    desctext->Set(TextStrings::Get(description));
    RefreshFreeBoostIcon();
    AdReports::SetPreLevelFreeBoostViewHit(boostUITypeVarientName);
}

/// Shows in turn what it may be.
void FreePreLevelBoostButton::RefreshFreeBoostIcon() {
    CancelDelays();
    if (!boosterIcon)
        return;
    const BoostType boost = DrawBoost();
    boosterIcon->GetObject().Get<Image>()->sprite = boost == BoostType::None
                                                        ? GiftManager::GetGiftIcon(GiftType::GEMS)
                                                        : SpriteLoader::Instance()->GetBoostIconSprite(boost);
    if (boost != BoostType::None)
        Delay(ICON_TIME, [this] { PlayBoostIconAnimation(); });
}

void FreePreLevelBoostButton::PlayBoostIconAnimation() {
    boosterIcon->Close([this] {
        RefreshFreeBoostIcon();
        boosterIcon->Show();
    });
}

void FreePreLevelBoostButton::OnClick() {
    ZibButtonInteractable::OnClick();
    RewardedVideoPreRoll::Ask(RewardedVideoGiftType::PreLevel_Boost,
                              [self = Ref<FreePreLevelBoostButton>(this)] {
                                  if (self)
                                      self->RewardedBoost();
                              });
}

void FreePreLevelBoostButton::RewardedBoost() {
    SetInteractable(false);
    Handler()->DisableButton(BoostUIType);
    Handler()->PreLevelPopUp->playButtonLayover->SetActive(true);
    AdReports::SetPreLevelFreeBoostClickHit(boostUITypeVarientName);
    const Ref<FreePreLevelBoostButton> self(this);
    const auto watched = [self](const GiftReward& won) {
        if (self)
            self->HandOut(won); // else it comes on the map
    };
    const auto missed = [self] {
        if (self)
            self->Handler()->PreLevelPopUp->playButtonLayover->SetActive(false);
    };
    VideoGift::Watch({PLAY_POP_UP, NameOf(RewardedVideoGiftType::PreLevel_Boost)},
                     VideoGift::BoosterOrGems(DrawBoost()), watched, missed);
}

void FreePreLevelBoostButton::HandOut(const GiftReward& won) {
    AdReports::SetPreLevelFreeBoostCompletedHit(boostUITypeVarientName);
    const Ref<FreePreLevelBoostButton> self(this);
    const auto start = [self] {
        if (self)
            self->Handler()->PreLevelPopUp->PlayGame();
    };
    const std::optional<BoostType> boost = ZibGiftExtensions::ToBoost(won.type);
    if (!boost)
        return GiftOverlay::Instance()->Show([won, start] {
            GiftManager::Instance()->GivePending(won, GiftOverlay::Instance()->GiftPosition(), start);
        });
    isRewardRecieved = true;
    GiftOverlay::Instance()->Show(LargeBoosterPicture(*boost), [=] {
        // As one of the player's own that was chosen for the level, it comes back from one that is never
        // played.
        PendingGifts::Use(won, [&] {
            GiftManager::Instance()->AwardGiftImmediately(won);
            BoostManager::Instance()->preLevelBoosts.push_back(*boost);
        });
        start();
    });
}

} // namespace orbrush
