#include "engine/net/stand_in_transport.h"
#include "engine/store/obscured_store.h"
#include "game/core/device/identifiers.h"
#include "game/core/net/addresses.h"
#include "game/services/app_version_reader.h"
#include "game/services/location_reader.h"
#include "game/spare/core/ip_reader.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class Readers : public GameTest {
protected:
    Readers() {
        makeTransport = [this] {
            return std::make_unique<StandInTransport>([this](const HttpRequest& request) {
                asked.push_back(request.url);
                // The reply is copied at each request, so a test can change it between two of
                // them.
                return reply;
            });
        };
        Begin();
    }
    void Begin() {
        app.reset();
        app = Start();
        // The address is set again after each start and before a test creates its reader, since a
        // reader without a server asks nobody.
        Addresses::Get().dataServer = "https://data.orbrush.example";
    }
    void LeaveAndComeBack() {
        app->SetInBackground(true);
        app->SetInBackground(false);
    }
    HttpReply reply{.status = 200};
    std::vector<std::string> asked;
};

TEST_F(Readers, VersionsAreComparedPartByPart) {
    // Parts are compared as numbers, so 1.9 is below 1.10, and a missing part is below a zero, so
    // 1.2 is below 1.2.0. A version that is empty, has one part or five, or holds a letter or a
    // negative number is never less. That way an unreadable version cannot demand an update.
    const struct {
        const char *current, *target;
        bool less;
    } CASES[] = {{"1.4.2", "1.5", true},     {"1.9", "1.10", true},  {"1.2", "1.2.0", true},
                 {"1.6", "1.5", false},      {"1.5", "1.5", false},  {"", "1.5", false},
                 {"1", "1.5", false},        {"1.5b", "1.6", false}, {"1.-1", "1.5", false},
                 {"1.2.3.4.5", "2.0", false}};
    for (auto& [current, target, less] : CASES)
        EXPECT_EQ(AppVersionReader::IsLessThan(current, target), less) << current << " < " << target;
    EXPECT_TRUE(log.Saw("Invalid version :1.5b , 1.6"));
}

TEST_F(Readers, TheVersionTableTellsOfUpdates) {
    // Rows may be split by commas, tabs or spaces, with or without quotes, and game and platform
    // match in any case. Below the minimum an update is forced, below the latest it is available,
    // above the latest the version is a future one. The first matching row decides. A broken line
    // before it, another platform or a lacking column leaves all three flags false.
    const struct {
        const char* table;
        bool available, forced, future;
    } CASES[] = {
        {"GameId,Platform,Minimum,Latest\r\n\"other\",\"Android\",999.0,999.0\r\n\"Orbrush\",\"android\",\"0."
         "1\",\"999.0\"\r\n",
         true, false, false},
        {"orbrush\tAndroid\t999.0\t999.1", true, true, false},
        {"orbrush Android 0.1 0.2\norbrush Android 999.0 999.1", false, false, true},
        {"broken\norbrush Android 999.0 999.1", false, false, false},
        {"orbrush Amazon 999.0 999.1", false, false, false},
        {"orbrush Android 999.0", false, false, false},
    };
    for (auto& [table, available, forced, future] : CASES) {
        reply.body = table;
        // Without this the result stored for the previous table could answer for the next one.
        app->obscuredStore->DeleteAll();
        Begin();
        AppVersionReader::Instance();
        StepSeconds(1);
        for (int run = 0; run < 2; ++run) { // the second time from what was stored
            Ref<AppVersionReader> reader = AppVersionReader::Instance();
            EXPECT_EQ(reader->UpdateAvailable, available) << table;
            EXPECT_EQ(reader->ForceUpdateRequired, forced) << table;
            EXPECT_EQ(reader->IsFutureVersion, future) << table;
            // After the first round this brings up an app that has just the stored result to go
            // by, as no time is stepped before the flags are read.
            Restart();
        }
    }
}

TEST_F(Readers, TheVersionTableIsReadTwiceADayAtMost) {
    reply.status = 500;
    AppVersionReader::Instance();
    StepSeconds(1);
    EXPECT_EQ(asked.back(), "https://data.orbrush.example/global/appversion.csv?dtDay=20260504");
    LeaveAndComeBack(); // again, since it failed
    StepSeconds(1);
    // A failed request does not count as read, so coming back asks at once.
    EXPECT_EQ(asked.size(), 2u);
    reply = {.status = 200, .body = "orbrush Android 0.1 0.2"};
    LeaveAndComeBack();
    StepSeconds(1);
    LeaveAndComeBack();
    StepSeconds(1);
    // The third request succeeds, so the second return adds none. Thirteen hours later the table
    // is old enough to be read again.
    EXPECT_EQ(asked.size(), 3u);
    app->ShiftDeviceTime(TimeSpan::FromHours(13));
    LeaveAndComeBack();
    StepSeconds(1);
    EXPECT_EQ(asked.size(), 4u);
}

TEST_F(Readers, NobodyIsAskedWhileNoServerIsSet) {
    // The server is cleared before the reader first exists, so not even its first request goes
    // out.
    Addresses::Get().dataServer.clear();
    AppVersionReader::Instance();
    StepSeconds(1);
    EXPECT_TRUE(asked.empty());
}

TEST_F(Readers, TheCountryIsRemembered) {
    // The identifiers must be ready first, because the country is passed on to their locale.
    ZibIdentifiers::Instance()->Initialize();
    int heard = 0;
    ZibLocationReader::OnCountryUpdate.Add([&] { ++heard; });
    // An answer without a location raises no event and changes nothing that is checked here.
    ZibLocationReader::Instance()->LocationFetched(std::nullopt);
    EXPECT_EQ(heard, 0);
    ZibLocationReader::Instance()->LocationFetched(ViewerData{"DE", "Germany"});
    EXPECT_EQ(heard, 1);
    // The reader keeps the code of two letters while the locale gets the one of three, so DE
    // becomes DEU.
    EXPECT_EQ(ZibIdentifiers::Instance()->UserLocale.CountryCode, "DEU");
    Restart();
    EXPECT_EQ(ZibLocationReader::Instance()->CountryCodeISO2(), "DE");
    EXPECT_EQ(ZibLocationReader::Instance()->CountryName(), "Germany");
}

TEST_F(Readers, TheAddressTellsTheCountry) {
    reply.body = R"({"country_name":"Peru","country_code":"PE","region_name":"Cusco"})";
    ZibIpReader::Instance();
    StepSeconds(5);
    LeaveAndComeBack(); // in the middle of its wait
    // Eleven seconds pass in all. Coming back during the wait must not start a second one, so a
    // single request is expected.
    StepSeconds(6);
    EXPECT_EQ(asked, std::vector<std::string>{
                         "https://geo-ip.orbrush.example/json?fields=country_name,country_code,region_name"});
    EXPECT_EQ(ZibIpReader::Instance()->CountryCodeISO2(), "PE");
    Restart();
    EXPECT_EQ(ZibIpReader::Instance()->RegionName(), "Cusco");
    reply.body = "no JSON";
    // After 16 days the stored answer is out of date and the server is asked again. Its reply
    // cannot be read, and the old country is not kept in its place: the name is empty.
    app->ShiftDeviceTime(TimeSpan::FromDays(16));
    LeaveAndComeBack();
    StepSeconds(6);
    EXPECT_EQ(asked.size(), 2u);
    EXPECT_EQ(ZibIpReader::Instance()->CountryName(), "");
}

} // namespace
} // namespace orbrush
