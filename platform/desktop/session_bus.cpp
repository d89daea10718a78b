#include "platform/desktop/session_bus.h"

#include "engine/app/application.h"
#include "engine/app/desktop_calls.h"
#include "engine/object/guard.h"

#include <systemd/sd-bus.h>

#include <cstdint>
#include <unistd.h>

namespace orbrush {
namespace {

/// By this interface desktops bring a running program forward.
constexpr const char* APPLICATION = "org.freedesktop.Application";

uint64_t Microseconds(double seconds) {
    return uint64_t(seconds * 1'000'000);
}

struct Answered {
    std::string interface, operation;
    SessionBus::Call call;
};

bool IsFromThisUser(sd_bus_message* message) {
    sd_bus_creds* sender = nullptr;
    uid_t user = 0;
    const bool isKnown = sd_bus_query_sender_creds(message, SD_BUS_CREDS_EUID, &sender) >= 0 &&
                         sd_bus_creds_get_euid(sender, &user) >= 0;
    sd_bus_creds_unref(sender);
    return isKnown && user == geteuid();
}

int Handle(sd_bus_message* message, void* data, sd_bus_error*) {
    const auto& answered = *static_cast<Answered*>(data);
    if (!sd_bus_message_is_method_call(message, answered.interface.c_str(), answered.operation.c_str()))
        return 0; // for somebody else
    if (!IsFromThisUser(message))
        return sd_bus_reply_method_errorf(message, SD_BUS_ERROR_ACCESS_DENIED,
                                          "Only the player may do this.");
    if (!Guarded(answered.operation, [&] { answered.call(message); }))
        return sd_bus_reply_method_errorf(message, SD_BUS_ERROR_FAILED, "The game can't take this.");
    return sd_bus_reply_method_return(message, "");
}

} // namespace

void SessionBus::Close::operator()(sd_bus* bus) const {
    sd_bus_flush_close_unref(bus);
}

SessionBus::SessionBus() {
    sd_bus* opened = nullptr;
    if (sd_bus_open_user(&opened) >= 0)
        bus.reset(opened);
}

void SessionBus::Process() {
    int result = 0;
    while (bus && (result = sd_bus_process(bus.get(), nullptr)) > 0) {
    }
    if (result < 0)
        bus.reset(); // the session has ended
}

void SessionBus::Wait(double seconds) {
    if (bus)
        sd_bus_wait(bus.get(), Microseconds(seconds));
}

void SessionBus::BecomeGame() {
    if (!bus)
        return;
    sd_bus_request_name_async(
        bus.get(), nullptr, GAME, 0, [](sd_bus_message*, void*, sd_bus_error*) { return 0; }, nullptr);
    Answer(APPLICATION, "Activate",
           [](sd_bus_message*) { App().Service<DesktopCalls>().wantsToBeInFront = true; });
    App().Service<DesktopCalls>().Stepped.Add([this] { Process(); });
}

bool SessionBus::BringGameForward(double patience) {
    if (!bus)
        return false;
    sd_bus_message* call = nullptr;
    sd_bus_message_new_method_call(bus.get(), &call, GAME, GAME_PATH, APPLICATION, "Activate");
    sd_bus_message_append(call, "a{sv}", 0);
    const bool isDone = sd_bus_call(bus.get(), call, Microseconds(patience), nullptr, nullptr) >= 0;
    sd_bus_message_unref(call);
    return isDone;
}

void SessionBus::Answer(const std::string& interface, const std::string& operation, Call call) {
    if (!bus)
        return;
    sd_bus_slot* slot = nullptr;
    auto* answered = new Answered{interface, operation, std::move(call)};
    if (sd_bus_add_object(bus.get(), &slot, GAME_PATH, Handle, answered) < 0) {
        delete answered;
        return;
    }
    sd_bus_slot_set_destroy_callback(slot, [](void* data) { delete static_cast<Answered*>(data); });
    sd_bus_slot_set_floating(slot, true); // it goes with the bus
    sd_bus_slot_unref(slot);
}

} // namespace orbrush
