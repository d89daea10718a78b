#include "engine/base/text.h"
#include "engine/net/curl_transport.h"
#include "tests/support/https_server.h"
#include "tests/support/service_fixture.h"

#include <chrono>
#include <filesystem>
#include <gtest/gtest.h>
#include <thread>

namespace orbrush {

TEST(SharedService, SpeaksWithACertificateAndSendsItsMail) {
    const HttpsServer trusted([](const HttpsServer::Request&) { return HttpsServer::Reply(); });
    const TemporaryFolder mail;
    const std::string letter = mail / "letter", port = std::to_string(20'000 + getpid() % 20'000);
    const TestService service({"--listen", "127.0.0.1:" + port, "--certificate", trusted.CertificateFile(),
                               "--private-key", trusted.KeyFile(), "--mail",
                               "cat > " + letter + ".new && mv " + letter + ".new " + letter},
                              std::make_unique<CurlTransport>(trusted.AuthorityFile()));
    EXPECT_EQ(service.Address(), "https://127.0.0.1:" + port);
    const ServicePlayer player(service);
    EXPECT_EQ(player.Call("/UserDeviceSyncAPI/", {{"AdvId", "a"}, {"OpGetGameConfig", true}})
                  .json["GameConfig"]["PromoAppDir"],
              service.Address() + "/promo/");

    player.Call("/CredentialAPI/sendOtp", {{"Username", "kim@example.org"}});
    for (int tries = 0; tries < 2000 && !std::filesystem::exists(letter); ++tries)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_TRUE(ReadFile(letter).value_or("").starts_with("To: kim@example.org\nSubject: Orbrush\n\n"));
    EXPECT_TRUE(std::filesystem::is_empty(service.Data() + "/outbox"));
}

TEST(SharedService, NeedsAllThatMakesItSafe) {
    EXPECT_THROW(TestService({"--listen", "0.0.0.0:8443"}), std::runtime_error) << "without a certificate";
    EXPECT_THROW(TestService({"--listen", "0.0.0.0"}), std::runtime_error) << "without a port";
    EXPECT_THROW(TestService({"--certificate", "a.pem"}), std::runtime_error) << "without its key";
}

TEST(ServiceTime, NeverGoesBack) {
    TestService service;
    const auto time = [&] { return Get(service, service.Address(), "HEAD").Header("Date"); };
    EXPECT_NE(time(), "");
    service.folder.Write("service/time", "4102444800"); // told on a day on which the clock was wrong
    service.Restart();
    EXPECT_TRUE(time().starts_with("Fri, 01 Jan 2100 00:0")) << time();
}

TEST(ServiceDatabase, IsBegunAnewWhenItIsDamaged) {
    TestService service;
    const ServicePlayer before(service);
    service.folder.Write("service/service.db", std::string(5000, 'x'));
    std::filesystem::remove(service.Data() + "/service.db-wal");
    service.Restart();
    EXPECT_EQ(before.Call("/AccountAPI/current").Status(), 4);
    EXPECT_EQ(ServicePlayer(service).Call("/ScoreAPI/get").http, 200);
}

} // namespace orbrush
