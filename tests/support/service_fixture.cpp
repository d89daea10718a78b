#include "tests/support/service_fixture.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/file_lock.h"
#include "engine/base/text.h"
#include "engine/net/curl_transport.h"
#include "platform/accounts/code_answer.h"
#include "tests/support/happens.h"

#include <ctime>
#include <filesystem>
#include <sqlite3.h>
#include <unistd.h>

namespace orbrush {
namespace {

void WaitFor(const char* what, const std::function<bool()>& condition) {
    if (!Happens(condition))
        throw std::runtime_error(std::string("waited in vain for ") + what);
}

HttpReply Send(const TestService& service, const HttpRequest& request) {
    service.network->Start(1, request);
    std::vector<std::pair<int, HttpReply>> replies;
    WaitFor("a reply", [&] { return !(replies = service.network->Collect()).empty(); });
    return replies[0].second;
}

HttpRequest Post(const TestService& service, const std::string& path, const std::string& token,
                 const std::string& session, const std::string& body) {
    HttpRequest request{.url = service.Address() + path,
                        .method = "POST",
                        .headers = {{"Content-Type", "application/json; charset=utf-8"},
                                    {"bubbleid", "1"},
                                    {"bubble", token}},
                        .body = body};
    if (!session.empty())
        request.headers.emplace_back("Authorization", "Bearer " + session);
    if (!service.machine.empty())
        request.headers.emplace_back("X-Forwarded-For", service.machine);
    if (!service.language.empty())
        request.headers.emplace_back("Accept-Language", service.language);
    return request;
}

} // namespace

HttpReply Get(const TestService& service, const std::string& url, const std::string& method) {
    return Send(service, {.url = url, .method = method});
}

TestService::TestService(std::vector<std::string> words, std::unique_ptr<HttpTransport> network, Kind kind)
    : key(ServiceKey::ReadOrMake(Secrets())),
      network(network ? std::move(network) : std::make_unique<CurlTransport>()), words(std::move(words)) {
    if (kind == Kind::Obliging)
        this->words.insert(this->words.begin(), "--test");
    Start();
}

void TestService::Start() {
    std::vector<std::string> all{"--data", Data(), "--secrets", Secrets()};
    all.insert(all.end(), words.begin(), words.end());
    program = std::make_unique<ServiceProgram>(all);
    WaitFor("the service", [&] {
        program->Look();
        if (program->HasEnded())
            throw std::runtime_error("the service doesn't run");
        return !program->Address().empty();
    });
}

void TestService::End() {
    program = nullptr;
    const FileLock ended(Data() + "/lock", FileLock::WAITS);
}

void TestService::Restart() {
    program = nullptr;
    Start();
}

void TestService::Ask(const ServiceJson& trouble) const {
    const auto answer = PostRaw(*this, "/Test/trouble", SealToken(*this, ""), "", trouble.dump());
    if (answer.http != 200)
        throw std::runtime_error("no trouble to be had: " + answer.text);
}

void TestService::Change(const std::string& sql) const {
    sqlite3* database = nullptr;
    char* problem = nullptr;
    const bool isDone = sqlite3_open((Data() + "/service.db").c_str(), &database) == SQLITE_OK &&
                        sqlite3_exec(database, sql.c_str(), nullptr, nullptr, &problem) == SQLITE_OK;
    sqlite3_close(database);
    if (!isDone)
        throw std::runtime_error(problem ? problem : "the database can't be opened");
}

int TestService::Count(const std::string& table) const {
    sqlite3* database = nullptr;
    int count = -1;
    sqlite3_open((Data() + "/service.db").c_str(), &database);
    sqlite3_exec(
        database, ("SELECT count(*) FROM " + table).c_str(),
        [](void* result, int, char** columns, char**) {
            *static_cast<int*>(result) = std::atoi(columns[0]);
            return 0;
        },
        &count, nullptr);
    sqlite3_close(database);
    return count;
}

std::string TestService::Code() const {
    std::filesystem::path newest;
    for (const auto& letter : std::filesystem::directory_iterator(Data() + "/outbox"))
        if (letter.path().extension() == ".txt" &&
            (newest.empty() || letter.last_write_time() > std::filesystem::last_write_time(newest)))
            newest = letter.path();
    const std::string text(Trim(ReadFile(newest).value_or("")));
    return text.size() < CODE_LENGTH ? "" : text.substr(text.size() - CODE_LENGTH);
}

double WorkOfService() {
    const std::string me = std::to_string(getpid());
    const std::string child = ReadFile("/proc/" + me + "/task/" + me + "/children").value_or("");
    clockid_t clock{};
    timespec time{};
    if (clock_getcpuclockid(std::atoi(child.c_str()), &clock) != 0 || clock_gettime(clock, &time) != 0)
        throw std::runtime_error("the service can't be found");
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

std::string SealToken(const TestService& service, const std::string& userId, const std::string& gameId) {
    const ServiceJson token = {{"HandlerId", 1},
                               {"GameId", gameId},
                               {"SecretKey", service.key.password},
                               {"NowUtcISO", service.time},
                               {"ZibAdvId", "Device:test"},
                               {"UserId", userId}};
    return ToBase64(EncryptAesCbc(token.dump(), service.key.key, service.key.vector));
}

ServicePlayer::Answer PostRaw(const TestService& service, const std::string& path, const std::string& token,
                              const std::string& session, const std::string& body) {
    const HttpReply reply = Send(service, Post(service, path, token, session, body));
    return {reply.status, reply.body, ServiceJson::parse(reply.body, nullptr, false)};
}

ServicePlayer::ServicePlayer(const TestService& service, std::string known)
    : service(&service), session(known) {
    if (!session.empty())
        return;
    session = DrawSession();
    userId = PostRaw(service, "/AccountAPI/anonymous", SealToken(service, ""), "",
                     ServiceJson{{"Session", session}}.dump())
                 .json.at("Account")
                 .at("UserId");
}

std::string ServicePlayer::DrawSession() {
    return ToHex(SecureRandomBytes(32));
}

ServicePlayer::Answer ServicePlayer::Call(const std::string& path, ServiceJson body) const {
    return PostRaw(*service, path, SealToken(*service, userId), session, body.dump());
}

HttpRequest ServicePlayer::Request(const std::string& path, const ServiceJson& body) const {
    return Post(*service, path, SealToken(*service, userId), session, body.dump());
}

std::string ServicePlayer::Prove(const std::string& email) const {
    Call("/CredentialAPI/sendOtp", {{"Username", email}});
    return Call("/CredentialAPI/validateOtp", {{"Username", email}, {"Otp", service->Code()}})
        .json.value("Secret", "");
}

void ServicePlayer::Become(const Answer& signedIn, const std::string& newSession) {
    userId = signedIn.json.at("Account").at("UserId");
    session = newSession;
}

} // namespace orbrush
