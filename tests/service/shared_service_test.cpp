#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/net/curl_transport.h"
#include "tests/support/clan_mate.h"
#include "tests/support/happens.h"
#include "tests/support/https_server.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <set>

namespace orbrush {
namespace {

/// Of this test program's own, and below those that the system lends to callers for a minute each.
std::string Port() {
    return std::to_string(20'000 + getpid() % 12'000);
}

/// For a service behind a proxy on the same machine.
std::vector<std::string> Shared(std::vector<std::string> words = {}) {
    words.insert(words.begin(), {"--listen", "127.0.0.1:" + Port()});
    return words;
}

/// As a bad disk does it to a service that was killed and has left its log, with everybody's new name.
void Damage(TestService& service) {
    service.Restart();
    service.Change("UPDATE accounts SET Name = 'later'");
    const std::string log = ReadFile(service.Data() + "/service.db-wal").value_or("");
    EXPECT_NE(log, "");
    service.End();
    service.folder.Write("service/service.db", std::string(5000, 'x'));
    service.folder.Write("service/service.db-wal", log);
}

/// Also unfinished ones.
std::vector<std::filesystem::path> CopiesOf(const TestService& service) {
    std::vector<std::filesystem::path> found;
    for (const auto& file : std::filesystem::directory_iterator(service.Data()))
        if (file.path().filename().string().starts_with("service-"))
            found.push_back(file.path());
    return found;
}

} // namespace

TEST(SharedService, SpeaksWithACertificateAndSendsItsMail) {
    const HttpsServer trusted([](const HttpsServer::Request&) { return HttpsServer::Reply(); });
    const TemporaryFolder mail;
    const std::string letter = mail / "letter";
    const TestService service({"--listen", "127.0.0.1:" + Port(), "--certificate", trusted.CertificateFile(),
                               "--private-key", trusted.KeyFile(), "--mail",
                               "cat > '" + letter + ".new' && mv '" + letter + ".new' '" + letter + "'"},
                              std::make_unique<CurlTransport>(trusted.AuthorityFile()));
    EXPECT_EQ(service.Address(), "https://127.0.0.1:" + Port());
    const ServicePlayer player(service);
    EXPECT_EQ(player.Call("/UserDeviceSyncAPI/", {{"AdvId", "a"}, {"OpGetGameConfig", true}})
                  .json["GameConfig"]["PromoAppDir"],
              service.Address() + "/promo/");

    player.Call("/CredentialAPI/sendOtp", {{"Username", "kim@example.org"}});
    EXPECT_TRUE(Happens([&] { return std::filesystem::exists(letter); }));
    EXPECT_TRUE(ReadFile(letter).value_or("").starts_with("To: kim@example.org\nSubject: Orbrush\n\n"));
    EXPECT_TRUE(std::filesystem::is_empty(service.Data() + "/outbox"));
}

TEST(SharedService, NeedsAllThatMakesItSafe) {
    EXPECT_THROW(TestService({"--listen", "0.0.0.0:8443"}), std::runtime_error) << "without a certificate";
    EXPECT_THROW(TestService({"--listen", "0.0.0.0"}), std::runtime_error) << "without a port";
    EXPECT_THROW(TestService({"--certificate", "a.pem"}), std::runtime_error) << "without its key";
}

TEST(SharedService, EndsWhenAnotherHasItsFolder) {
    const TestService first;
    std::vector<std::string> words = Shared({"--data", first.Data(), "--secrets", first.Secrets()});
    ServiceProgram second(words);
    EXPECT_TRUE(Happens([&] { return second.HasEnded(); }, [&] { second.Look(); }));
}

TEST(ServiceTime, NeverGoesBack) {
    TestService service;
    const auto time = [&] { return Get(service, service.Address(), "HEAD").Header("Date"); };
    EXPECT_NE(time(), "");
    service.folder.Write("service/time", "4102444800"); // told on a day on which the clock was wrong
    service.Restart();
    EXPECT_TRUE(time().starts_with("Fri, 01 Jan 2100 00:0")) << time();
}

TEST(SharedService, KnowsMachinesByItsProxy) {
    TestService service(Shared({"--behind-proxy"}));
    const auto begins = [&](const std::string& machine) {
        service.machine = machine;
        return PostRaw(service, "/AccountAPI/anonymous", SealToken(service, ""), "",
                       ServiceJson{{"Session", ServicePlayer::DrawSession()}}.dump())
            .http;
    };
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(begins("192.0.2." + std::to_string(i) + ", 198.51.100.7"), 200);
    EXPECT_EQ(begins("192.0.2.99, 198.51.100.7"), 429) << "only the last word is the proxy's own";
    EXPECT_EQ(begins("198.51.100.8"), 200);
    EXPECT_EQ(begins("::ffff:198.51.100.7"), 429) << "the same in the new form";
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(begins("2001:db8:0:1::" + std::to_string(i)), 200);
    EXPECT_EQ(begins("2001:db8:0:1:2:3:4:5"), 429) << "a household has them all";
    int begun = 20;
    while (begun < 200 && begins("2001:db8:0:" + std::to_string(begun) + "::1") == 200)
        ++begun;
    EXPECT_EQ(begun, 80) << "and some have hundreds of households";
    EXPECT_EQ(begins(""), 400) << "a proxy that tells nothing";
}

TEST(SharedService, LetsNobodyKeepOthersFromTheirCodes) {
    TestService service(Shared({"--behind-proxy"}));
    service.machine = "198.51.100.7";
    const ServicePlayer thief(service), owner(service);
    const ServiceJson address = {{"Username", "ada@example.org"}};
    const ServiceJson guess = {{"Username", "ada@example.org"}, {"Otp", "12345"}};
    for (int minute = 10; minute < 20; ++minute) {
        service.time = "2026-05-04T10:" + std::to_string(minute) + ":00";
        thief.Call("/CredentialAPI/sendOtp", address);
        for (int i = 0; i < 3; ++i)
            thief.Call("/CredentialAPI/validateOtp", guess);
    }
    EXPECT_NE(owner.Prove("ada@example.org"), "") << "at the same place, such as a school";
    for (int place = 0; place < 5; ++place) {
        service.machine = "203.0.113." + std::to_string(place);
        EXPECT_EQ(thief.Call("/CredentialAPI/sendOtp", address).Status(), 6) << "wherever he goes";
    }
}

TEST(SharedService, LetsNobodyInOnePlaceKeepAnOwnerOut) {
    TestService service(Shared({"--behind-proxy"}));
    service.machine = "198.51.100.7";
    const ServiceJson address = {{"Username", "ada@example.org"}};
    int letters = 0;
    for (int thief = 0; thief < 15; ++thief)
        letters += ServicePlayer(service).Call("/CredentialAPI/sendOtp", address).Status() == 0;
    EXPECT_EQ(letters, 10) << "a day";
    service.machine = "203.0.113.1";
    EXPECT_NE(ServicePlayer(service).Prove("ada@example.org"), "") << "with a new device";
    for (int thief = 0; thief < 15; ++thief)
        ServicePlayer(service).Call("/CredentialAPI/sendOtp", address);
    service.machine = "192.0.2.1";
    EXPECT_NE(ServicePlayer(service).Prove("ada@example.org"), "") << "where neither of them is";
}

TEST(SharedService, LetsNobodyInOnePlacePushOutWhoWaitsForAClan) {
    TestService service(Shared({"--behind-proxy"}));
    service.machine = "198.51.100.7";
    const ClanMate leader(service, "Lea"), applicant(service, "Ann");
    const std::string clan = leader.Create("Closed", "Closed");
    EXPECT_EQ(applicant.Join(clan).Status(), 0);
    service.machine = "203.0.113.1";
    int waiting = 0;
    for (int i = 0; i < 20; ++i)
        waiting += ClanMate(service, "Eve").Join(clan).Status() == 0;
    EXPECT_EQ(waiting, 10) << "a day";
    EXPECT_EQ(applicant.Me()["ClanPlayer"]["ClanData"]["Role"], "Pending");
}

TEST(SharedService, LetsNobodyInOnePlaceFillAClan) {
    TestService service(Shared({"--behind-proxy"}));
    service.machine = "198.51.100.7";
    const std::string clan = ClanMate(service, "Lea").Create("Open");
    service.machine = "203.0.113.1";
    int members = 0;
    for (int i = 0; i < 20; ++i)
        members += ClanMate(service, "Eve").Join(clan).Status() == 0;
    EXPECT_EQ(members, 10) << "a day";
    service.machine = "192.0.2.1";
    EXPECT_EQ(ClanMate(service, "Ann").Join(clan).Status(), 0);
}

TEST(SharedService, WritesToTenAddressesADayForAnybody) {
    TestService service(Shared({"--behind-proxy"}));
    service.machine = "198.51.100.7";
    const ServicePlayer player(service);
    std::set<std::string> written;
    for (const char* minute : {"00", "01", "02"}) { // also who was refused, and comes again
        service.time = std::string("2026-05-04T10:") + minute + ":00";
        for (int i = 0; i < 15; ++i)
            if (const std::string address = "kim" + std::to_string(i) + "@example.org";
                player.Call("/CredentialAPI/sendOtp", {{"Username", address}}).Status() == 0)
                written.insert(address);
    }
    EXPECT_EQ(written.size(), 10u);

    int letters = 10;
    for (int account = 1; account < 12; ++account) { // which are free
        const ServicePlayer other(service);
        for (int i = 0; i < 10; ++i)
            letters += other
                           .Call("/CredentialAPI/sendOtp",
                                 {{"Username", "lou" + std::to_string(10 * account + i) + "@example.org"}})
                           .Status() == 0;
    }
    EXPECT_EQ(letters, 100) << "from one machine";
}

TEST(SharedService, LetsNobodyGuessCodesFromManyPlaces) {
    TestService service(Shared({"--behind-proxy"}));
    service.machine = "198.51.100.7";
    const ServicePlayer owner(service);
    const ServiceJson address = {{"Username", "ada@example.org"}};
    owner.Call("/AccountAPI/link", {{"Credential",
                                     {{"Provider", "password"},
                                      {"Email", "ada@example.org"},
                                      {"Password", owner.Prove("ada@example.org")}}}});
    int letters = 1;
    for (int place = 0; place < 30; ++place) {
        service.machine = "2001:db8:0:" + std::to_string(place) + "::1";
        const std::string box = place % 2 ? "a.da" : "ada+" + std::to_string(place); // all hers
        letters += ServicePlayer(service)
                       .Call("/CredentialAPI/sendOtp", {{"Username", box + "@example.org"}})
                       .Status() == 0;
    }
    EXPECT_EQ(letters, 20) << "a day";
    owner.Call("/UserDeviceSyncAPI/", {{"AdvId", "Device:test"}, {"ToSaveDevice", {{"Platform", "Linux"}}}});
    EXPECT_NE(ServicePlayer(service).Prove("ada@example.org"), "") << "on a device of the owner's";
}

TEST(SharedService, EndsWithADamagedFileAndGoesOnWithLastNightsCopy) {
    TestService service(Shared());
    const ServicePlayer player(service);
    ASSERT_EQ(CopiesOf(service).size(), 1u);
    const std::filesystem::path copy = CopiesOf(service)[0];
    std::filesystem::last_write_time(copy, std::filesystem::last_write_time(copy) - std::chrono::days(7));
    service.Restart(); // a week later
    ASSERT_EQ(CopiesOf(service).size(), 1u);

    Damage(service);
    EXPECT_THROW(service.Restart(), std::runtime_error);
    EXPECT_EQ(ReadFile(service.Data() + "/service.db"), std::string(5000, 'x')) << "it is left as it is";
    std::filesystem::copy(copy, service.Data() + "/service.db",
                          std::filesystem::copy_options::overwrite_existing);
    service.Restart();
    const auto current = player.Call("/AccountAPI/current");
    EXPECT_EQ(current.Status(), 0);
    EXPECT_EQ(current.json["Account"]["Name"], "Guest") << "the log isn't the copy's";
    service.End();
    EXPECT_EQ(ReadFile(service.Data() + "/service.db-wal").value_or(""), "") << "the file holds everything";

    std::filesystem::resize_file(service.Data() + "/service.db", 0);
    EXPECT_THROW(service.Restart(), std::runtime_error) << "or all would begin anew, and the copies go";
    std::filesystem::remove(service.Data() + "/service.db");
    EXPECT_THROW(service.Restart(), std::runtime_error);
}

TEST(SharedService, MakesNoCopyThatWouldFillTheDisk) {
    TestService service(Shared());
    const ServicePlayer player(service);
    service.End();
    const std::filesystem::path copy = CopiesOf(service).at(0);
    std::filesystem::rename(copy, service.Data() + "/service.db.draft"); // as a power cut leaves it
    std::filesystem::resize_file(service.Data() + "/service.db",         // which takes no room
                                 std::filesystem::space(service.Data()).available);
    service.Restart();
    EXPECT_TRUE(CopiesOf(service).empty());
    EXPECT_FALSE(std::filesystem::exists(service.Data() + "/service.db.draft"));
    EXPECT_EQ(player.Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 5}}}}).http, 200);
}

TEST(SharedService, EndsWhenItMeetsADamagedPage) {
    TestService service(Shared());
    const ServicePlayer player(service);
    service.Change("UPDATE accounts SET Seen = 0; PRAGMA wal_checkpoint(TRUNCATE)"); // it has to read anew
    std::fstream file(service.Data() + "/service.db", std::ios::in | std::ios::out | std::ios::binary);
    const std::string noise(4096, 'x');
    for (file.seekp(4096); size_t(file.tellp()) < std::filesystem::file_size(service.Data() + "/service.db");)
        file << noise;
    file.close();
    for (int i = 0; i < 3 && player.Call("/ScoreAPI/save", {{"UserData", {{"MaxLevel", 5}}}}).http != 0; ++i)
        ;
    EXPECT_EQ(player.Call("/AccountAPI/current").http, 0);
}

TEST(SharedService, HasTheMakersTables) {
    const TestService service;
    const std::string address = service.Address() + "/global/appversion.csv";
    EXPECT_EQ(Get(service, address).status, 404);
    std::filesystem::create_directory(service.Data() + "/global");
    service.folder.Write("service/global/appversion.csv", "orbrush,Android,1.0,1.1");
    EXPECT_EQ(Get(service, address + "?dtDay=20260504").body, "orbrush,Android,1.0,1.1");
    EXPECT_EQ(Get(service, service.Address() + "/global/appversionXcsv").status, 404);
    EXPECT_EQ(Get(service, service.Address() + "/global/../service.db").status, 404);
}

TEST(ServiceDatabase, IsBegunAnewWhenItIsDamaged) {
    TestService service;
    const ServicePlayer before(service);
    Damage(service);
    service.Restart();
    EXPECT_EQ(before.Call("/AccountAPI/current").Status(), 4);
    EXPECT_EQ(ServicePlayer(service).Call("/ScoreAPI/get").http, 200);
}

TEST(ServiceDatabase, GoesOnFromWhatAnOlderServiceHasWritten) {
    TestService service;
    const ServicePlayer ada(service), bob(service);
    service.Change("DROP TABLE claims; DROP INDEX board_players_by_account;"
                   "DROP TABLE clans; DROP TABLE members; DROP TABLE messages; DROP TABLE donations;"
                   "DROP TABLE entries; DROP TABLE standings; DROP TABLE news;"
                   "DROP TABLE boards; DROP TABLE links; CREATE TABLE links (GameId TEXT, UserId TEXT, "
                   "FriendId TEXT, UserName TEXT, UserDp TEXT, FriendName TEXT, FriendDp TEXT, "
                   "IsReferral INTEGER, PaidTo TEXT, PRIMARY KEY (GameId, UserId, FriendId));"
                   "CREATE TABLE rests (Email TEXT);"
                   "UPDATE accounts SET Name = 'ada.l';"
                   "INSERT INTO links VALUES ('orbrush', '" +
                   bob.userId + "', '" + ada.userId + "', 'Bob', '4', 'Ada', '5', 1, '" +
                   ToHex(Sha256(ada.session)) + "'); PRAGMA user_version = 0");
    service.Restart();
    const ServiceJson link = ada.Call("/LinkFriendsAPI/get").json["linkFriends"][0];
    EXPECT_EQ(link["UserId"], bob.userId);
    EXPECT_EQ(link["FriendRewards"][0]["Coins"], 10) << "which this device has been given";
    EXPECT_EQ(link["UserName"], "Guest") << "it was a part of his address";

    service.Change("PRAGMA user_version = 1000");
    EXPECT_THROW(service.Restart(), std::runtime_error) << "it would spoil what a newer one has written";
}

} // namespace orbrush
