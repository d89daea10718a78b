#pragma once

#include "engine/net/http_transport.h"
#include "platform/back_end/service_key.h"
#include "platform/back_end/service_program.h"
#include "tests/support/temporary_folder.h"

#include <memory>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

namespace orbrush {

using ServiceJson = nlohmann::ordered_json;

/// The real service, as a program of its own, which makes trouble when it is asked to. Its data go with the
/// test.
class TestService {
public:
    enum class Kind { Obliging, AsPlayersHaveIt };
    /// With further words for the program.
    explicit TestService(std::vector<std::string> words = {},
                         std::unique_ptr<HttpTransport> network = nullptr, Kind kind = Kind::Obliging);

    std::string Address() const { return program->Address(); }
    std::string Data() const { return folder / "service"; }
    std::string Secrets() const { return folder / "secrets"; }
    /// Waits until it has let go of its data.
    void End();
    /// Ends it and starts it again on the same data.
    void Restart();

    /// As /Test/trouble has it: {"Path": "/ScoreAPI/save", "Kind": "drop"}.
    void Ask(const ServiceJson& trouble) const;
    /// In its database, by SQL.
    void Change(const std::string& sql) const;
    /// The rows of a table there.
    int Count(const std::string& table) const;
    /// The newest letter's code.
    std::string Code() const;

    TemporaryFolder folder;
    ServiceKey key;
    std::string time = "2026-05-04T10:00:00"; // which calls name as theirs
    std::string machine;                      // from which they come, as a proxy tells it
    std::string language;                     // in which the callers play: "DE"

    const std::unique_ptr<HttpTransport> network; // of who calls it

private:
    void Start();
    std::vector<std::string> words;
    std::unique_ptr<ServiceProgram> program;
};

/// What the service has done, in seconds of a core, which other programs on the machine don't change. It must
/// be this one's only child.
double WorkOfService();

/// Somebody who plays on one device, without the game: only what goes over the wire.
class ServicePlayer {
public:
    /// Begins an account, unless there is a session already.
    explicit ServicePlayer(const TestService& service, std::string session = {});

    struct Answer {
        int http = 0; // 0: none came
        std::string text;
        ServiceJson json;
        int Status() const { return json.is_object() ? json.value("Status", -1) : -1; }
    };
    Answer Call(const std::string& path, ServiceJson body = ServiceJson::object()) const;
    /// The same for who sends several at once.
    HttpRequest Request(const std::string& path, const ServiceJson& body) const;
    /// Signs in with an address, by a code. Gives the secret.
    std::string Prove(const std::string& email) const;
    /// Takes over what signIn has answered.
    void Become(const Answer& signedIn, const std::string& newSession);
    static std::string DrawSession();

    const TestService* service;
    std::string session, userId;
};

/// Looks up something that needs no player: a picture, the time.
HttpReply Get(const TestService& service, const std::string& url, const std::string& method = "GET");
/// Sends exactly this.
ServicePlayer::Answer PostRaw(const TestService& service, const std::string& path, const std::string& token,
                              const std::string& session, const std::string& body);
std::string SealToken(const TestService& service, const std::string& userId,
                      const std::string& gameId = "orbrush");

} // namespace orbrush
