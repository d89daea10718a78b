#include "game/events/flip_it/flip_it_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/flip_it/flip_it_entry_popup.h"
#include "game/events/kit/weekend.h"
#include "game/map/room/map_room.h"
#include "game/map/when_map_opens.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* NAME = "FlipIt";
constexpr int FLIP_IT_UNLOCK_LEVEL = 55;
const RemoteSwitch ENABLE_FLIPIT_EVENT("enable_flipit_event", true);

void SendFlipItEvent(const std::string& result, int tiers) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("FlipItEvent", {{RESULT, result}, {"value", std::to_string(tiers)}});
}

std::vector<GiftReward> MakeGrandPrize() {
    std::vector<GiftReward> prize;
    for (const auto& [type, count] : {std::pair(GiftType::GEMS, 50),
                                      {GiftType::THUNDER, 2},
                                      {GiftType::BOMB, 2},
                                      {GiftType::FIREBALL, 2},
                                      {GiftType::COLORFUL, 1}})
        prize.emplace_back(type, count, ReasonLabel::FlipIt);
    return prize;
}

} // namespace

void FlipItManager::Init() {
    EventData.Load();
    if (EventData && EventData->StartTime > ZibUnbiasedTime::UtcNow())
        EventData.reset(); // of a weekend that a wrong clock has seen
    run.Load();
    Weekend::Join(
        NAME, [this] { return IsFlipItWeekend(); }, [this](DateTime saturday) { return IsDueOn(saturday); });
    WhenMapOpens(this, [this] {
        EndCutRun();
        CheckForEventFinish();
    });
    JoinMap();
    TesterCommands::AddSwitch("Flip it", "Test flipit: ", FlipItEventData::TestFlipIt);
}

void FlipItManager::JoinMap() {
    MapRoom::Join({.button = "flipiitevent/FlipItEventBtn", .group = MapGroup::Timed, .end = [this] {
                       return EventData.EndTime();
                   }});
    ShowAdPopup::Ask(MapStep::FlipItStart,
                     [this] { return CanStartEvent() ? ShowEventStartPopUp() : ShowAdPopup::NOTHING; });
}

void FlipItManager::SaveData() const {
    App().obscuredStore->Together([this] {
        EventData.Save();
        run.Save();
    });
    Changed();
}

// --- When there is one

bool FlipItManager::IsUnlocked() {
    return ENABLE_FLIPIT_EVENT && UnlockManager::MaxLevelUnlocked() >= FLIP_IT_UNLOCK_LEVEL;
}

bool FlipItManager::IsDueOn(DateTime time) const {
    return IsUnlocked() && (!EventData || EventData->NextEventTime <= time);
}

bool FlipItManager::CanStartEvent() const {
    if (!IsUnlocked() || IsEventLive())
        return false;
    if (FlipItEventData::TestFlipIt())
        return true;
    return Weekend::CanBegin() && IsDueOn(ZibUnbiasedTime::UtcNow()) && Weekend::IsFreeFor(NAME);
}

bool FlipItManager::IsFlipItWeekend() const {
    return EventData && Weekend::IsHeldUntil(EventData->NextEventTime);
}

ShowAdPopup::Wait FlipItManager::ShowEventStartPopUp() {
    EventData = FlipItEventData::Begin(UnlockManager::MaxLevelUnlocked());
    SaveData();
    ZibFirebaseAnalytics::SendEventStartHit("FlipItEvent");
    return FlipItEntryPopup::Open();
}

/// The game was ended at the table: what was collected comes now, unless the last card was a skull.
void FlipItManager::EndCutRun() {
    if (!run)
        return;
    App().obscuredStore->Together([this] {
        if (!run->IsLost)
            PendingGifts::Add(run->Collected());
        EndRun();
    });
}

void FlipItManager::CheckForEventFinish() {
    if (!EventData || IsEventLive() || EventData->IsEventEnded)
        return;
    EventData->IsEventEnded = true;
    SaveData();
    const int done = EventData->MaxTierReached - 1;
    ZibFirebaseAnalytics::SendEventFinishHit(NAME, EventData->MaxTierReached, FlipItRun::MAX_TIER, "");
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = NAME,
         .eventType = "Active",
         .result = std::to_string(EventData->EntryPurchase),
         .other = std::to_string(EventData->ContinuePurchase),
         .levelsPlayed = UnlockManager::MaxLevelUnlocked() - EventData->StartLevel,
         .taskDone = done,
         .totalTask = FlipItRun::MAX_TIER,
         .completionRate = double(done) / FlipItRun::MAX_TIER});
}

// --- The way to the table

bool FlipItManager::HasEntry() const {
    return IsEventLive() &&
           (!EventData->FreeTicketConsumed || ZibEventManager::Instance()->IsReady(REFRESH_TIME, true));
}

TimeSpan FlipItManager::GetEntryRemainingTime() {
    return std::max(ZibEventManager::Instance()->GetTimeRemaining(REFRESH_TIME), TimeSpan());
}

bool FlipItManager::PayEntry() {
    if (!IsEventLive() || HasEntry())
        return false;
    return ItemManager::Instance()->Buy(REENTER_COST, ReasonLabel::FlipIt, false, [this] {
        EventData->FreeTicketConsumed = false;
        ++EventData->EntryPurchase;
        SaveData();
    });
}

void FlipItManager::Enter() {
    if (!HasEntry())
        return;
    EventData->FreeTicketConsumed = false;
    run.emplace();
    grandPrize.clear();
    SaveData();
}

bool FlipItManager::CanShowFirstTimeFTUE() const {
    const bool isFirst = App().obscuredStore->GetBool(PP_FTUE, true);
    App().obscuredStore->SetBool(PP_FTUE, false);
    return isFirst;
}

/// From the first card on, so that who begins early on Saturday has another entry on Sunday.
void FlipItManager::SetCooldown() const {
    constexpr float COOLDOWN_TIME_IN_HOUR = 24;
    if (ZibEventManager::Instance()->IsReady(REFRESH_TIME, true))
        ZibEventManager::Instance()->ResetRegisterEventHours(REFRESH_TIME, COOLDOWN_TIME_IN_HOUR);
}

// --- At the table

FlipItFace FlipItManager::Turn() {
    FlipItFace face;
    if (!EventData || !run || run->IsLost || run->IsWon())
        return face;
    App().obscuredStore->Together([&] {
        EventData->FreeTicketConsumed = true;
        SetCooldown();
        face = run->Turn();
        if (!face.IsSkull())
            EventData->MaxTierReached = std::max(EventData->MaxTierReached, run->CurrentTier);
        if (run->IsWon()) {
            grandPrize = MakeGrandPrize();
            PendingGifts::Add(grandPrize);
        }
        SaveData();
    });
    return face;
}

void FlipItManager::OfferContinue() {
    if (!run)
        return;
    ++run->ContinueCount;
    SaveData();
}

int FlipItManager::GetContinuePrice() const {
    return run ? CONTINUE_COST * run->ContinueCount : 0;
}

void FlipItManager::ReportContinuePress() {
    if (!EventData)
        return;
    ++EventData->ContinuePurchase;
    SaveData();
}

bool FlipItManager::PayContinue() {
    return run && run->IsLost &&
           ItemManager::Instance()->Buy(GetContinuePrice(), ReasonLabel::FlipItContinue, false,
                                        [this] { Continue(); });
}

void FlipItManager::Continue() {
    if (!run || !run->IsLost)
        return;
    run->Continue();
    SaveData();
}

void FlipItManager::GiveUp() {
    if (!run)
        return;
    SendFlipItEvent("Lose", run->CurrentTier);
    EndRun();
}

void FlipItManager::Leave(const std::function<void(const std::vector<GiftReward>&)>& give) {
    if (!run || run->IsLost)
        return;
    const std::vector<GiftReward> collected = run->Collected();
    if (!collected.empty())
        SendFlipItEvent("Win", run->CurrentTier);
    App().obscuredStore->Together([&] {
        if (!collected.empty())
            give(collected);
        EndRun();
    });
}

void FlipItManager::EndRun() {
    run.reset();
    SaveData();
}

} // namespace orbrush
