#include "game/events/star_duel/duel_record.h"

#include "game/core/store/random_name.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/unlock_manager.h"
#include "game/events/star_duel/opponent_rules.h"
#include "game/players/player_data.h"
#include "game/progress/level_player_prefs.h"

#include <numeric>
#include <ranges>

namespace orbrush::StarDuel {
namespace {
constexpr int FACES = 5;
} // namespace

EnumNames NamesOf(BotType) {
    return {{"Chaser_Active", 0}, {"Chaser_Good", 1}, {"Passive", 2}, {"None", 3}};
}

/// Who faces the player must not look the same.
OpponentData OpponentData::Invent() {
    const int face = App().random.Range(0, FACES), mine = PlayerData::GetMyPlayerData().AvtaarId;
    return {.AvtaarId = face == mine ? (face + 1) % FACES : face, .Name = RandomNameUtil::GetRandomName()};
}

void OpponentData::Describe(Members& m) {
    m.Add("Type", &OpponentData::Type);
    m.Add("TotalStars", &OpponentData::TotalStars);
    m.Add("CurrentSessionStars", &OpponentData::CurrentSessionStars);
    m.Add("AvtaarId", &OpponentData::AvtaarId);
    m.Add("Name", &OpponentData::Name);
    m.Add("StarsUpdateTime", &OpponentData::StarsUpdateTime);
}

int DuelScore::Total() const {
    const auto stars = std::views::values(Stars);
    return std::accumulate(stars.begin(), stars.end(), 0);
}

void DuelScore::Describe(Members& m) {
    m.Add("Stars", &DuelScore::Stars);
}

void StarDuelData::Describe(Members& m) {
    m.Add("OpponentData", &StarDuelData::Opponent);
    m.Add("MyStars", &StarDuelData::MyStars);
    m.Add("PlayerStarsOnEventStart", &StarDuelData::PlayerStarsOnEventStart);
    m.Add("PlayerStars", &StarDuelData::PlayerStars);
    m.Add("SkipSessionCount", &StarDuelData::SkipSessionCount);
    m.Add("IsEventStartNotified", &StarDuelData::IsEventStartNotified);
    m.Add("IsEventEndNotified", &StarDuelData::IsEventEndNotified);
    m.Add("Event_Type", &StarDuelData::Event_Type);
    m.Add("EventStartTime", &StarDuelData::StartTime);
    m.Add("EventEndTime", &StarDuelData::EndTime);
    m.Add("OpponentInactiveTill", &StarDuelData::OpponentInactiveTill);
    m.Add("CurrentRoundIndex", &StarDuelData::CurrentRoundIndex);
    m.Add("TimeSpentInSec", &StarDuelData::TimeSpentInSec);
    m.Add("isGeneralNotiScheduled", &StarDuelData::isGeneralNotiScheduled);
    m.Add("isBotAhedNotiScheduled", &StarDuelData::isBotAhedNotiScheduled);
    m.Add("StartLevel", &StarDuelData::StartLevel);
    m.Add("NewLevels", &StarDuelData::NewLevels);
}

bool StarDuelData::Mend() {
    if (IsEventEndNotified || !MendClock(StartTime, EndTime))
        return false;
    Opponent.StarsUpdateTime = OpponentInactiveTill = StartTime;
    return true;
}

void StarDuelData::Initialize(EventType eventType, bool isFreeEntry, BotType opponent) {
    const bool isStarDuel = eventType == EventType::StarDuel;
    Event_Type = eventType;
    Opponent = OpponentData::Invent();
    Opponent.Type = opponent;
    PlayerStarsOnEventStart = PlayerStars =
        isStarDuel ? LevelPlayerPrefs::GetTotalStars() : LevelPlayerPrefs::GetTotalGoldPins();
    MyStars = {};
    IsEventStartNotified = IsEventEndNotified = false;
    isGeneralNotiScheduled = isBotAhedNotiScheduled = false;
    SkipSessionCount = TimeSpentInSec = 0;
    NewLevels = 0;
    StartLevel = UnlockManager::MaxLevelUnlocked();
    if (isFreeEntry)
        CurrentRoundIndex = 0;
    const DateTime now = ZibUnbiasedTime::UtcNow();
    Opponent.StarsUpdateTime = OpponentInactiveTill = StartTime = now;
    EndTime = now + OpponentRules::LengthOf(eventType);
}

// --- The opponent

void StarDuelData::UpdateOpponentStars() {
    const int gain = OpponentRules::Gain(
        Opponent.Type, Event_Type,
        {.player = MyStars.Total(), .bot = Opponent.TotalStars, .session = Opponent.CurrentSessionStars});
    Opponent.TotalStars += gain;
    Opponent.CurrentSessionStars += gain;
    Opponent.StarsUpdateTime = ZibUnbiasedTime::UtcNow();
}

/// Nobody is overtaken when it is over: then there was no more to play for.
bool StarDuelData::CatchUp() {
    const TimeSpan away = ZibUnbiasedTime::UtcNow() - Opponent.StarsUpdateTime;
    const int rests =
        int(away.TotalMinutes() / OpponentRules::Rest(Opponent.Type, Event_Type).TotalMinutes());
    if (!IsLive() || rests < 1)
        return false;
    for (int rest = 0; rest < rests; ++rest)
        Opponent.TotalStars =
            OpponentRules::TotalAfterRest(Opponent.Type, Event_Type, MyStars.Total(), Opponent.TotalStars);
    Opponent.StarsUpdateTime = ZibUnbiasedTime::UtcNow();
    return true;
}

void StarDuelData::DeactiveOpponent() {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    const bool isAsleep = OpponentInactiveTill >= now;
    if (Opponent.Type == BotType::None ||
        (isAsleep && Opponent.CurrentSessionStars < OpponentRules::MostInASession(Opponent.Type)))
        return;
    OpponentInactiveTill = now + OpponentRules::Rest(Opponent.Type, Event_Type);
}

} // namespace orbrush::StarDuel
