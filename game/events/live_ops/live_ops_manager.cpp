#include "game/events/live_ops/live_ops_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/item_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/pages/map_page.h"
#include "game/map/room/top_map_events.h"
#include "game/map/when_map_opens.h"
#include "game/progress/map_messages.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"

#include <algorithm>
#include <limits>

namespace orbrush {
namespace {
const RemoteSwitch ENABLE_LIVE_OPS("enable_liveops", true);
const RemoteSwitch ENABLE_KEY_RUSH("enable_key_rush", false);
const RemoteSwitch ENABLE_ICERUSH("enable_icerush", false);
constexpr int LONGEST_STREAK = 3;
constexpr double TEST_MINUTES = 30;
} // namespace

// --- The event

void LiveOpsManager::Init() {
    LiveEventsData.Load();
    RefreshPause();
    WhenMapOpens(this, [this] { RefreshPause(); });
    ReportFacts::All().liveEvents.push_back([this] { return IsKeyRushLive() ? "KeyRush" : ""; });
    JoinLevels();
    JoinMap();
    JoinTesters();
}

void LiveOpsManager::JoinMap() {
    using namespace MapEvents;
    TopMapEvents::Join({.type = eventType::KEYRUSH,
                        .isLive = [this] { return IsKeyRushLive(); },
                        .finish = [this] { FinishKeyRushEvent(); },
                        .levelStarted = [this] { return LevelStarted(); }});
    MapPage::Join(MapScreen::TOURNEY, {.card = "live_ops/CrownrushOverlay", .order = 1});
    // Also for who doesn't take part: there one joins again.
    EventsPanelManager::Join({.panel = "live_ops/EventCard", .order = -1, .isLive = [this] {
                                  return GetCurrentLiveEvent() && GetCurrentLiveEvent()->IsLive();
                              }});
}

void LiveOpsManager::JoinTesters() {
    const auto addRush = [this](const char* name, LiveEvent event) {
        TesterCommands::Add({.group = "Rushes", .name = name, .run = [=, this] { SetTestEvents(event); }});
    };
    addRush("Key rush", LiveEvent::KeyRush);
    addRush("Crown rush", LiveEvent::CrownRush);
    TesterCommands::Add({.group = "Rushes",
                         .name = "+25 keys",
                         .run = [this] { LiveEventsData->KeysCollected += LiveOpsModel::KEYS_TARGET; },
                         .isShown = [this] { return IsKeyRushCurrent(); },
                         .hold = {.toast = [](int) { return ""; }}});
}

/// What is installed is no event yet: the makers haven't planned any.
void LiveOpsManager::RefreshPause() {
    if (UnlockManager::MaxLevelUnlocked() <= UnlockLevel || !ENABLE_LIVE_OPS)
        return;
    if (!LiveEventsData)
        LiveEventsData.emplace();
    const bool isLive = LiveEventsData->CurrentEvent && LiveEventsData->CurrentEvent->IsLive();
    if (!isLive && ENABLE_KEY_RUSH)
        LiveEventsData->SetLiveEvent({});
}

void LiveOpsManager::Save() {
    LiveEventsData.Save();
}

const LiveEventModel* LiveOpsManager::GetCurrentLiveEvent() const {
    return ENABLE_LIVE_OPS && LiveEventsData && LiveEventsData->CurrentEvent ? &*LiveEventsData->CurrentEvent
                                                                             : nullptr;
}

const LiveEventModel* LiveOpsManager::GetCurrentEvent() const {
    return IsParticipatingEvents() ? GetCurrentLiveEvent() : nullptr;
}

bool LiveOpsManager::IsCurrentEvent(LiveEvent type) {
    const LiveEventModel* event = HasInstance() ? Instance()->GetCurrentEvent() : nullptr;
    return event && event->Type == type && event->IsLive();
}

TimeSpan LiveOpsManager::GetCurrentEventRemainingTime() const {
    const LiveEventModel* event = GetCurrentEvent();
    return event && event->IsLive() ? event->GetRemainingTime() : NEGATIVE_TIMESPAN;
}

std::string LiveOpsManager::GetEventId() const {
    return NameOf(GetCurrentEvent() ? GetCurrentEvent()->Type : LiveEvent::None);
}

bool LiveOpsManager::IsParticipatingEvents() {
    return App().obscuredStore->GetBool(PP_KEY_PARTICIPATION, true);
}

void LiveOpsManager::SetParticiation(bool takesPart) {
    App().obscuredStore->SetBool(PP_KEY_PARTICIPATION, takesPart);
    const LiveEventModel* event = GetCurrentLiveEvent();
    ZibFirebaseAnalytics::SendEventHit(event ? NameOf(event->Type) : "none", "LiveEventToggle",
                                       TrueOrFalse(takesPart));
}

/// All that counted on the old one is gone with it.
void LiveOpsManager::SetTestEvents(LiveEvent event) {
    ZibLog::Dbg("Test event: " + NameOf(event));
    const DateTime now = LiveEventModel::Now();
    LiveEventsData.emplace().SetLiveEvent({event, now, now + TimeSpan::FromMinutes(TEST_MINUTES)});
    Save();
}

// --- Key rush

int LiveOpsManager::KeyTarget() const {
    return LiveEventsData ? LiveEventsData->KeyTarget : std::numeric_limits<int>::max();
}

int LiveOpsManager::GetKeysCollected() const {
    return IsKeyRushCurrent() ? LiveEventsData->KeysCollected : 0;
}

bool LiveOpsManager::IsKeyChestAvailable() const {
    return IsKeyRushCurrent() && LiveEventsData->KeysCollected >= KeyTarget();
}

void LiveOpsManager::AddKeys(int keys) {
    if (keys <= 0 || !IsKeyRushCurrent() || IsKeyChestAvailable())
        return;
    LiveEventsData->KeysCollected += keys;
    Save();
}

void LiveOpsManager::ResetKeyRush() {
    if (!IsKeyRushCurrent())
        return;
    LiveEventsData->KeysCollected = 0;
    LiveEventsData->KeyTarget += LiveOpsModel::KEYS_TARGET;
    Save();
}

void LiveOpsManager::FinishKeyRushEvent() {
    if (!IsKeyRushLive())
        return;
    ZibFirebaseAnalytics::SendEventFinishHit("KeyRush", LiveEventsData->KeysCollected, KeyTarget(), "");
    LiveEventsData->CurrentEvent->FinishEvent();
    Save();
}

// --- Crown rush

/// Its half hour isn't asked after: who has a streak keeps it until another event comes.
bool LiveOpsManager::IsCrownRushCurrent() const {
    return ENABLE_ICERUSH && GetCurrentCrownLevel() >= 0;
}

bool LiveOpsManager::IsCrownRushLive() const {
    return IsCrownRushCurrent() && MapMessages::QueuedLevel() == UnlockManager::MaxLevelUnlocked();
}

int LiveOpsManager::GetCurrentCrownLevel() const {
    const LiveEventModel* event = GetCurrentLiveEvent();
    return event && event->Type == LiveEvent::CrownRush ? LiveEventsData->CrownRushCurrentStreak : -1;
}

void LiveOpsManager::CrownRushLevelUP() {
    if (const int streak = GetCurrentCrownLevel(); streak < 0 || streak >= LONGEST_STREAK)
        return;
    ++LiveEventsData->CrownRushCurrentStreak;
    Save();
}

void LiveOpsManager::ResetCrownRush() {
    if (GetCurrentCrownLevel() < 0)
        return;
    LiveEventsData->CrownRushCurrentStreak = 0;
    Save();
    ZibLog::Dbg("Crownrush Resetted!");
}

std::vector<BoostType> LiveOpsManager::GetBoostForCurrentLevel() const {
    const std::vector<BoostType> powers = {BoostType::ThunderBubble, BoostType::Bomb_Board,
                                           BoostType::BigBomb_Board};
    return {powers.begin(), powers.begin() + std::clamp(GetCurrentCrownLevel(), 0, LONGEST_STREAK)};
}

bool LiveOpsManager::CanResetIceRush() {
    return ItemManager::HasInstance() && ItemManager::IsUnbiasedTimeReady();
}

} // namespace orbrush
