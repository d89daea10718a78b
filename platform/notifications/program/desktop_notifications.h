#pragma once

#include "engine/draw/pixels.h"

#include <cstdint>
#include <functional>
#include <string>

struct sd_bus_message;

namespace orbrush {

class SessionBus;

/// The desktop's own notifications, as all of the freedesktop kind have them.
class DesktopNotifications {
public:
    explicit DesktopNotifications(SessionBus& bus);

    struct Content {
        std::string title, text;
        std::string appIcon; // a file
        Pixels picture;
    };
    /// A desktop that has just begun may not have them yet.
    bool AreThere();
    /// Another one each time when they are started: ids count in it only. Empty when they aren't there.
    std::string Session();
    /// Gives the desktop's id; 0 when it refuses.
    uint32_t Show(const Content& content);
    void Hide(uint32_t id);

    // By the desktop's id.
    std::function<void(uint32_t)> onPressed, onClosed;

private:
    void Listen(const char* signal, std::function<void(uint32_t)> DesktopNotifications::*listener);

    SessionBus& bus;
    bool readsMarkup = false;
};

} // namespace orbrush
