#pragma once

#include <functional>
#include <memory>
#include <string>

struct sd_bus;
struct sd_bus_message;

namespace orbrush {

/// The bus by which the programs of one desktop session talk. Without a session there is none: then nothing
/// is sent, and nothing comes. The game's own is App().Service<SessionBus>().
class SessionBus {
public:
    SessionBus();

    /// For the functions of <systemd/sd-bus.h>; null without a session.
    sd_bus* Get() const { return bus.get(); }
    /// Sends and hears what is due, without waiting.
    void Process();
    /// Until something comes, or that many seconds have passed.
    void Wait(double seconds);

    /// Makes this process the running game, which others can reach by its name.
    void BecomeGame();
    /// Shows the window of the running game above all others. False when none runs, or it hangs.
    bool BringGameForward(double patience = PATIENCE);

    /// What others call on the running game, by interface and operation. Only this user's programs get
    /// through.
    using Call = std::function<void(sd_bus_message*)>;
    void Answer(const std::string& interface, const std::string& operation, Call call);

    static constexpr double PATIENCE = 3;                   // seconds for an answer
    static constexpr const char* GAME = "org.orbrush.Game"; // the name, and the object's by its path
    static constexpr const char* GAME_PATH = "/org/orbrush/Game";

private:
    struct Close {
        void operator()(sd_bus* bus) const;
    };
    std::unique_ptr<sd_bus, Close> bus;
};

} // namespace orbrush
