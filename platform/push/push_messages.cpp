/*
 * Hands out a token after a delay and passes on messages that arrive over the session bus. Listen
 * registers the bus method, Receive unpacks each call into names and values, and MessageReceived
 * tells the rest of the game.
 */
#include "platform/push/push_messages.h"

#include "engine/base/crypto.h"
#include "engine/motion/tween.h"
#include "platform/desktop/session_bus.h"

#include <systemd/sd-bus.h>

#include <stdexcept>

namespace orbrush {

void PushMessages::GetToken(GotToken done) {
    // Delay and problem are taken when the token is asked for; a later change of service affects
    // only later requests.
    Tween()
        .After(service.seconds, [problem = service.problem,
                                 done = std::move(done)] { done(problem.empty() ? NewGuid() : "", problem); })
        .SetRealTime();
}

void PushMessages::Listen(SessionBus& bus) {
    bus.Answer("org.orbrush.Push", "Send", [this](sd_bus_message* message) { Receive(message); });
}

void PushMessages::Receive(sd_bus_message* message) {
    PushMessage received;
    size_t length = 0;
    if (sd_bus_message_enter_container(message, 'a', "{ss}") < 0)
        throw std::runtime_error("a push message has names and texts");
    for (const char *name = nullptr, *value = nullptr;
         sd_bus_message_read(message, "{ss}", &name, &value) > 0;) {
        // Copies both texts, as the pointers lead into the bus message.
        received.data.emplace_back(name, value);
        length += received.data.back().first.size() + received.data.back().second.size();
    }
    // Only names and values count: "ab" with "xyz" makes 5 bytes. Exactly 4096 still pass, and a
    // refused message reaches no listener.
    if (length > LONGEST)
        throw std::runtime_error("a push message is too long");
    MessageReceived(received);
}

} // namespace orbrush
