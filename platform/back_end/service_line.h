#pragma once

#include "engine/net/http.h"
#include "platform/back_end/service_program.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

namespace orbrush {

/// The way to the makers' service: one that many machines share, or a program of our own that is started
/// here. Reached by App().Service<ServiceLine>(). Until somebody opens it, all calls wait.
class ServiceLine {
public:
    using Callback = std::function<void(const HttpReply& reply)>;

    /// To an address without a slash at its end. Plain "http:" is only for this machine.
    void Open(const std::string& address);
    /// By a program of our own, which is started again when it dies.
    void OpenOwn(std::vector<std::string> words);
    ~ServiceLine();

    /// Sends the JSON as soon as there is somebody to answer it, and only once: as a call of whoever is the
    /// caller now, also when that has changed by then. Returns an id for Cancel.
    int Post(const std::string& path, const std::string& json, Callback callback);
    /// The callback is dropped and never called.
    void Cancel(int id);

    /// Empty while nobody can answer.
    const std::string& Address() const { return address; }
    /// Whether the service is a program on this machine, that is there also without a network.
    bool IsOwn() const { return !words.empty(); }

    /// Who calls. Whoever keeps the player's account sets this.
    struct Caller {
        std::string userId;    // empty while nobody is signed in
        std::string session;   // proves it, and is told to nobody else
        bool hasLogin = false; // by which the player is found again on another device
    };
    Caller caller;
    /// Adds what the game says of itself, and of the player, to each call.
    std::function<void(HttpHeaders& headers, const std::string& userId)> introduce;
    /// Where a service on this machine leaves its letters to players; empty for one that sends them.
    std::string outbox;

    double timeoutSeconds = 60;

private:
    static constexpr double RESTART_GAP = 10; // seconds
    static constexpr size_t LONGEST_REPLY = 8 << 20;

    struct Call {
        std::string path, json;
        Callback callback;
        Caller caller;
        int request = 0; // of the HTTP client, once it is sent
    };
    void Listen();
    void Look();
    void StartProgram();
    void SendWaiting();
    void Send(int id);
    void Arrived(int id, const HttpReply& reply);

    std::string address;
    std::vector<std::string> words;
    std::unique_ptr<ServiceProgram> program;
    double startedAt = 0;
    bool isOffline = false; // nobody will answer soon
    std::optional<int> listener;
    std::map<int, Call> calls;
    int lastId = 0;
};

} // namespace orbrush
