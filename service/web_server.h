#pragma once

#include "service/service.h"
#include "service/steady_time.h"
#include "service/trouble/trouble.h"

#include <atomic>
#include <memory>

namespace httplib {
class Server;
struct Request;
struct Response;
} // namespace httplib

namespace orbrush::service {

/// Carries the service's questions and answers by HTTP, and the trouble that tests ask for.
class WebServer {
public:
    explicit WebServer(Service& service);
    ~WebServer();

    /// Where it was told to listen; or else on this machine only, at the wanted port when it is free. Gives
    /// the port, or what is no port.
    int Bind(int wantedPort);
    /// Until Stop.
    void Listen();
    /// Now and then, from any thread.
    void Tidy() const { service.Tidy(); }
    /// Takes no more calls, and gives those that run a little time.
    void Stop();

private:
    void Answer(const httplib::Request& request, httplib::Response& response);
    void TellTime(const httplib::Request& request, httplib::Response& response);
    void AnswerAs(const httplib::Request& request, httplib::Response& response);
    void AddTrouble(const httplib::Request& request, httplib::Response& response);
    void MakeTrouble(const Trouble& trouble, httplib::Response& response);

    Service& service;
    SteadyTime time;
    Troubles troubles;
    std::atomic<int> running = 0;
    int listening = -1; // the socket
    std::unique_ptr<httplib::Server> server;
};

} // namespace orbrush::service
