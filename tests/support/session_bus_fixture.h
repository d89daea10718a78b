#pragma once

#include "platform/desktop/session_bus.h"
#include "tests/support/temporary_folder.h"

#include <gtest/gtest.h>
#include <systemd/sd-bus.h>

#include <atomic>
#include <csignal>
#include <cstdlib>
#include <mutex>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace orbrush {

/// A desktop session of the test's own.
class SessionBusTest : public testing::Test {
protected:
    SessionBusTest() {
        int ends[2];
        if (pipe(ends) != 0)
            throw std::runtime_error("no pipe");
        daemon = fork();
        if (daemon == 0) {
            dup2(ends[1], STDOUT_FILENO);
            execlp("dbus-daemon", "dbus-daemon", "--session", "--nofork", "--print-address", nullptr);
            _exit(1);
        }
        close(ends[1]);
        std::string address;
        for (char letter = 0; read(ends[0], &letter, 1) == 1 && letter != '\n';)
            address += letter;
        close(ends[0]);
        setenv("DBUS_SESSION_BUS_ADDRESS", address.c_str(), 1);
        unsetenv("XDG_RUNTIME_DIR"); // there is no systemd of this session
    }
    ~SessionBusTest() override {
        unsetenv("DBUS_SESSION_BUS_ADDRESS");
        kill(daemon, SIGTERM);
        waitpid(daemon, nullptr, 0);
    }

private:
    pid_t daemon = 0;
};

/// A desktop that shows notifications to nobody. Its player answers each at once, as the test says.
class StandInDesktop {
public:
    enum Answer { Press, Dismiss };
    explicit StandInDesktop(Answer answer) : answer(answer), thread([this] { Run(); }) {
        while (!isReady)
            std::this_thread::yield();
    }
    /// The player presses one that is seen already, until somebody hears it.
    void KeepPressing(uint32_t id) { pressed = id; }
    ~StandInDesktop() {
        isOver = true;
        thread.join();
    }
    /// "Title | text" of each, in order.
    std::vector<std::string> Shown() {
        const std::lock_guard alone(mutex);
        return shown;
    }

private:
    static constexpr const char *NAME = "org.freedesktop.Notifications",
                                *PATH = "/org/freedesktop/Notifications";

    void Run() {
        SessionBus bus;
        sd_bus_add_object(bus.Get(), nullptr, PATH, Handle, this);
        sd_bus_request_name(bus.Get(), NAME, 0);
        isReady = true;
        while (!isOver) {
            if (pressed) {
                sd_bus_emit_signal(bus.Get(), PATH, NAME, "ActionInvoked", "us", uint32_t(pressed),
                                   "default");
                sd_bus_emit_signal(bus.Get(), PATH, NAME, "NotificationClosed", "uu", uint32_t(pressed), 2);
            }
            bus.Process();
            bus.Wait(0.02);
        }
    }
    static int Handle(sd_bus_message* message, void* self, sd_bus_error*) {
        if (sd_bus_message_is_method_call(message, NAME, "GetCapabilities"))
            return sd_bus_reply_method_return(message, "as", 1, "body-markup");
        if (!sd_bus_message_is_method_call(message, NAME, "Notify"))
            return 0;
        return static_cast<StandInDesktop*>(self)->Notify(message);
    }
    int Notify(sd_bus_message* message) {
        const char *program = nullptr, *icon = nullptr, *title = nullptr, *text = nullptr;
        uint32_t replaced = 0;
        sd_bus_message_read(message, "susss", &program, &replaced, &icon, &title, &text);
        uint32_t id = 0;
        {
            const std::lock_guard alone(mutex);
            shown.push_back(std::string(title) + " | " + text);
            id = uint32_t(shown.size());
        }
        sd_bus_reply_method_return(message, "u", id);
        sd_bus* bus = sd_bus_message_get_bus(message);
        if (answer == Press)
            sd_bus_emit_signal(bus, PATH, NAME, "ActionInvoked", "us", id, "default");
        return sd_bus_emit_signal(bus, PATH, NAME, "NotificationClosed", "uu", id, 2);
    }

    const Answer answer;
    std::atomic<bool> isReady = false, isOver = false;
    std::atomic<uint32_t> pressed = 0;
    std::mutex mutex;
    std::vector<std::string> shown;
    std::thread thread;
};

} // namespace orbrush
