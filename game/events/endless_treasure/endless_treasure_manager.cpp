#include "game/events/endless_treasure/endless_treasure_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/unlock_manager.h"
#include "game/events/endless_treasure/et_ui.h"
#include "game/map/map_pop_ups.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/pages/panel_button.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/map/when_map_opens.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"

#include <algorithm>
#include <iterator>
#include <memory>

namespace orbrush {
namespace {

constexpr const char* NAME = "Endless"; // in reports
constexpr const char* VERSIONS[] = {"V1", "V2", "V_WithAd"};
const RemoteSwitch ENABLE_ENDLESS_TREASURE("enable_endless_treasure", true);
constexpr TesterSwitch AdCoolDownOn{"AdCoolDownOn", TesterSwitch::UNTIL_END};
constexpr double EVENT_DAYS = 2;
constexpr int DAYS_TO_NEXT = 8, DAYS_AFTER_PURCHASE = 17;
constexpr int DEARER_EVENTS = 3; // after a purchase
constexpr float HOURS_WITHOUT_TIMER = 144;
constexpr int AD_COOL_DOWN_IN_SECONDS[] = {0, 2, 5, 10, 15, 20, 25, 30}; // longer with each video
constexpr int AD_COOL_DOWN_FOR_TESTERS = 5;

PreferenceStore& Store() {
    return *App().obscuredStore;
}

void SetEventStartTimer(int days) {
    ZibEventManager::Instance()->ForceRegisterEvent(EndlessTreasureManager::IS_EVENT_READY,
                                                    float(days) * 86400);
}

} // namespace

void ET_Data::Describe(Members& m) {
    m.Add("StartTime", &ET_Data::StartTime);
    m.Add("EndTime", &ET_Data::EndTime);
    m.Add("CurrentTier", &ET_Data::CurrentTier);
    m.Add("IsEventStartNotified", &ET_Data::IsEventStartNotified);
    m.Add("StartLevel", &ET_Data::StartLevel);
}

void EndlessTreasureManager::Init() {
    localData.KeepFor(*this);
    for (const TreasureBoxData* box : TreasureBoxes::ForSale())
        BillingManager::GiveBy(box->IAP_Id, [this, box](const ZibPurchaseEventArgs&) { Bought(*box); });
    WhenMapOpens(this, [this] { MapOpened(); });
    JoinMap();
    JoinTesters();
}

void EndlessTreasureManager::JoinMap() {
    const auto isLive = [this] { return IsEventLive(); };
    MapRoom::Join({.button = "endless_treasure/MapButton",
                   .group = MapGroup::Timed,
                   .end = [this] { return localData.EndTime(); },
                   .isLive = isLive});
    EventsPanelManager::Join({.panel = "endless_treasure/EventCard", .isLive = isLive});
    ShowAdPopup::Ask(MapStep::EndlessTreasureStart, [this] {
        if (!CanShowEventStartPopUp())
            return ShowAdPopup::NOTHING;
        ZibFirebaseAnalytics::SendEventStartHit(NAME);
        IconAttentionGrabberHandler::Announce(MapScreen::EVENT);
        return ShowAdPopup::UntilClosed(ShowPopUp());
    });
}

// --- How far it is

const TreasureBoxes::List& EndlessTreasureManager::Boxes() {
    return TreasureBoxes::Of(Store().GetInt(VERSION_DATA));
}

const TreasureBoxData* EndlessTreasureManager::CurrentBox() const {
    const size_t index = size_t(CurrentTier() - 1);
    return localData && index < Boxes().size() ? &Boxes()[index] : nullptr;
}

// --- From start to end

bool EndlessTreasureManager::CanStartNewEvent() const {
    return ENABLE_ENDLESS_TREASURE && UnlockManager::MaxLevelUnlocked() > ENDLESS_TREASURE_UNLOCK_LEVEL &&
           ZibEventManager::Instance()->IsReady(IS_EVENT_READY, true) && !localData;
}

/// Who hasn't been greeted yet has missed nothing.
void EndlessTreasureManager::MapOpened() {
    if (localData && localData->IsEventStartNotified && ZibUnbiasedTime::UtcNow() > localData->EndTime)
        FinishEvent();
    if (CanStartNewEvent())
        StartNewEvent();
}

void EndlessTreasureManager::StartNewEvent() {
    Store().Together([&] {
        PickVersion();
        SetEventStartTimer(DAYS_TO_NEXT);
        BeginRecord();
    });
}

void EndlessTreasureManager::BeginRecord() {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    localData = {.StartTime = now,
                 .EndTime = now + TimeSpan::FromDays(EVENT_DAYS),
                 .StartLevel = UnlockManager::MaxLevelUnlocked()};
    Store().SetInt(AD_COUNTER, 0);
    localData.Save();
}

void EndlessTreasureManager::PickVersion() {
    const int events = Store().GetInt(EVENTS_SINCE_PURCHASE, -1);
    const bool hasBought = HasBoughtBefore();
    if (hasBought || (events >= 0 && events < DEARER_EVENTS - 1)) {
        Store().SetInt(EVENTS_SINCE_PURCHASE, hasBought ? 0 : events + 1);
        Store().SetBool(PREVIOUS_PURCHASE, false);
        SetVersion(OtherLayout(), TreasureBoxes::V2);
    } else if (UnlockManager::IsNPSpecialUser()) {
        SetVersion(THREE_BOXES_WITH_AD, TreasureBoxes::WithAd);
    } else {
        SetVersion(THREE_BOXES, TreasureBoxes::V1);
    }
}

void EndlessTreasureManager::SetVersion(Layout layout, TreasureBoxes::Set set) {
    Store().SetInt(VERSION_POPUP, layout);
    Store().SetInt(VERSION_DATA, set);
}

EndlessTreasureManager::Layout EndlessTreasureManager::OtherLayout() {
    return Store().GetInt(VERSION_POPUP, -1) == THREE_BOXES ? SIX_BOXES : THREE_BOXES;
}

/// The two days begin when the player hears of them.
Ref<Object> EndlessTreasureManager::ShowPopUp() {
    if (CanShowEventStartPopUp()) {
        localData->StartTime = ZibUnbiasedTime::UtcNow();
        localData->EndTime = localData->StartTime + TimeSpan::FromDays(EVENT_DAYS);
        localData->IsEventStartNotified = true;
        localData.Save();
    }
    const bool isLarge = Store().GetInt(VERSION_POPUP) == SIX_BOXES;
    const Ref<Object> popUp = MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp(
        isLarge ? "EndlessTreasurePopUpV2" : "EndlessTreasurePopUp"));
    treasurePopUp = popUp->Get<ET_UI>();
    return popUp;
}

void EndlessTreasureManager::FinishEvent() {
    const int tier = CurrentTier(), count = int(Boxes().size());
    const int version = std::clamp(Store().GetInt(VERSION_DATA), 0, int(std::size(VERSIONS)) - 1);
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = "EndlessTreasure",
         .eventType = "Active",
         .other = VERSIONS[version],
         .levelsPlayed = UnlockManager::MaxLevelUnlocked() - localData->StartLevel,
         .taskDone = tier,
         .totalTask = count,
         .completionRate = double(tier) / std::max(count, 1)});
    ZibFirebaseAnalytics::SendEventFinishHit(NAME, tier, count, tier > count ? "Win" : "Lost");
    Store().Together([&] {
        localData.reset();
        localData.Save();
        ZibEventManager::Instance()->ResetRegisterEventHours(IS_EVENT_READY, HOURS_WITHOUT_TIMER);
    });
}

// --- What the boxes hold

/// Only the current one leads on: a purchase may arrive when the player is further, or the event is over.
std::vector<GiftReward> EndlessTreasureManager::Keep(const TreasureBoxData& box) {
    std::vector<GiftReward> gifts = box.Rewards();
    Store().Together([&] {
        PendingGifts::Add(gifts);
        if (&box == CurrentBox())
            MoveToNextTier();
    });
    return gifts;
}

void EndlessTreasureManager::MoveToNextTier() {
    ++localData->CurrentTier;
    localData.Save();
    if (!CurrentBox())
        FinishEvent();
}

void EndlessTreasureManager::LetFly(const TreasureBoxData& box, const std::vector<GiftReward>& gifts) {
    const Ref<ET_UI> screen = treasurePopUp && treasurePopUp->IsOffering(box) ? treasurePopUp : nullptr;
    if (!screen)
        return GiftManager::Instance()->GivePending(gifts);
    GiftManager::Instance()->GivePending(gifts, screen->OpenBox(), [screen] {
        if (screen)
            screen->MoveToFirst();
    });
}

void EndlessTreasureManager::OpenFreeBox() {
    const TreasureBoxData* box = CurrentBox();
    if (IsEventLive() && box && box->IsFree())
        LetFly(*box, Keep(*box));
}

void EndlessTreasureManager::Bought(const TreasureBoxData& box) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    const int days = localData ? int((now - localData->StartTime).TotalDays()) : 0;
    Store().SetBool(PREVIOUS_PURCHASE, true);
    ZibJsonConvert::SerializeObscuredPrefs(PURCHASE_DATE, now);
    SetEventStartTimer(days + DAYS_AFTER_PURCHASE);
    LetFly(box, Keep(box));
}

bool EndlessTreasureManager::HasBoughtBefore() {
    return Store().GetBool(PREVIOUS_PURCHASE);
}

/// The service never forgets a purchase, so it is news only for who has counted none here.
void EndlessTreasureManager::BoughtElsewhere() {
    if (Store().GetInt(EVENTS_SINCE_PURCHASE, -1) < 0)
        Store().SetBool(PREVIOUS_PURCHASE, true);
}

// --- Videos

int EndlessTreasureManager::AdCounter() {
    return Store().GetInt(AD_COUNTER);
}

TimeSpan EndlessTreasureManager::AdWait() {
    const int index =
        std::clamp(Store().GetInt(AD_COOL_DOWN), 0, int(std::size(AD_COOL_DOWN_IN_SECONDS)) - 1);
    const TimeSpan longest =
        TimeSpan::FromSeconds(AdCoolDownOn() ? AD_COOL_DOWN_FOR_TESTERS : AD_COOL_DOWN_IN_SECONDS[index]);
    DateTime last = ZibJsonConvert::DeserializeObscuredPrefs<DateTime>(AD_TIME);
    if (MendWait(last, {}))
        ZibJsonConvert::SerializeObscuredPrefs(AD_TIME, last);
    return std::max(last + longest - ZibUnbiasedTime::UtcNow(), TimeSpan());
}

/// What it brings is kept while the video still fills the screen.
void EndlessTreasureManager::WatchVideo(std::function<void()> over) {
    const TreasureBoxData* box = CurrentBox();
    if (!box)
        return over();
    const auto gifts = std::make_shared<std::vector<GiftReward>>();
    const auto back = [=, this] {
        if (!gifts->empty())
            LetFly(*box, *gifts);
        over();
    };
    AdvManager::ShowRewardedVideo({"Endless Treasure", "Endless Treassure Ad"}, back, over,
                                  [=, this] { *gifts = VideoSeen(*box); });
}

std::vector<GiftReward> EndlessTreasureManager::VideoSeen(const TreasureBoxData& box) {
    std::vector<GiftReward> gifts;
    Store().Together([&] {
        const int last = int(std::size(AD_COOL_DOWN_IN_SECONDS)) - 1;
        Store().SetInt(AD_COOL_DOWN, std::min(Store().GetInt(AD_COOL_DOWN) + 1, last));
        ZibJsonConvert::SerializeObscuredPrefs(AD_TIME, ZibUnbiasedTime::UtcNow());
        const int seen = AdCounter() + 1;
        const bool isEnough = seen >= box.AdCounterToGiveReward;
        Store().SetInt(AD_COUNTER, isEnough ? 0 : seen);
        if (isEnough)
            gifts = Keep(box);
    });
    return gifts;
}

// --- For testers

void EndlessTreasureManager::JoinTesters() {
    const auto version = std::make_shared<int>(0); // 0: as players have it
    const auto cycle = [this, version] {
        *version = (*version + 1) % 3;
        if (*version == 1)
            StartEventForTesters();
        else if (*version == 2)
            StartEventV2ForTesters();
    };
    TesterCommands::Add(
        {.group = "Treasure",
         .name = "Version",
         .run = cycle,
         .label =
             [version] { return *version ? "ET(V" + std::to_string(*version) + "): True" : "ET: Default"; },
         .closesConsole = true});
    TesterCommands::AddSwitch("Treasure", "Ad CoolDown ", AdCoolDownOn);
}

/// In place of the one that runs. It greets when the map opens anew.
void EndlessTreasureManager::StartForTesters(bool isSecond) {
    if (isSecond)
        Store().Together([&] {
            SetVersion(OtherLayout(), TreasureBoxes::V2);
            BeginRecord();
        });
    else
        StartNewEvent();
    if (Constants::Levels::IsMap())
        App().scenes.Load(Constants::Levels::MAP);
}

} // namespace orbrush
