#include "engine/net/http_client.h"

#include "engine/net/curl_transport.h"
#include "engine/net/stand_in_transport.h"
#include "tests/support/happens.h"
#include "tests/support/https_server.h"

#include <atomic>
#include <gtest/gtest.h>
#include <optional>

namespace orbrush {

namespace {

using namespace std::chrono_literals;
using SteadyClock = std::chrono::steady_clock;

// The client is told which authority signed the server's certificate; without that file it would
// refuse the connection.
std::unique_ptr<HttpClient> MakeClient(const HttpsServer& server) {
    return std::make_unique<HttpClient>(std::make_unique<CurlTransport>(server.AuthorityFile()));
}

/// Runs frames until the condition holds.
void DeliverUntil(HttpClient& client, const std::function<bool()>& done) {
    EXPECT_TRUE(Happens(done, [&] { client.Deliver(); })) << "no reply came";
}

// Makes one request look like a plain call. The callback writes into a local variable, which works
// because this waits for the reply; if none comes, the failed check is followed by an empty reply
// and not by an exception.
HttpReply Ask(HttpClient& client, const HttpRequest& request) {
    std::optional<HttpReply> result;
    client.Send(request, [&](const HttpReply& reply) { result = reply; });
    EXPECT_FALSE(result) << "answered from within Send";
    DeliverUntil(client, [&] { return result.has_value(); });
    return result.value_or(HttpReply());
}

} // namespace

TEST(HttpClient, CarriesHeadersAndBytesBothWays) {
    // More than 300000 bytes that run through all 256 values, zero included, so a body that is cut
    // at a zero or taken as text would show.
    std::string picture = "\x89PNG\r\n";
    for (int i = 0; i < 300000; ++i)
        picture += char(i * 7);
    HttpsServer server([&](const HttpsServer::Request& request) -> HttpsServer::Reply {
        if (request.path == "/moved")
            return {.status = 302, .headers = {{"Location", "/echo"}, {"X-Old", "yes"}}};
        return {.headers = {{"Date", "Sun, 06 Nov 1994 08:49:37 GMT"},
                            {"X-Seen", request.method + " " + FindHeader(request.headers, "bubble")}},
                .body = request.method == "POST" ? request.body : picture};
    });
    auto client = MakeClient(server);

    HttpReply got = Ask(*client, {.url = server.Url("/echo"), .headers = {{"bubble", "token"}}});
    EXPECT_TRUE(got.Succeeded()) << got.errorText;
    EXPECT_EQ(got.status, 200);
    EXPECT_TRUE(got.body == picture);
    // Asked for in lower case though the server sends "Date": the case of a header's name doesn't
    // matter.
    EXPECT_EQ(got.Header("date"), "Sun, 06 Nov 1994 08:49:37 GMT");
    EXPECT_EQ(got.Header("X-Seen"), "GET token");
    EXPECT_EQ(got.Header("X-Missing"), "");

    HttpReply posted = Ask(*client, {.url = server.Url("/echo"), .method = "POST", .body = picture});
    EXPECT_TRUE(posted.body == picture);

    HttpReply head = Ask(*client, {.url = server.Url("/echo"), .method = "HEAD"});
    // The server sends "HEAD" and a blank, because no token was given; the blank at the end of a
    // header's value is dropped.
    EXPECT_EQ(head.Header("X-Seen"), "HEAD");
    EXPECT_EQ(head.body, "");

    HttpReply moved = Ask(*client, {.url = server.Url("/moved")});
    EXPECT_TRUE(moved.body == picture);
    // Only the headers of the final reply count, not those of the redirect on the way.
    EXPECT_EQ(moved.Header("X-Old"), "");
    // A GET follows the redirect but a POST doesn't: the reply stays the 302, which isn't a
    // success and so counts as a protocol error.
    HttpReply notMoved = Ask(*client, {.url = server.Url("/moved"), .method = "POST", .body = "secret"});
    EXPECT_EQ(notMoved.error, HttpError::Protocol) << "what is posted is meant for one address";
}

TEST(HttpClient, TellsWhyARequestFailed) {
    HttpsServer server([](const HttpsServer::Request& request) -> HttpsServer::Reply {
        if (request.path == "/missing")
            return {.status = 404, .body = "nothing here"};
        if (request.path == "/slow")
            return {.delay = 60s};
        if (request.path == "/dropped")
            return {.body = "half a", .drop = true};
        if (request.path == "/circle")
            return {.status = 302, .headers = {{"Location", "/circle"}}};
        if (request.path == "/downgrade")
            return {.status = 302, .headers = {{"Location", "http://localhost:1/"}}};
        return {.body = std::string(5000, 'x')};
    });
    auto client = MakeClient(server);
    // The text is a piece that the error message has to contain. A status such as 404 is a
    // protocol error, while a reply that never came, broke off, took too long or grew too big is a
    // connection error. The limit is inclusive: of a body of 5000 bytes, maxBytes 5000 lets it
    // through and 4999 doesn't.
    const struct {
        HttpRequest request;
        HttpError error;
        const char* text;
    } CASES[] = {
        {{.url = server.Url("/missing")}, HttpError::Protocol, "status 404"},
        {{.url = server.Url("/slow"), .timeoutSeconds = 0.2}, HttpError::Connection, "timed out"},
        {{.url = server.Url("/dropped")}, HttpError::Connection, ""},
        {{.url = server.Url("/circle")}, HttpError::Connection, "redirects"},
        {{.url = server.Url("/downgrade")}, HttpError::Connection, ""},
        {{.url = server.Url("/long"), .maxBytes = 4999}, HttpError::Connection, "longer than 4999"},
        {{.url = server.Url("/long"), .maxBytes = 5000}, HttpError::None, ""},
        {{.url = server.Url("/"), .headers = {{"A", "b\r\nC: d"}}}, HttpError::Connection, "line break"},
        {{.url = "https://localhost:1/"}, HttpError::Connection, "connect"},
        {{.url = "file:///etc/passwd"}, HttpError::Connection, ""},
        {{.url = ""}, HttpError::Connection, ""},
    };
    for (auto& [request, error, text] : CASES) {
        HttpReply reply = Ask(*client, request);
        EXPECT_EQ(reply.error, error) << request.url << ": " << reply.errorText;
        EXPECT_NE(reply.errorText.find(text), std::string::npos) << request.url << ": " << reply.errorText;
        EXPECT_EQ(reply.errorText.empty(), error == HttpError::None) << request.url;
    }
}

TEST(HttpClient, RefusesBadCertificates) {
    using enum HttpsServer::Certificate;
    for (auto certificate : {Good, Expired, OtherHost, UnknownAuthority}) {
        // Atomic because the server answers on another thread while this one waits in Ask.
        std::atomic<int> requests = 0;
        HttpsServer server(
            [&](const HttpsServer::Request&) {
                ++requests;
                return HttpsServer::Reply();
            },
            certificate);
        HttpReply reply = Ask(*MakeClient(server), {.url = server.Url()});
        EXPECT_EQ(reply.Succeeded(), certificate == Good) << int(certificate) << reply.errorText;
        // The count shows that the connection was refused before the request went out, not merely
        // that the reply was thrown away.
        EXPECT_EQ(requests, certificate == Good ? 1 : 0)
            << "nothing may be sent to a server that isn't trusted";
        if (certificate == Good) {
            // A client without the test's authority file refuses even the good certificate.
            HttpClient stranger;
            EXPECT_EQ(Ask(stranger, {.url = server.Url()}).error, HttpError::Connection);
        }
    }
}

TEST(HttpClient, ManyRequestsRunAtOnceAndCanBeCancelled) {
    constexpr int COUNT = 24;
    HttpsServer server([](const HttpsServer::Request& request) -> HttpsServer::Reply {
        return {.body = request.path, .delay = 300ms};
    });
    auto client = MakeClient(server);
    std::vector<std::string> bodies(COUNT);
    std::vector<int> ids;
    int replies = 0;
    auto start = SteadyClock::now();
    for (int i = 0; i < COUNT; ++i)
        ids.push_back(
            client->Send({.url = server.Url("/" + std::to_string(i))}, [&, i](const HttpReply& reply) {
                bodies[size_t(i)] = reply.body;
                ++replies;
                // Thrown after the reply has been counted, so the wait below still reaches its 23.
                if (replies == 1)
                    throw std::runtime_error("a broken feature doesn't cost the others their replies");
            }));
    // Cancelled before any Deliver, so its callback can't have run and its place in the list stays
    // empty.
    client->Cancel(ids[5]);
    DeliverUntil(*client, [&] { return replies == COUNT - 1; });
    // One after another the 24 requests would take 7.2 s; the limit is half of that.
    EXPECT_LT(SteadyClock::now() - start, 300ms * COUNT / 2);
    for (int i = 0; i < COUNT; ++i)
        EXPECT_EQ(bodies[size_t(i)], i == 5 ? "" : "/" + std::to_string(i));
}

TEST(HttpClient, EndsAtOnceWhileRequestsHang) {
    HttpsServer server([](const HttpsServer::Request&) -> HttpsServer::Reply { return {.delay = 60s}; });
    auto client = MakeClient(server);
    auto fail = [](const HttpReply&) { ADD_FAILURE() << "called after the end"; };
    client->Send({.url = server.Url()}, fail);
    client->Send({.url = "https://nobody.invalid/"}, fail);
    // Gives both requests time to get under way, so that the client is ended in the middle of
    // them.
    std::this_thread::sleep_for(50ms);
    auto start = SteadyClock::now();
    client.reset();
    // Far below the 60 s of the server's delay, yet wide enough for a slow machine.
    EXPECT_LT(SteadyClock::now() - start, 20s) << "it has waited for the replies";
}

TEST(HttpClient, AStandInAnswersAfterAFixedNumberOfFrames) {
    int asked = 0;
    HttpClient client(std::make_unique<StandInTransport>(
        [&](const HttpRequest& request) {
            ++asked;
            return HttpReply{.status = request.url == "https://time/" ? 200 : 500,
                             .headers = {{"Date", "today"}}};
        },
        2));
    std::vector<std::string> log;
    auto note = [&](const HttpReply& reply) {
        log.push_back(reply.Succeeded() ? reply.Header("Date") : reply.errorText);
    };
    // The second request is sent from within a callback, so Send must work while Deliver is
    // handing out replies. It gets its own two frames, the third and fourth Deliver.
    client.Send({.url = "https://time/"}, [&](const HttpReply& reply) {
        note(reply);
        client.Send({.url = "https://broken/"}, note);
    });
    client.Cancel(client.Send({.url = "https://time/"}, note));
    client.Deliver();
    EXPECT_TRUE(log.empty());
    client.Deliver();
    EXPECT_EQ(log, std::vector<std::string>{"today"});
    client.Deliver();
    client.Deliver();
    EXPECT_EQ(log.back(), "The server answered with status 500.");
    EXPECT_EQ(asked, 2);

    log.clear();
    client.Send({.url = "https://time/"}, note);
    // Going offline also fails the request that is already waiting. Both errors come with the next
    // Deliver, not after two frames, and neither from within a call to Send or SetOnline.
    client.SetOnline(false);
    client.Send({.url = "https://time/"}, note);
    EXPECT_TRUE(log.empty());
    client.Deliver();
    EXPECT_EQ(log, (std::vector<std::string>{"No network.", "No network."}));
    client.SetOnline(true);
    client.Send({.url = "https://time/"}, note);
    client.Deliver();
    client.Deliver();
    EXPECT_EQ(log.size(), 3u);
    EXPECT_EQ(asked, 3);
}

} // namespace orbrush
