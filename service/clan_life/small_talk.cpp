#include "service/clan_life/small_talk.h"

#include "engine/base/text.h"
#include "service/chat/writing.h"
#include "service/clan_life/phrases.h"
#include "service/time_spans.h"

#include <algorithm>
#include <set>

namespace orbrush::service {
namespace {

std::set<std::string> SaidLately(const ClanLife& life) {
    constexpr int64_t MANY = 100;
    std::set<std::string> said;
    for (const auto& row :
         life.call.Run("SELECT coalesce(json_extract(Data, '$.Line'), '') FROM messages WHERE "
                       "GameId = ? AND ClanId = ? AND Type = 'Text' ORDER BY Date DESC LIMIT ?",
                       {life.call.gameId, life.clan.id, MANY}))
        said.insert(row.Text(0));
    return said;
}

/// Some never begin with a capital, and many write emoji.
std::string InOwnStyle(const Person& speaker, std::string text) {
    constexpr double SOME = 0.35, MANY = 0.6;
    if (speaker.fate.Of("writes small").Unit() < SOME)
        text[0] = char(std::tolower(static_cast<unsigned char>(text[0])));
    if (speaker.fate.Of("writes emoji").Unit() < MANY)
        text = Replace(Replace(std::move(text), ":)", "🙂"), ":D", "😄");
    return text;
}

/// False when all have been said.
bool SayOneOf(const ClanLife& life, const Call& then, const Person& speaker,
              const std::vector<std::string>& lines, Fate fate, Json about, const std::string& toWhom) {
    const std::set<std::string> said = SaidLately(life);
    const size_t first = lines.empty() ? 0 : size_t(fate.Of("line").Among(lines.size()));
    for (size_t i = 0; i < lines.size(); ++i) {
        const std::string& line = lines[(first + i) % lines.size()];
        if (said.contains(line))
            continue;
        const Call his = then.As(speaker.id, then.Now());
        const int level = speaker.Level(then.Now());
        std::string text = Replace(line, "{level}", std::to_string(level));
        text = Replace(text, "{won}", std::to_string(std::max(level - 1, 1)));
        text = InOwnStyle(speaker, Replace(text, "{name}", life.NameOf(toWhom)));
        about["Line"] = line;
        Say(his, Member::Find(his, speaker.id), text, std::move(about));
        return true;
    }
    return false;
}

bool Fits(const Topic& topic, int64_t time, const Person& speaker, const Phrases& phrases) {
    const int64_t there = time / HOUR + phrases.hoursAhead.value_or(speaker.hoursAhead);
    const int64_t hour = there % 24, day = (there / 24 + 4) % 7; // 0 is Sunday
    return hour >= topic.fromHour && hour < topic.toHour && (!topic.isForWeekends || day == 0 || day == 6);
}

void BeginTalk(const ClanLife& life, const Call& then, Fate fate) {
    const std::vector<Person> mates = life.Mates(then.Now(), fate);
    if (mates.empty())
        return;
    const Phrases& phrases = Phrases::In(life.clan.language);
    std::vector<const Topic*> topics;
    for (const Topic& topic : phrases.topics)
        if (!topic.openings.empty() && Fits(topic, then.Now(), mates[0], phrases))
            topics.push_back(&topic);
    const size_t first = size_t(fate.Of("topic").Among(std::max<size_t>(1, topics.size())));
    for (size_t i = 0; i < topics.size(); ++i) {
        const Topic& topic = *topics[(first + i) % topics.size()];
        std::vector<std::string> lines;
        for (const Topic::Opening& opening : topic.openings)
            lines.push_back(opening.line);
        if (SayOneOf(life, then, mates[0], lines, fate, {{"Begins", topic.name}}, {}))
            return;
    }
}

/// What a real player's line is about, in the language in which he says it. Short words may mean something
/// else elsewhere.
std::optional<Subject> Understand(const std::string& text, const std::string& language) {
    for (const std::string& spoken : {language, std::string("en")})
        if (const Topic* topic = Phrases::In(spoken).About(text))
            return Subject{spoken, topic->name};
    constexpr size_t LONG = 4;
    for (const Phrases& phrases : Phrases::All())
        if (const Topic* topic = phrases.About(text, LONG))
            return Subject{phrases.language, topic->name};
    const bool isQuestion =
        text.find('?') != text.npos || text.find("\uFF1F") != text.npos || text.find("\u061F") != text.npos;
    return isQuestion ? std::optional(Subject{language, "question"}) : std::nullopt;
}

} // namespace

void Speak(const ClanLife& life, const Call& then, const Person& speaker, const Subject& subject, Fate fate,
           const std::string& toWhom) {
    if (const Topic* topic = Phrases::In(subject.language).Find(subject.topic))
        SayOneOf(life, then, speaker, topic->AnswersTo(subject.opening), fate, Json::object(), toWhom);
}

void PlanTalk(ClanLife& life) {
    constexpr double BY_DAY = 0.7, BY_NIGHT = 0.08;
    const std::optional<int> hoursAhead = Phrases::In(life.clan.language).hoursAhead;
    for (int64_t hour = life.talkSince / HOUR; hour <= life.call.Now() / HOUR; ++hour) {
        const Fate fate = life.fate.Of("hour", hour);
        const bool isDay = !hoursAhead || (hour + *hoursAhead) % 24 >= 7;
        if (fate.Of("talk").Unit() < (isDay ? BY_DAY : BY_NIGHT))
            life.At(hour * HOUR + fate.Of("when").Among(HOUR),
                    [&life, fate](const Call& then) { BeginTalk(life, then, fate); });
    }
}

/// Their own beginnings get up to two answers; a real player gets one to half of what he says.
void AnswerText(ClanLife& life, const Message& text) {
    const Fate fate = life.fate.Of("answer", text.date);
    const bool isReal = !life.call.common.people.Find(text.player);
    const std::string begins = text.data.value("Begins", "");
    if (!isReal && begins.empty())
        return;
    const int answers = isReal ? fate.Of("answers").Among(2) : fate.Of("answers").Among(3);
    int64_t time = text.date / 1000;
    for (int i = 0; i < answers; ++i) {
        time += MINUTE + fate.Of("waits", i).Among(4 * MINUTE);
        life.At(time, [&life, fate, i, isReal, begins, text](const Call& then) {
            // Not before: it takes a while, and each look at the clan comes by all lines of some hours.
            const auto subject =
                isReal ? Understand(text.data.at("Message"), life.clan.language)
                       : std::optional(Subject{life.clan.language, begins, text.data.at("Line")});
            const std::vector<Person> mates = life.Mates(then.Now(), fate, text.player);
            if (subject && int(mates.size()) > i)
                Speak(life, then, mates[size_t(i)], *subject, fate.Of("answer", i), text.player);
        });
    }
}

/// A real player soon, and nearly always.
void Welcome(ClanLife& life, const Message& joined) {
    const Fate fate = life.fate.Of("welcome", joined.date);
    const bool isReal = !life.call.common.people.Find(joined.player);
    const int64_t earliest = isReal ? 20 : 2 * MINUTE, latest = isReal ? MINUTE : 12 * MINUTE;
    if (fate.Of("says").Unit() < (isReal ? 0.95 : 0.35))
        life.At(joined.date / 1000 + earliest + fate.Of("when").Among(size_t(latest - earliest)),
                [&life, fate, newcomer = joined.player](const Call& then) {
                    const std::vector<Person> mates = life.Mates(then.Now(), fate, newcomer);
                    if (!mates.empty())
                        Speak(life, then, mates[0], {life.clan.language, "welcome"}, fate, newcomer);
                });
}

} // namespace orbrush::service
