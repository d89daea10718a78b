#include "game/events/candy/candy_event_manager.h"

#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/core/random.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/candy/candy_event_popup.h"
#include "game/level/ending/won_level.h"
#include "game/level/gameplay_controller.h"
#include "game/level/items/event_items.h"
#include "game/level/level_news.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/room/top_map_events.h"
#include "game/progress/played_level.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

using namespace MapEvents;

constexpr const char* CANDY = "Candy"; // what a won level has brought
constexpr TimeSpan A_DAY = TimeSpan::FromDays(1);
constexpr int CANDY_EVENT_UNLOCK_LEVEL = 9;
const RemoteSwitch ENABLE_CANDY_EVENT("enable_candy", true);

bool IsCandyEventunlocked() {
    return ENABLE_CANDY_EVENT && UnlockManager::MaxLevelUnlocked() >= CANDY_EVENT_UNLOCK_LEVEL &&
           SeasonalPackManager::Instance()->IsChristmasLive();
}

/// One of two sets.
std::vector<GiftReward> DrawReward() {
    using enum GiftType;
    constexpr ReasonLabel REASON = ReasonLabel::CandyEvent;
    const bool hasCoins = ZibRandom::getRandomBool();
    std::vector<GiftReward> gifts;
    for (const GiftType booster : {COLORFUL, BOMB, THUNDER})
        gifts.emplace_back(booster, hasCoins ? 2 : 3, REASON);
    if (hasCoins)
        gifts.emplace_back(GEMS, 20, REASON);
    return gifts;
}

} // namespace

void CandyEventManager::Init() {
    EventData.KeepFor(*this);
    KeepMended(this, [this] { nextCandyEventTime = StoredWait(PP_CANDY_COOLDOWN_TIME_KEY, A_DAY); });
    JoinLevels();
    JoinMap();
    TesterCommands::Add(
        {.group = "Map slot",
         .name = "+1 candy",
         .run = [this] { IncrementTotalCandies(1); },
         .isShown = [this] { return IsEventLive(); },
         .hold = {.toast = [](int times) { return "+" + std::to_string(times) + " Candies Added"; }}});
}

void CandyEventManager::JoinLevels() {
    EventItem::Join(
        {.item = BubbleSpecialIds::CANDIES,
         .progress = [this]() -> std::optional<EventItem::Progress> {
             if (!IsEventLive())
                 return std::nullopt;
             return EventItem::Progress{EventData->TotalCandiesCollected, EventData->TargetCandies};
         },
         .activeTime = 2});
    LevelNews::Kept.Add(this, [this](const LevelPlay&, WonLevel& won) {
        if (IsEventLive())
            won.brought[CANDY] = 1;
    });
    LevelNews::Won(WinStep::Any).Add(this, [this](const WonLevel& won) {
        if (won.Brought(CANDY) > 0)
            IncrementTotalCandies(1);
    });
    LevelNews::Rewards.Add(this, [](const WonLevel& won, std::vector<WinReward>& rewards) {
        if (const int number = won.Brought(CANDY); number > 0)
            rewards.push_back({.picture = App().pictures->Find("stakes/candy"),
                               .count = "+" + std::to_string(number),
                               .name = TextStrings::Get(rowIds::ID_COLLECTABLE_CANDY)});
    });
    LevelNews::AtStake.Add(this, [this](std::vector<LevelStake>& stakes) {
        if (IsEventLive() && !EventData->IsFull() && PlayedLevel::Now().Kind().IsOnTheWay())
            stakes.push_back({App().pictures->Find("stakes/candy"), rowIds::ID_COLLECTABLE_CANDY});
    });
}

void CandyEventManager::JoinMap() {
    TopMapEvents::Join({.type = eventType::CANDYEVENT,
                        .isLive = [this] { return IsEventLive(); },
                        .finish = [this] { FinishEvent(); },
                        .isUnlocked = IsCandyEventunlocked,
                        .levelStarted = [this] { return LevelStarted(); },
                        .panel = "candy/SlotPanel"});
    EventsPanelManager::Join({.panel = "candy/EventCard", .isLive = [this] { return IsEventLive(); }});
    ShowAdPopup::Ask(MapStep::CandyStart,
                     [this] { return CanStartEvent() ? CandyEventPopup::Open(true) : ShowAdPopup::NOTHING; });
    ShowAdPopup::Ask(MapStep::CandyEnd, [this] {
        return AreMaxCandiesCollected() ? CandyEventPopup::Open(false) : ShowAdPopup::NOTHING;
    });
}

void CandyEventManager::SaveData() const {
    EventData.Save();
    Changed();
}

bool CandyEventManager::IsEventLive() const {
    return EventData.IsLive() && SeasonalPackManager::HasInstance() &&
           SeasonalPackManager::Instance()->IsChristmasLive();
}

bool CandyEventManager::CanStartEvent() const {
    return TopMapEvents::HasInstance() && TopMapEvents::Instance()->IsCandyEventReady() && !IsEventLive() &&
           !AreMaxCandiesCollected() && nextCandyEventTime < ZibUnbiasedTime::UtcNow();
}

/// It ends with the season, if not before.
TimeSpan CandyEventManager::GetRemainingTime() const {
    return IsEventLive() ? std::min(EventData.TimeLeft(),
                                    SeasonalPackManager::Instance()->GetChristmasSaleTimeRemaining())
                         : TimeSpan();
}

// --- From start to end

void CandyEventManager::GenerateCandyEvent() {
    if (!IsCandyEventunlocked())
        return; // the invitation stood open until the season was over
    App().obscuredStore->Together([this] {
        EventData = CandyEvent::Begin(EVENT_TIME_IN_MINUTES);
        TopMapEvents::Instance()->onEventStart(eventType::CANDYEVENT, EVENT_TIME_IN_MINUTES);
        SaveData();
    });
}

void CandyEventManager::CancelCandyEvent() {
    App().obscuredStore->Together([this] {
        nextCandyEventTime = ZibUnbiasedTime::UtcNow() + A_DAY;
        ZibObscuredPrefs::SetDate(PP_CANDY_COOLDOWN_TIME_KEY, nextCandyEventTime);
        TopMapEvents::Instance()->PassTurn(eventType::CANDYEVENT);
    });
}

/// It tells of its end only once, however often others begin.
void CandyEventManager::FinishEvent() {
    if (!EventData || EventData->IsEventEndNotified)
        return;
    EventData->IsEventEndNotified = true;
    EventData->EndTime = std::min(EventData->EndTime, ZibUnbiasedTime::UtcNow());
    SaveData();
    ZibFirebaseAnalytics::SendEventFinishHit("CandyEvent", EventData->TotalCandiesCollected,
                                             EventData->TargetCandies, EventData->IsFull() ? "Win" : "Lost");
}

// --- Candies

/// One lies in the newest level, to be seen. What counts is the win.
bool CandyEventManager::LevelStarted() {
    if (!EventData->IsFull())
        GameplayController::Instance()->items->AddCandyEvent(1);
    return true;
}

void CandyEventManager::IncrementTotalCandies(int count) {
    if (!EventData || EventData->IsEventEndNotified)
        return;
    EventData->Add(count);
    SaveData();
}

std::vector<GiftReward> CandyEventManager::TakeReward() {
    if (!AreMaxCandiesCollected())
        return {};
    const std::vector<GiftReward> gifts = DrawReward();
    App().obscuredStore->Together([&] {
        PendingGifts::Add(gifts);
        EventData->SetPaid(true);
        SaveData(); // the event may be long over
        FinishEvent();
    });
    return gifts;
}

} // namespace orbrush
