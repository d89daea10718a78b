/*
 * Records and single values go through the JSON converter and the two preference stores, and come
 * back as written or as the default. Each record lists its members in Describe, which both reading
 * and writing follow. Restarting the app between write and read shows what really reached the
 * store, and the log tells a quiet default from a reported one.
 */
#include "engine/json/unknown_members.h"
#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

struct Inner {
    int Depth = 3;
    static void Describe(Members& m) { m.Add("Depth", &Inner::Depth); }
};

// The defaults 1, 2 and 3 tell a fresh record from one that was read. Setting broken makes GetSum
// throw, so a write can be made to fail halfway.
struct Progress {
    int A = 1;
    int B = 2;
    std::optional<std::string> Owner;
    Inner Part;
    bool broken = false;
    int GetSum() const {
        if (broken)
            throw std::runtime_error("no sum today");
        return A + B;
    }
    static void Describe(Members& m) {
        m.Add("A", &Progress::A);
        m.Add("B", &Progress::B);
        m.Add("Owner", &Progress::Owner);
        m.Add("Part", &Progress::Part);
        m.Computed("Sum", &Progress::GetSum);
    }
};

using Json = ZibJsonConvert;
class JsonConvert : public GameTest {};

TEST_F(JsonConvert, ARecordSurvivesAKillAndAFailedWrite) {
    Progress progress;
    progress.A = 7;
    Json::SerializeObscuredPrefs("Test.Progress", progress);
    // The app is killed and a new one started, so the 7 has to come from what was stored and not
    // from memory.
    app->obscuredStore->Kill();
    app.reset();
    app = Start();
    EXPECT_EQ(Json::DeserializeObscuredPrefs<Progress>("Test.Progress").A, 7);

    progress.A = 8;
    progress.broken = true;
    // The computed Sum throws while A is 8. The failure is logged, the stored record stays whole
    // with its 7, and Serialize answers with its second argument.
    Json::SerializeObscuredPrefs("Test.Progress", progress);
    EXPECT_TRUE(log.Saw("no sum today"));
    EXPECT_EQ(Json::DeserializeObscuredPrefs<Progress>("Test.Progress").A, 7);
    EXPECT_EQ(Json::Serialize(progress, "none"), "none");
}

TEST_F(JsonConvert, AnswersWhatCannotBeReadWithTheDefault) {
    Progress fallback;
    fallback.A = 99;
    // A key that was never written is no error: the fallback comes without a log line. The three
    // unreadable texts below log one line each.
    EXPECT_EQ(Json::DeserializePlayerPrefs("Test.Never", fallback).A, 99);
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(Json::Deserialize("{\"A\":", fallback).A, 99);
    EXPECT_EQ(Json::Deserialize("abc", 5), 5);
    EXPECT_EQ(Json::Deserialize("", 5), 5);
    EXPECT_EQ(log.lines.size(), 3u);

    // "Nothing" is a new record, or none for those who ask.
    for (const char* nothing : {"null", "", "  "}) {
        // A is 1 here, not 99: "null" or blank text gives a new record with its own defaults, not
        // the fallback. An optional comes back empty, and the log stays at three lines.
        EXPECT_EQ(Json::Deserialize(nothing, fallback).A, 1) << nothing;
        EXPECT_FALSE(Json::Deserialize(nothing, std::optional(fallback))) << nothing;
    }
    EXPECT_EQ(log.lines.size(), 3u);
}

TEST_F(JsonConvert, PassesOverWrongShapesWhenToldTo) {
    const char* text = R"({"Part": [1], "B": 5})";
    // An array where Part expects an object spoils the strict read, so B keeps its default 2. The
    // tolerant read skips just Part and still takes B.
    EXPECT_EQ(Json::Deserialize<Progress>(text).B, 2);
    const auto tolerant = Json::DeserializeIgnoreMissing<Progress>(text);
    EXPECT_EQ(tolerant.B, 5);
    EXPECT_EQ(tolerant.Part.Depth, 3);

    Progress progress;
    progress.A = 4;
    // Populating changes just the members named in the text: A stays 4, B becomes 5, so Sum is 9.
    // The empty Owner is left out of the output.
    EXPECT_TRUE(Json::PopulateObject(R"({"B": 5})", progress));
    EXPECT_EQ(Json::SerializeObjectIgnoreNull(progress), R"({"A":4,"B":5,"Part":{"Depth":3},"Sum":9})");
    EXPECT_FALSE(Json::PopulateObject("[]", progress));
}

class Preferences : public GameTest {};

TEST_F(Preferences, KeepDatesAsCountsAndFlagsAsTexts) {
    const DateTime date = DateTime::Of(2024, 1, 1, 0, 0, 0, DateKind::Utc);
    const DateTime other = DateTime::Of(2030, 1, 1);
    ZibPlayerPrefs::SetDate("date", date);
    ZibObscuredPrefs::SetDate("date", date);
    // A date is stored as its count of 100-nanosecond ticks since the year 1. The kind is not part
    // of that count, so a Utc date reads back as Unspecified.
    EXPECT_EQ(app->plainStore->GetText("date"), "638396640000000000");
    EXPECT_EQ(ZibPlayerPrefs::GetDate("date", other), date);
    EXPECT_EQ(ZibPlayerPrefs::GetDate("date").kind, DateKind::Unspecified);
    EXPECT_EQ(ZibObscuredPrefs::GetDate("date", other), date);
    EXPECT_EQ(ZibObscuredPrefs::GetDate("never").ticks, 0);

    // No text here is a valid count. The fourth overflows 64 bits, and the last is one tick past
    // the end of the year 9999.
    for (const char* wrong : {"", "12x", "-5", "99999999999999999999", "3155378976000000000"}) {
        app->plainStore->SetText("date", wrong);
        EXPECT_EQ(ZibPlayerPrefs::GetDate("date", other), other) << wrong;
    }
    EXPECT_TRUE(log.lines.empty());
    // The plain store passed over bad counts silently, but the obscured one logs the key, so the
    // empty log is checked first.
    app->obscuredStore->SetLong("date", -1);
    EXPECT_EQ(ZibObscuredPrefs::GetDate("date", other), other);
    EXPECT_TRUE(log.Saw("Invalid datetime key: [date]: "));

    ZibPlayerPrefs::SetBool("flag", false);
    EXPECT_EQ(app->plainStore->GetText("flag"), "False");
    EXPECT_FALSE(ZibPlayerPrefs::GetBool("flag", true));
    app->plainStore->SetText("flag", " TRUE ");
    EXPECT_TRUE(ZibPlayerPrefs::GetBool("flag", false));
    // Both defaults are tried, so that neither an unreadable flag nor an absent one can pass by
    // having a fixed answer.
    for (bool usual : {false, true}) {
        app->plainStore->SetText("flag", "yes");
        EXPECT_EQ(ZibPlayerPrefs::GetBool("flag", usual), usual);
        EXPECT_EQ(ZibPlayerPrefs::GetBool("never", usual), usual);
    }
}

TEST_F(Preferences, MisspeltSettingsAreNamed) {
    struct Row {
        int count = 0;
        static void Describe(Members& m) { m.Add("count", &Row::count); }
    };
    struct Settings {
        std::vector<Row> rows;
        std::map<std::string, Row> byName;
        static void Describe(Members& m) {
            m.Add("rows", &Settings::rows);
            m.Add("byName", &Settings::byName);
        }
    };
    // Json alone would mean the alias above. In byName the key "any" is data and is not reported,
    // while the members of its row are checked, upper and lower case included.
    const ::orbrush::Json json = ::orbrush::Json::Parse(
        R"({"rows": [{"count": 1}, {"cuont": 2}], "byName": {"any": {"Count": 3}}, "row": 1})");
    EXPECT_EQ(UnknownMembers(json, TypeOf<Settings>()), (std::vector<std::string>{"cuont", "Count", "row"}));
}

} // namespace
} // namespace orbrush
