#include "service/web_server.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "service/wire/machine.h"
#include "service/wire/refusal.h"

#include <chrono>
#include <ctime>
#include <httplib.h>
#include <thread>

namespace orbrush::service {
namespace {

using namespace std::chrono_literals;

constexpr size_t THREADS = 64; // one machine's calls wait in 16 of them at most
constexpr size_t THREADS_IN_TESTS = 6, LONGEST_REQUEST = 256 * 1024;
constexpr const char* JSON = "application/json; charset=utf-8";
constexpr std::string_view BEARER = "Bearer ";

/// The makers' tables that all may read, by their place in the service's folder.
constexpr const char* TABLES[] = {"/global/appversion.csv", "/orbrush/gameconfig/GameLevelsConfig.csv"};

std::unique_ptr<httplib::Server> MakeServer(const Options& options) {
    if (options.certificate.empty())
        return std::make_unique<httplib::Server>();
    auto server =
        std::make_unique<httplib::SSLServer>(options.certificate.c_str(), options.privateKey.c_str());
    if (!server->is_valid())
        throw std::runtime_error(options.certificate + " and " + options.privateKey + " make no certificate");
    return server;
}

/// Of what a proxy tells, only the last word is its own: all before it came with the call. Empty when it
/// tells nothing.
std::string CallerAddress(const httplib::Request& request, bool isBehindProxy) {
    if (!isBehindProxy)
        return request.remote_addr;
    const size_t told = request.get_header_value_count("X-Forwarded-For");
    const std::string way = told > 0 ? request.get_header_value("X-Forwarded-For", told - 1) : "";
    return std::string(Trim(way.substr(way.rfind(',') + 1)));
}

Question Read(const httplib::Request& request, const Options& options) {
    Question question{request.path, request.get_header_value("bubble"),
                      request.get_header_value("Authorization"), request.body,
                      MachineAt(CallerAddress(request, options.isBehindProxy))};
    question.session.erase(0, question.session.starts_with(BEARER) ? BEARER.size() : question.session.npos);
    const bool isSecure = options.isBehindProxy || !options.certificate.empty();
    question.address = (isSecure ? "https://" : "http://") + request.get_header_value("Host");
    question.language = request.get_header_value("Accept-Language");
    return question;
}

/// The library bounds only a body that isn't packed and tells its length, copies a reply for each range of it
/// that is wanted, and takes seconds for some forms of a few kilobytes. The game sends nothing of the kind.
httplib::Server::HandlerResponse RefuseUnbounded(const httplib::Request& request,
                                                 httplib::Response& response) {
    const bool hasBody = request.method != "GET" && request.method != "HEAD";
    if ((!hasBody || request.has_header("Content-Length")) && !request.has_header("Transfer-Encoding") &&
        !request.has_header("Content-Encoding") && !request.has_header("Range") &&
        !request.is_multipart_form_data())
        return httplib::Server::HandlerResponse::Unhandled;
    response.status = 400;
    return httplib::Server::HandlerResponse::Handled;
}

} // namespace

WebServer::WebServer(Service& service)
    : service(service), time(service.HowStarted().data + "/time"), server(MakeServer(service.HowStarted())) {
    const bool isTest = service.HowStarted().isTest;
    server->new_task_queue = [isTest] {
        return new httplib::ThreadPool(isTest ? THREADS_IN_TESTS : THREADS); // a test starts many services
    };
    server->set_socket_options([this](int socket) {
        listening = socket;
        // The library would let two services share a port, and each would get half of the calls.
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server->set_tcp_nodelay(true); // or each reply waits for the network's own politeness
    server->set_keep_alive_max_count(1);
    server->set_payload_max_length(LONGEST_REQUEST);
    server->set_pre_routing_handler(RefuseUnbounded);
    const auto counted = [this](void (WebServer::*answer)(const httplib::Request&, httplib::Response&)) {
        return [this, answer](const httplib::Request& request, httplib::Response& response) {
            ++running;
            (this->*answer)(request, response);
            --running;
        };
    };
    if (isTest) {
        server->Post("/Test/trouble", counted(&WebServer::AddTrouble));
        server->Post("/Test/as", counted(&WebServer::AnswerAs));
    }
    server->Post("/.*", counted(&WebServer::Answer));
    server->Get("/", counted(&WebServer::TellTime));
    for (const char* table : TABLES)
        server->Get(table, [=, folder = service.HowStarted().data](const httplib::Request& request,
                                                                   httplib::Response& response) {
            // The library takes the path for a pattern, in which a dot is any letter.
            const auto text = request.path == table ? ReadFile(folder + table) : std::nullopt;
            response.status = text ? 200 : 404;
            response.set_content(text.value_or(""), "text/csv; charset=utf-8");
        });
    server->set_mount_point("/promo", ProjectFolder() + "/build/baked/promo"); // pictures that all may see
}

WebServer::~WebServer() = default;

int WebServer::Bind(int wantedPort) {
    constexpr const char* HERE = "127.0.0.1";
    if (const Options& options = service.HowStarted(); options.IsShared())
        return server->bind_to_port(options.host, options.port) ? options.port : -1;
    if (wantedPort > 0 && server->bind_to_port(HERE, wantedPort))
        return wantedPort;
    return server->bind_to_any_port(HERE);
}

void WebServer::Listen() {
    listen(listening, SOMAXCONN); // the library lets only five wait, and others come again a second later
    server->listen_after_bind();
}

void WebServer::Stop() {
    server->stop();
    for (const auto end = std::chrono::steady_clock::now() + 2s;
         running && std::chrono::steady_clock::now() < end;)
        std::this_thread::sleep_for(10ms);
    service.End();
}

void WebServer::Answer(const httplib::Request& request, httplib::Response& response) {
    if (CallerAddress(request, service.HowStarted().isBehindProxy).empty()) {
        response.status = 400; // or all callers would count as this machine
        response.set_content("The proxy doesn't set X-Forwarded-For.", "text/plain");
        return;
    }
    const std::optional<Trouble> trouble = troubles.Take(request.path);
    if (trouble && trouble->kind == Trouble::Kind::Delay && !trouble->isAfter)
        std::this_thread::sleep_for(std::chrono::duration<double>(trouble->seconds));
    if (!trouble || trouble->isAfter || trouble->kind == Trouble::Kind::Delay) {
        const service::Answer answer = service.Handle(Read(request, service.HowStarted()));
        response.status = answer.httpStatus;
        response.set_content(answer.body, JSON);
    }
    if (trouble)
        MakeTrouble(*trouble, response);
}

/// As any web site does it, for who can't ask one.
void WebServer::TellTime(const httplib::Request&, httplib::Response& response) {
    const std::time_t now = time.Tell();
    char text[64];
    std::tm parts{};
    std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S GMT", gmtime_r(&now, &parts));
    response.set_header("Date", text);
    response.set_content("Orbrush", "text/plain");
}

/// Any call by anybody, also by people who don't exist.
void WebServer::AnswerAs(const httplib::Request& request, httplib::Response& response) {
    try {
        const Json wanted = ParseRequest(request.body);
        Question question = Read(request, service.HowStarted());
        question.session.clear();
        question.actor = wanted.at("PlayerId");
        question.path = wanted.at("Path");
        question.body = Write(wanted.at("Body"));
        const service::Answer answer = service.Handle(question);
        response.status = answer.httpStatus;
        response.set_content(answer.body, JSON);
    } catch (const std::exception& error) {
        response.status = 400;
        response.set_content(error.what(), "text/plain");
    }
}

void WebServer::AddTrouble(const httplib::Request& request, httplib::Response& response) {
    try {
        service.CheckToken(request.get_header_value("bubble"));
        troubles.Add(ParseRequest(request.body));
        response.set_content("{\"Status\":0}", JSON);
    } catch (const std::exception& error) {
        response.status = 400;
        response.set_content(error.what(), "text/plain");
    }
}

void WebServer::MakeTrouble(const Trouble& trouble, httplib::Response& response) {
    const auto say = [&](const std::string& text) { response.set_content(text, JSON); };
    switch (trouble.kind) {
    case Trouble::Kind::Delay:
        if (trouble.isAfter)
            std::this_thread::sleep_for(std::chrono::duration<double>(trouble.seconds));
        break;
    case Trouble::Kind::Status:
        response.status = trouble.code;
        say("{\"Status\":0}");
        break;
    case Trouble::Kind::Refuse:
        say(Write(Reply{{"Status", trouble.code}, {"ErrorMessage", trouble.text}}));
        break;
    case Trouble::Kind::Broken:
        say("{\"Status\":0,\"Scores\":[{\"LevelId\":");
        break;
    case Trouble::Kind::Empty:
        say("");
        break;
    case Trouble::Kind::Deep:
        say(std::string(100'000, '[') + std::string(100'000, ']'));
        break;
    case Trouble::Kind::Drop:
        response.body.clear();
        response.set_content_provider(100, JSON, [](size_t, size_t, httplib::DataSink& sink) {
            sink.write("{\"Status\":0", 11);
            return false;
        });
        break;
    case Trouble::Kind::Endless:
        response.body.clear();
        response.set_chunked_content_provider(JSON, [](size_t, httplib::DataSink& sink) {
            std::this_thread::sleep_for(50ms);
            return sink.write(" ", 1);
        });
    }
}

} // namespace orbrush::service
