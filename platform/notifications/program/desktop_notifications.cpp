/*
 * Speaks with the desktop's notification service over the session bus, by the freedesktop
 * interface. The constructor subscribes to two signals, which reach the owner through onPressed
 * and onClosed with the desktop's id. AreThere is to be called before Show: it proves that the
 * service answers and learns whether texts need escaping. Show then builds the Notify message
 * piece by piece, in the order of its signature, and returns the id that Hide and the signals use.
 */
#include "platform/notifications/program/desktop_notifications.h"

#include "engine/base/text.h"
#include "platform/desktop/session_bus.h"

#include <systemd/sd-bus.h>

#include <string_view>

namespace orbrush {
namespace {

constexpr const char *NAME = "org.freedesktop.Notifications", *PATH = "/org/freedesktop/Notifications";
constexpr int AS_LONG_AS_USUAL = -1;

// "&" has to go first, else the one in "&lt;" would be escaped again. "<b>" becomes "&lt;b&gt;".
std::string WithoutMarkup(const std::string& text) {
    return Replace(Replace(Replace(text, "&", "&amp;"), "<", "&lt;"), ">", "&gt;");
}

/// Red, green, blue and opacity, a byte each.
std::string BytesOf(Pixels pixels) {
    // The pixels came by value, so the caller's picture stays premultiplied.
    RemovePremultiplication(pixels.data.data(), pixels.data.size());
    std::string bytes;
    // Opacity is in the top byte of a pixel but goes out last: 0x80FF4020 gives FF 40 20 80.
    for (const uint32_t pixel : pixels.data)
        for (const int shift : {16, 8, 0, 24})
            bytes += char(pixel >> shift);
    return bytes;
}

// Adds one entry to the hints, so the caller must have their "a{sv}" container open. The order of
// calls follows the nesting: entry, variant, record.
void AppendPicture(sd_bus_message* call, const Pixels& picture) {
    const std::string bytes = BytesOf(picture);
    sd_bus_message_open_container(call, 'e', "sv");
    sd_bus_message_append(call, "s", "image-data");
    sd_bus_message_open_container(call, 'v', "(iiibiiay)");
    sd_bus_message_open_container(call, 'r', "iiibiiay");
    // Width, height, bytes in a row, whether there is opacity, bits per channel and channels. A
    // picture 64 wide has rows of 256 bytes.
    sd_bus_message_append(call, "iiibii", picture.width, picture.height, picture.width * 4, 1, 8, 4);
    sd_bus_message_append_array(call, 'y', bytes.data(), bytes.size());
    for (int container = 0; container < 3; ++container)
        sd_bus_message_close_container(call);
}

} // namespace

// Both functions are still empty here. Listen gets pointers to the members, not their values, so
// the owner can fill them afterwards.
DesktopNotifications::DesktopNotifications(SessionBus& bus) : bus(bus) {
    Listen("ActionInvoked", &DesktopNotifications::onPressed);
    Listen("NotificationClosed", &DesktopNotifications::onClosed);
}

void DesktopNotifications::Listen(const char* signal,
                                  std::function<void(uint32_t)> DesktopNotifications::*listener) {
    struct Listener {
        DesktopNotifications* self;
        std::function<void(uint32_t)> DesktopNotifications::*listener;
    };
    sd_bus_slot* slot = nullptr;
    // sd-bus takes a plain C function, so this captures nothing and finds all it needs through
    // data. Both signals begin with the id, and the rest of them isn't read. Returning 0 lets
    // other handlers see the message too.
    const auto hear = [](sd_bus_message* message, void* data, sd_bus_error*) {
        const auto& [self, listener] = *static_cast<Listener*>(data);
        uint32_t id = 0;
        if (sd_bus_message_read(message, "u", &id) >= 0 && self->*listener)
            (self->*listener)(id);
        return 0;
    };
    // Holds a plain pointer to this object, which must therefore stay in its place as long as the
    // bus hands out messages.
    auto* heard = new Listener{this, listener};
    if (!bus.Get() || sd_bus_match_signal(bus.Get(), &slot, NAME, PATH, NAME, signal, hear, heard) < 0) {
        delete heard;
        return;
    }
    // From here on the slot owns the listener and deletes it when it ends itself; before that, a
    // failed subscription has to delete it by hand.
    sd_bus_slot_set_destroy_callback(slot, [](void* data) { delete static_cast<Listener*>(data); });
    // A floating slot belongs to the bus, so it lives on after our own reference is given up in
    // the next step.
    sd_bus_slot_set_floating(slot, true);
    sd_bus_slot_unref(slot);
}

bool DesktopNotifications::AreThere() {
    sd_bus_message* reply = nullptr;
    const bool answers = bus.Get() && sd_bus_call_method(bus.Get(), NAME, PATH, NAME, "GetCapabilities",
                                                         nullptr, &reply, "") >= 0;
    if (answers) {
        sd_bus_message_enter_container(reply, 'a', "s");
        // One with "body-markup" takes a text's "<b>" for bold letters.
        for (const char* ability = nullptr; sd_bus_message_read(reply, "s", &ability) > 0;)
            readsMarkup |= std::string_view(ability) == "body-markup";
    }
    sd_bus_message_unref(reply);
    return answers;
}

// Joins the bus's id with the unique name of the service's owner, such as ":1.42". A service that
// starts anew gets another name on the same bus, and a new bus has another id.
std::string DesktopNotifications::Session() {
    sd_id128_t session{};
    sd_bus_creds* owner = nullptr;
    const char* name = nullptr;
    std::string text;
    if (bus.Get() && sd_bus_get_bus_id(bus.Get(), &session) >= 0 &&
        sd_bus_get_name_creds(bus.Get(), NAME, SD_BUS_CREDS_UNIQUE_NAME, &owner) >= 0 &&
        sd_bus_creds_get_unique_name(owner, &name) >= 0) {
        char id[SD_ID128_STRING_MAX];
        // The name belongs to the credentials, so it is copied before they are released.
        text = std::string(sd_id128_to_string(session, id)) + name;
    }
    sd_bus_creds_unref(owner);
    return text;
}

uint32_t DesktopNotifications::Show(const Content& content) {
    const std::string text = readsMarkup ? WithoutMarkup(content.text) : content.text;
    sd_bus_message *call = nullptr, *reply = nullptr;
    sd_bus_message_new_method_call(bus.Get(), &call, NAME, PATH, NAME, "Notify");
    // The 0 is the id of a notification to replace: none, each is a new one.
    sd_bus_message_append(call, "susss", "Orbrush", 0, content.appIcon.c_str(), content.title.c_str(),
                          text.c_str());
    // The 2 counts the strings that follow, an action's key and its label.
    sd_bus_message_append(call, "as", 2, "default", "Orbrush"); // what pressing the notification itself does
    sd_bus_message_open_container(call, 'a', "{sv}");
    AppendPicture(call, content.picture);
    sd_bus_message_close_container(call);
    sd_bus_message_append(call, "i", AS_LONG_AS_USUAL);
    // Stays 0 when the call fails, which callers take for a refusal.
    uint32_t id = 0;
    if (sd_bus_call(bus.Get(), call, 0, nullptr, &reply) >= 0)
        sd_bus_message_read(reply, "u", &id);
    sd_bus_message_unref(reply);
    sd_bus_message_unref(call);
    return id;
}

void DesktopNotifications::Hide(uint32_t id) {
    if (bus.Get())
        sd_bus_call_method(bus.Get(), NAME, PATH, NAME, "CloseNotification", nullptr, nullptr, "u", id);
}

} // namespace orbrush
