#include "service/chat/writing.h"
#include "service/clan_life/clan_life.h"
#include "service/clan_life/small_talk.h"
#include "service/time_spans.h"

namespace orbrush::service {
namespace {

/// Whoever of them hasn't yet.
void SomebodyHelps(const ClanLife& life, const Call& then, const Message& request, Fate fate) {
    std::vector<Person> mates = life.Mates(then.Now(), fate);
    if (mates.empty())
        mates = life.AllMates(fate); // somebody can't sleep
    for (const Person& mate : mates)
        try {
            const Call his = then.As(mate.id, then.Now());
            Help(his, Member::Find(his, mate.id), request.Id());
            return;
        } catch (const Refusal&) {
        }
}

} // namespace

void PlanRequests(ClanLife& life) {
    for (int64_t day = life.talkSince / DAY; day <= life.call.Now() / DAY; ++day)
        for (int i = 0; i < 1 + life.fate.Of("requests", day).Among(2); ++i) {
            const Fate fate = life.fate.Of("request", 2 * day + i);
            life.At(day * DAY + fate.Of("when").Among(DAY), [&life, fate](const Call& then) {
                const std::vector<Person> mates = life.Mates(then.Now(), fate);
                if (mates.empty())
                    return;
                const Call his = then.As(mates[0].id, then.Now());
                AskForHelp(his, Member::Find(his, mates[0].id));
            });
        }
}

/// Who was helped by a real player.
void PlanThanks(ClanLife& life) {
    constexpr double OFTEN = 0.7;
    constexpr int64_t LONGEST = 5 * MINUTE;
    for (const auto& row :
         life.call.Run("SELECT Request, Donor, Date, (SELECT PlayerId FROM messages WHERE GameId = ?1 "
                       "AND ClanId = ?2 AND messages.Date = Request) FROM donations WHERE GameId = ?1 "
                       "AND ClanId = ?2 AND Date > ?3",
                       {life.call.gameId, life.clan.id, life.since - LONGEST})) {
        const auto asker = life.call.common.people.Find(row.Text(3));
        const Fate fate = life.fate.Of("thanks", row.Number(0)).Of(row.Text(1));
        if (asker && !life.call.common.people.Find(row.Text(1)) && fate.Of("says").Unit() < OFTEN)
            life.At(row.Number(2) + MINUTE + fate.Of("when").Among(LONGEST - MINUTE),
                    [&life, asker, helper = row.Text(1), fate](const Call& then) {
                        Speak(life, then, *asker, {life.clan.language, "grateful"}, fate, helper);
                    });
    }
}

/// A real player gets all that he wants. Of what they ask themselves, the last place is left to real players.
void AnswerRequest(ClanLife& life, const Message& request) {
    const bool isReal = !life.call.common.people.Find(request.player);
    const Fate fate = life.fate.Of("help", request.date);
    constexpr std::pair<double, double> MINUTES[] = {{2, 20}, {22, 60}, {62, 118}};
    for (int i = 0; i < (isReal ? 3 : 2); ++i) {
        const auto& [earliest, latest] = MINUTES[i];
        const Fate own = fate.Of("when", i);
        life.At(request.date / 1000 + int64_t(MINUTE * own.Between(earliest, latest)),
                [&life, request, own](const Call& then) { SomebodyHelps(life, then, request, own); });
    }
}

} // namespace orbrush::service
