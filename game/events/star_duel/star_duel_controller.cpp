#include "game/events/star_duel/star_duel_controller.h"

#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/star_duel/star_duel_pop_up.h"
#include "game/level/ending/won_level.h"
#include "game/level/event_tracker.h"
#include "game/level/level_news.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/room/map_room.h"
#include "game/map/when_map_opens.h"
#include "game/reminders/local_notifications.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"

namespace orbrush {
namespace {

using StarDuel::BotType, StarDuel::EventType, StarDuel::StarDuelData;

constexpr int STAR_DUEL_UNLOCK_LEVEL = 80;
const RemoteSwitch ENABLE_STAR_DUEL_NEW("enable_star_duel_new", true);
constexpr int MOST_PAID_ROUNDS = 2;
constexpr TimeSpan SHORT_ABSENCE = TimeSpan::FromMinutes(1);
constexpr TimeSpan LATE = TimeSpan::FromHours(2); // before the end

/// A second before the next day begins.
DateTime EndOfDay() {
    return ZibUnbiasedTime::UtcNow().Date() + TimeSpan::FromDays(1) - TimeSpan::FromSeconds(1);
}

} // namespace

void StarDuelController::Init() {
    starDuelData.KeepFor(*this);
    eventCooldownTime = ZibObscuredPrefs::GetDate(COOLDOWN);
    if (starDuelData) {
        starDuelData->Opponent.CurrentSessionStars = 0;
        starDuelData.Save();
    }
    WhenMapOpens(this, [this] { MapOpened(); });
    reminder.KeepFor(*this);
    ReportFacts::All().liveEvents.push_back([this] {
        return !IsEventLive() ? "" : Event_Type() == EventType::GoldPinDuel ? "+GoldPinDuel" : "+StarDuel";
    });
    JoinLevels();
    JoinMap();
    JoinTesters();
}

void StarDuelController::JoinTesters() {
    const auto stars = [this](int) {
        return "P :[" + std::to_string(PlayerStars()) + "] / O :[" + std::to_string(OpponentStars()) + "]";
    };
    const auto isOn = [this] { return starDuelData.has_value(); };
    TesterCommands::Add({.group = "Duel",
                         .name = "+1 for me",
                         .run = [this] { AddMyStarForTesting(); },
                         .isShown = isOn,
                         .hold = {.toast = stars}});
    TesterCommands::Add({.group = "Duel",
                         .name = "+1 for the other",
                         .run = [this] { AddOpponentStarForTesting(); },
                         .isShown = isOn,
                         .hold = {.toast = stars}});
}

/// A level counts for the duel that ran when its last bubble was gone.
void StarDuelController::JoinLevels() {
    LevelNews::Kept.Add(this, [this](const LevelPlay&, WonLevel& won) {
        if (IsEventLive())
            won.brought[DUEL] = int(Event_Type());
    });
    LevelNews::Won(WinStep::MoreStars).Add(this, [this](const WonLevel& won) {
        if (won.Brought(DUEL) == int(EventType::StarDuel))
            AddMyStars(won.level, won.stars);
    });
    LevelNews::Won(WinStep::FirstTry).Add(this, [this](const WonLevel& won) {
        if (won.Brought(DUEL) == int(EventType::GoldPinDuel))
            AddMyStars(won.level, 1);
    });
    LevelNews::Won(WinStep::Newest).Add(this, [this](const WonLevel& won) {
        if (!starDuelData || won.Brought(DUEL) == 0)
            return;
        starDuelData->NewLevels = GetLevelDifference() + 1;
        starDuelData.Save();
    });
    LevelNews::WinShown.Add(this, [this](const WonLevel&) {
        if (IsEventLive())
            reminder.Renew(); // it may tell who leads
    });
    EventTracker::Follow(LevelKind::USUAL, starDuelData, [this] { return IsEventLive(); });
}

void StarDuelController::JoinMap() {
    MapRoom::Join({.button = "star_duel/StarDuelButton", .group = MapGroup::Timed, .end = [this] {
                       return starDuelData.EndTime();
                   }});
    EventsPanelManager::Join({.panel = "star_duel/DuelPanel", .isLive = [this] { return IsEventLive(); }});
    using PopUp = StarDuelProgressPopUp;
    ShowAdPopup::Ask(MapStep::StarDuelEnd, [this] {
        return CanShowEventEndPopUp() ? PopUp::Open(PopUp::View::End) : ShowAdPopup::NOTHING;
    });
    ShowAdPopup::Ask(MapStep::StarDuelStart, [this] {
        return CanShowEventStartPopUp() ? PopUp::Open(PopUp::View::Start) : ShowAdPopup::NOTHING;
    });
    ShowAdPopup::Ask(MapStep::StarDuelPaidStart, [this] {
        return CanShowPaidEventPopUp() ? PopUp::Open(PopUp::View::PaidStart) : ShowAdPopup::NOTHING;
    });
}

// --- How it stands

bool StarDuelController::IsEventLive() const {
    return starDuelData.IsLive() && starDuelData->IsEventStartNotified;
}

const StarDuel::OpponentData& StarDuelController::Opponent() const {
    static const StarDuel::OpponentData nobody;
    return starDuelData ? starDuelData->Opponent : nobody;
}

int StarDuelController::GetLevelDifference() const {
    return starDuelData ? starDuelData->NewLevels.value_or(UnlockManager::MaxLevelUnlocked() -
                                                           starDuelData->StartLevel)
                        : 0;
}

int StarDuelController::Prize() const {
    return starDuelData && starDuelData->CurrentRoundIndex == 0 ? FREE_PRIZE : PAID_PRIZE;
}

// --- When there is one

EventType StarDuelController::GetCurrentEvent() {
    switch (ZibUnbiasedTime::UtcNow().DayOfWeek()) {
    case 1:
    case 4:
        return EventType::StarDuel;
    case 2:
    case 5:
        return EventType::GoldPinDuel;
    default:
        return EventType::None;
    }
}

bool StarDuelController::IsPerfectDayToStartStarDuelEvent() {
    return GetCurrentEvent() == EventType::StarDuel;
}

bool StarDuelController::CanStartNewEvent() const {
    return ENABLE_STAR_DUEL_NEW && UnlockManager::MaxLevelUnlocked() >= STAR_DUEL_UNLOCK_LEVEL &&
           !starDuelData && eventCooldownTime < ZibUnbiasedTime::UtcNow();
}

bool StarDuelController::CanShowEventStartPopUp() const {
    return CanStartNewEvent() && GetCurrentEvent() != EventType::None;
}

bool StarDuelController::CanShowPaidEventPopUp() const {
    return starDuelData && starDuelData->IsEventEndNotified &&
           eventCooldownTime > ZibUnbiasedTime::UtcNow() && IsPerfectDayToStartStarDuelEvent();
}

bool StarDuelController::CanShowEventEndPopUp() const {
    return starDuelData && !starDuelData->IsLive() && !starDuelData->IsEventEndNotified;
}

// --- From start to end

void StarDuelController::WaitUntilTomorrow() {
    eventCooldownTime = EndOfDay();
    ZibObscuredPrefs::SetDate(COOLDOWN, eventCooldownTime);
}

void StarDuelController::StartEvent(bool isPaid, EventType offered) {
    App().obscuredStore->Together([&] {
        if (!isPaid) {
            starDuelData.emplace();
            WaitUntilTomorrow();
        }
        const EventType event = isPaid ? starDuelData->Event_Type : offered;
        const int round = isPaid ? starDuelData->CurrentRoundIndex : 0;
        starDuelData->Initialize(event, !isPaid, ChooseOpponent(event, round));
        starDuelData->IsEventStartNotified = true;
        starDuelData.Save();
    });
    Remind();
    OnEventStart();
}

/// Each round of a star duel is harder. For gold pins it depends on how the last duel went.
BotType StarDuelController::ChooseOpponent(EventType event, int round) const {
    if (event == EventType::StarDuel)
        return round == 0 ? BotType::Passive : round == 1 ? BotType::Chaser_Good : BotType::Chaser_Active;
    if (lastOpponentType == BotType::None)
        return ZibRandom::getRandomBool() ? BotType::Chaser_Active : BotType::Chaser_Good;
    if (ZibRandom::getRandomWeightageBool(playerWonLastDuel ? 75 : 10))
        return BotType::Chaser_Active;
    return playerWonLastDuel || ZibRandom::getRandomWeightageBool(40) ? BotType::Chaser_Good
                                                                      : BotType::Passive;
}

bool StarDuelController::PayAndStart() {
    return ItemManager::Instance()->Buy(PRICE, ReasonLabel::StarDuel, true, [this] { StartEvent(true); });
}

void StarDuelController::CancelEvent() {
    App().obscuredStore->Together([this] {
        starDuelData.reset();
        starDuelData.Save();
        WaitUntilTomorrow();
    });
    OnEventEnd();
}

std::optional<GiftReward> StarDuelController::FinishEvent(bool isFinishForceFully) {
    if (!starDuelData || (starDuelData->IsEventEndNotified && !isFinishForceFully))
        return std::nullopt;
    std::optional<GiftReward> prize;
    App().obscuredStore->Together([&] {
        if (!starDuelData->IsEventEndNotified && IsWon()) {
            const bool isStarDuel = Event_Type() == EventType::StarDuel;
            prize.emplace(GiftType::GEMS, Prize(),
                          isStarDuel ? ReasonLabel::StarDuel : ReasonLabel::GoldPinDuel);
            PendingGifts::Add({*prize});
        }
        ++starDuelData->CurrentRoundIndex;
        starDuelData->IsEventEndNotified = true;
        ReportEnd();
        const bool hasAnotherRound = !isFinishForceFully && Event_Type() == EventType::StarDuel &&
                                     starDuelData->CurrentRoundIndex <= MOST_PAID_ROUNDS &&
                                     CanShowPaidEventPopUp();
        if (!hasAnotherRound)
            starDuelData.reset();
        starDuelData.Save();
    });
    reminder.Cancel();
    OnEventEnd();
    return prize;
}

void StarDuelController::ReportEnd() const {
    const bool isStarDuel = Event_Type() == EventType::StarDuel;
    const char* name = isStarDuel ? "starDuelEvent" : "GoldPinDuelEvent";
    std::string result = IsWon() ? "Win" : "Lost";
    if (isStarDuel)
        result += "_" + std::to_string(starDuelData->CurrentRoundIndex);
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = name,
         .eventType = "Active",
         .result = result,
         .playTime = starDuelData->TimeSpentInSec,
         .levelsPlayed = UnlockManager::MaxLevelUnlocked() - starDuelData->StartLevel});
    ZibFirebaseAnalytics::SendEventFinishHit(name, starDuelData->PlayerStars, OpponentStars(), result);
}

// --- What the player earns

void StarDuelController::AddMyStars(int level, int stars) {
    if (!starDuelData)
        return;
    PreviousLevelStarPosted = true;
    PreviousLevelNewStar = stars;
    starDuelData->MyStars.Stars[level] = stars;
    starDuelData.Save();
}

void StarDuelController::AddMyStarForTesting() {
    if (starDuelData)
        ++starDuelData->MyStars.Stars[1];
    starDuelData.Save();
}

void StarDuelController::AddOpponentStarForTesting() {
    if (starDuelData)
        ++starDuelData->Opponent.TotalStars;
    starDuelData.Save();
}

// --- What the opponent does meanwhile

/// Another round that nobody has answered by the end of the day is off.
void StarDuelController::MapOpened() {
    eventCooldownTime = StoredWait(COOLDOWN, TimeSpan::FromDays(1));
    if (!starDuelData)
        return;
    if (starDuelData->IsEventEndNotified && !CanShowPaidEventPopUp()) {
        starDuelData.reset();
    } else if (IsEventLive()) {
        UpdateStarsOfOpponent();
        Remind();
    } else if (CanShowEventEndPopUp()) {
        NoteResult();
    }
    starDuelData.Save();
}

void StarDuelController::NoteResult() {
    lastOpponentType = Opponent().Type;
    playerWonLastDuel = PlayerStars() > 0 && OpponentStars() < PlayerStars();
}

void StarDuelController::UpdateStarsOfOpponent() {
    if (starDuelData->CatchUp() || starDuelData->OpponentInactiveTill > ZibUnbiasedTime::UtcNow())
        return;
    if (IsBotAhead() && !isOpponentActiveSet)
        DecideWhetherOpponentPlays();
    if (Event_Type() == EventType::StarDuel && starDuelData->CurrentRoundIndex == MOST_PAID_ROUNDS)
        skipSession = false;
    if (skipSession)
        return;
    starDuelData->UpdateOpponentStars();
    starDuelData->SkipSessionCount = 0;
}

/// Who leads gives the player a chance: now and then the first time, always the second.
void StarDuelController::DecideWhetherOpponentPlays() {
    const int count = starDuelData->SkipSessionCount++;
    if (count <= 1)
        skipSession = count == 1 || ZibRandom::getRandomBool();
    isOpponentActiveSet = true;
}

void StarDuelController::Save() {
    appCloseTime = ZibUnbiasedTime::UtcNow();
    if (!IsEventLive())
        return;
    starDuelData->DeactiveOpponent();
    starDuelData.Save();
}

/// Who comes back at once finds the opponent still playing.
void StarDuelController::RefreshPause() {
    isOpponentActiveSet = false;
    if (IsEventLive() && ZibUnbiasedTime::UtcNow() - appCloseTime < SHORT_ABSENCE)
        starDuelData->OpponentInactiveTill = ZibUnbiasedTime::UtcNow();
}

// --- Its reminders: one early and one late

void StarDuelController::Remind() {
    bool& isScheduled = GetRemainingTime() > LATE ? starDuelData->isGeneralNotiScheduled
                                                  : starDuelData->isBotAhedNotiScheduled;
    if (std::exchange(isScheduled, true))
        return reminder.Renew();
    reminder.Schedule();
    starDuelData.Save();
}

int StarDuelController::ScheduleReminder() const {
    constexpr int SOON = 2700, LATER = 7200; // seconds
    const bool isLate = GetRemainingTime() <= LATE;
    const int seconds = isLate ? SOON : LATER;
    if (!IsEventLive() || GetRemainingTime().TotalSeconds() <= seconds)
        return LocalNotifications::NONE;
    const DuelKind kind = Event_Type() == EventType::GoldPinDuel ? DuelKind::GoldPinDuel : DuelKind::StarDuel;
    return isLate && IsBotAhead() ? LocalNotifications::Instance()->ScheduleStarDuelBotInLead(seconds, kind)
                                  : LocalNotifications::Instance()->ScheduleStarDuelGeneral(seconds, kind);
}

} // namespace orbrush
