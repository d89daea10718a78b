#pragma once

#include "engine/object/object.h"
#include "engine/object/signal.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

struct sd_bus_message;

namespace orbrush {

class SessionBus;

/// What the makers send to this installation: names and values, in their order.
struct PushMessage {
    std::vector<std::pair<std::string, std::string>> data;
};

/// Messages that come by themselves. In place of the makers' service stand the programs of this player:
///
///     busctl --user call org.orbrush.Game /org/orbrush/Game org.orbrush.Push Send 'a{ss}' 1 Name
///     Value
///
/// Reached by App().Service<PushMessages>().
class PushMessages {
public:
    static constexpr size_t LONGEST = 4096; // bytes of a message; longer ones are refused

    Signal<const std::string&> TokenReceived; // the service has given this installation another one
    Signal<const PushMessage&> MessageReceived;

    /// By which the service knows this installation; the other text says what went wrong.
    using GotToken = std::function<void(const std::string& token, const std::string& problem)>;
    void GetToken(GotToken done);

    /// How the service answers, for tests.
    struct Service {
        float seconds = 0.3f;
        std::string problem;
    } service;

    /// From now on messages come.
    void Listen(SessionBus& bus);

private:
    void Receive(sd_bus_message* message);
};

} // namespace orbrush
