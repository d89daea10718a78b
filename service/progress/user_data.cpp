#include "service/progress/user_data.h"

#include "service/people/card.h"
#include "service/progress/scores.h"
#include "service/wire/public_text.h"

#include <algorithm>
#include <optional>
#include <set>

namespace orbrush::service {
namespace {

/// Five times what the game has to tell. Older services kept longer ones: they may stay, and their numbers go
/// up.
void CheckLength(const std::string& record, size_t before = 0) {
    constexpr size_t LONGEST = 8 * 1024, MORE_DIGITS = 100;
    if (record.size() > (before > LONGEST ? before + MORE_DIGITS : LONGEST))
        throw HttpRefusal(413, "the record is too long");
}

std::optional<DateTime> DateIn(const Json& value) {
    DateTime date;
    std::string problem;
    if (!value.is_string() || !ParseText(date, value.get<std::string>(), problem))
        return std::nullopt;
    return date;
}

const Json& Member(const Json& record, const char* name) {
    static const Json nothing;
    const auto found = record.is_object() ? record.find(name) : record.end();
    return record.is_object() && found != record.end() ? *found : nothing;
}

int64_t NumberIn(const Json& record, const char* name) {
    const Json& value = Member(record, name);
    return value.is_number_integer() ? value.get<int64_t>() : 0;
}

void Put(Json& record, const char* name, const Json& value) {
    value.is_null() ? void(record.erase(name)) : void(record[name] = value);
}

/// Of numbers, dates and flags. What is of no such kind loses against what is.
Json Larger(const Json& one, const Json& other) {
    if (one.is_number() && other.is_number())
        return std::max(one, other);
    if (one.is_boolean() && other.is_boolean())
        return one.get<bool>() || other.get<bool>();
    const auto date = DateIn(one), otherDate = DateIn(other);
    if (date && otherDate)
        return *date > *otherDate ? one : other;
    const bool isSound = other.is_number() || other.is_boolean() || otherDate;
    return isSound ? other : one;
}

/// The smallest date stands for none.
Json Earlier(const Json& one, const Json& other) {
    const auto date = DateIn(one).value_or(DateTime()), otherDate = DateIn(other).value_or(DateTime());
    if (date == DateTime() || otherDate == DateTime())
        return otherDate == DateTime() ? one : other;
    return date < otherDate ? one : other;
}

Json LargerMembers(const Json& older, Json newer) {
    if (!older.is_object() || !newer.is_object())
        return newer.is_object() ? newer : older;
    for (const auto& [name, value] : older.items())
        newer[name] = newer.contains(name) ? Larger(value, newer[name]) : value;
    return newer;
}

Json MergeAnalytics(const Json& older, const Json& newer) {
    Json merged = LargerMembers(older, newer);
    if (merged.is_object())
        Put(merged, "InstallationDate",
            Earlier(Member(older, "InstallationDate"), Member(newer, "InstallationDate")));
    return merged;
}

Json MergeStoreData(const Json& older, const Json& newer) {
    Json merged = newer.is_object() ? newer : older;
    if (merged.is_object())
        Put(merged, "MaxLevelUnlocked",
            Larger(Member(older, "MaxLevelUnlocked"), Member(newer, "MaxLevelUnlocked")));
    return merged;
}

/// How many tiers' paid rewards the buyers of the pass have. Older games don't tell: then it is all they
/// reached.
Json PaidTiers(const Json& pass) {
    const Json& told = Member(pass, "PaidTiers");
    const bool isPaid = Member(pass, "IsPassPurchased") == true;
    return told.is_null() && isPaid ? Member(pass, "CurrentTier") : told;
}

/// Of two seasons the later one as a whole. Within one, paid stays paid.
Json MergePass(const Json& older, const Json& newer) {
    const auto season = [](const Json& pass) {
        const DateTime end = DateIn(Member(pass, "CurrentSeasonEndDate")).value_or(DateTime());
        return end.Year() * 12 + end.Month();
    };
    if (!older.is_object() || !newer.is_object() || season(older) != season(newer))
        return older.is_object() && (!newer.is_object() || season(older) > season(newer)) ? older : newer;
    Json merged = newer;
    for (const char* name : {"IsPassPurchased", "CurrentTier"})
        Put(merged, name, Larger(Member(older, name), Member(newer, name)));
    Put(merged, "PaidTiers", Larger(PaidTiers(older), PaidTiers(newer)));
    return merged;
}

/// Both are of one date. The smaller count: what was used up on one device is used up on all. {0, 0} is
/// unknown. The day is one of the week, by each device's own zone.
Json MergeContinues(const Json& older, const Json& newer) {
    const auto isKnown = [](const Json& info) {
        return NumberIn(info, "Day") != 0 || NumberIn(info, "Count") != 0;
    };
    if (!isKnown(older) || !isKnown(newer))
        return isKnown(older) ? older : newer;
    const bool isSameDay = NumberIn(older, "Day") == NumberIn(newer, "Day");
    return isSameDay && NumberIn(older, "Count") < NumberIn(newer, "Count") ? older : newer;
}

Json MergeSubscription(const Json& older, const Json& newer) {
    Json merged = newer.is_object() ? newer : older;
    if (merged.is_object())
        Put(merged, "FreeContinuesInfo",
            MergeContinues(Member(older, "FreeContinuesInfo"), Member(newer, "FreeContinuesInfo")));
    return merged;
}

/// All frames of both.
Json MergeProfile(const Json& older, const Json& newer) {
    Json merged = newer.is_object() ? newer : older;
    const Json &frames = Member(Member(older, "fD"), "uI"), &newerFrames = Member(Member(newer, "fD"), "uI");
    if (!frames.is_array())
        return merged;
    Json all = newerFrames.is_array() ? newerFrames : Json::array();
    std::set<Json> known(all.begin(), all.end());
    for (const Json& frame : frames)
        if (known.insert(frame).second)
            all.push_back(frame);
    if (!Member(merged, "fD").is_object())
        merged["fD"] = Member(older, "fD");
    merged["fD"]["uI"] = all;
    return merged;
}

constexpr std::pair<const char*, Json (*)(const Json&, const Json&)> RULES[] = {
    {"MaxLevel", [](const Json& older, const Json& newer) { return Larger(older, newer); }},
    {"LastActivity", [](const Json& older, const Json& newer) { return Larger(older, newer); }},
    {"IsLevelupTutorialComplete", [](const Json& older, const Json& newer) { return Larger(older, newer); }},
    {"IsEndlessTressurePreviousPurchase",
     [](const Json& older, const Json& newer) { return Larger(older, newer); }},
    {"VeteranGiftRecord", [](const Json& older, const Json& newer) { return LargerMembers(older, newer); }},
    {"LocalAnalyticsData", MergeAnalytics},
    {"GameStoreData", MergeStoreData},
    {"m_GoldenPassData", MergePass},
    {"SubscriptionData", MergeSubscription},
    {"ProfileServerData", MergeProfile},
};

/// One clock that runs ahead would win for ever.
void DropImpossible(Json& data, DateTime now) {
    const auto isAfter = [](const Json& value, DateTime latest) {
        const auto date = DateIn(value);
        return date ? *date > latest : !value.is_null();
    };
    if (isAfter(Member(data, "LastActivity"), now + TimeSpan::FromDays(1)))
        data.erase("LastActivity");
    if (isAfter(Member(Member(data, "m_GoldenPassData"), "CurrentSeasonEndDate"),
                now + TimeSpan::FromDays(40)))
        data.erase("m_GoldenPassData");
    const auto dropLevel = [](Json& record, const char* name) {
        const Json& level = Member(record, name);
        if (!level.is_null() && (!level.is_number_integer() || level < 0 || level > HIGHEST_LEVEL))
            record.erase(name);
    };
    dropLevel(data, "MaxLevel");
    if (Member(data, "GameStoreData").is_object())
        dropLevel(data["GameStoreData"], "MaxLevelUnlocked");
}

/// Empty while there is none.
std::string StoredText(const Call& call, const std::string& account) {
    const auto found =
        call.Run("SELECT UserData FROM records WHERE GameId = ? AND UserId = ?", {call.gameId, account});
    return found.empty() ? "" : found[0].Text(0);
}

MergedRecord Merge(const Call& call, const std::string& before, Json sent) {
    CheckLength(Write(sent));
    const auto nameIn = [&](const char* member) {
        const Json& told = Member(sent, member);
        return told.is_string() ? PublicName(told.get<std::string>()) : "";
    };
    // A device tells a name when it was chosen there, so the last one counts whatever the clocks say. One
    // that was made up gives way to any other.
    const Json stored = before.empty() ? Json::object() : Parse(before);
    std::string name = nameIn("Name");
    if (name.empty() && Member(stored, "Name").is_null())
        name = nameIn("MadeUpName");
    sent.erase("MadeUpName");
    Json merged = UserData::Merged(stored, std::move(sent), call.now);
    merged["GameId"] = call.gameId;
    merged["UserId"] = call.account;
    Put(merged, "Name", name.empty() ? Member(stored, "Name") : Json(name));
    const std::string after = Write(merged);
    CheckLength(after, before.size());
    const bool isNews =
        std::ranges::any_of(std::initializer_list<const char*>{"MaxLevel", "m_GoldenPassData", "Name"},
                            [&](const char* each) { return Member(stored, each) != Member(merged, each); });
    return {before, after, name, isNews};
}

} // namespace

Json UserData::Merged(Json one, Json other, DateTime now) {
    DropImpossible(other, now);
    const auto seen = [](const Json& data) {
        return DateIn(Member(data, "LastActivity")).value_or(DateTime());
    };
    const bool isOtherNewer = seen(other) >= seen(one) || seen(other) == DateTime();
    Json &older = isOtherNewer ? one : other, &newer = isOtherNewer ? other : one;
    if (seen(older).Date() != seen(newer).Date() && Member(newer, "SubscriptionData").is_object())
        older.erase("SubscriptionData"); // it tells of one day only
    Json merged = older;
    merged.update(newer);
    for (const auto& [name, merge] : RULES)
        Put(merged, name, merge(Member(older, name), Member(newer, name)));
    return merged;
}

Json UserData::Stored(const Call& call, const std::string& account) {
    const std::string text = StoredText(call, account);
    return text.empty() ? Json() : Parse(text);
}

std::string UserData::Name(const Call& call) {
    const auto found = call.Run("SELECT json_extract(UserData, '$.Name') FROM records WHERE GameId = ? AND "
                                "UserId = ?",
                                {call.gameId, call.account});
    return found.empty() ? "" : found[0].Text(0);
}

bool UserData::Save(const Call& call, const Json& sent) {
    const std::string stored = StoredText(call, call.account);
    if (!call.merged || call.merged->before != stored) // another device may have been faster
        throw Meanwhile{[&sent, stored](Call& call) {
            call.merged = std::make_shared<MergedRecord>(Merge(call, stored, sent));
        }};
    if (!call.merged->name.empty())
        Rename(call, call.merged->name);
    call.Run("INSERT OR REPLACE INTO records VALUES (?, ?, ?)",
             {call.gameId, call.account, call.merged->after});
    return call.merged->isNews;
}

} // namespace orbrush::service
