/*
 * Keeps a systemd timer in the player's config folder that starts this program again at given
 * moments. Set builds the timer's text, compares it with what was last set and with the file on
 * disk, and only then writes both units, has systemd reload them and restarts the timer. With no
 * moments it takes the units away again. What it returns in the end rests on systemd's answers
 * over the session bus.
 */
#include "platform/notifications/program/alarm.h"

#include "engine/base/home.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "platform/desktop/session_bus.h"

#include <systemd/sd-bus.h>

#include <cmath>
#include <cstdlib>
#include <ctime>
#include <filesystem>

namespace orbrush {
namespace {

namespace fs = std::filesystem;

constexpr const char* TIMER = "orbrush-reminders.timer";
constexpr const char* SERVICE = "orbrush-reminders.service";

/// As one word in a file of systemd, whatever letters it has.
std::string Quoted(const std::string& text) {
    std::string quoted = "\"";
    for (const char letter : text) {
        // Quotes and backslashes get a backslash, and "%" is doubled because systemd would expand
        // it: a folder named 50%"x is written as 50%%\"x between the outer quotes.
        if (letter == '"' || letter == '\\')
            quoted += '\\';
        if (letter == '%')
            quoted += '%';
        // A real line break would end the setting in the middle of the word.
        quoted += letter == '\n' ? std::string("\\n") : std::string(1, letter);
    }
    return quoted + '"';
}

/// The player's other folders are those that the game was started with.
std::string Setting(const char* variable) {
    const char* value = std::getenv(variable);
    // An unset and an empty variable both give no line at all.
    return value && *value ? "Environment=" + Quoted(std::string(variable) + "=" + value) + "\n" : "";
}

bool HasUserManager() {
    const char* folder = std::getenv("XDG_RUNTIME_DIR");
    return folder && fs::exists(std::string(folder) + "/systemd/private");
}

} // namespace

std::string Alarm::TimerText(const std::vector<double>& moments) {
    // Without AccuracySec systemd may fire up to a minute late; Persistent makes up at the next
    // start for a moment that was missed.
    std::string text =
        "[Unit]\nDescription=Reminders of Orbrush\n\n[Timer]\nAccuracySec=1s\nPersistent=true\n";
    // Several OnCalendar lines add up, so one timer serves all moments.
    for (const double moment : moments) {
        // Rounded up, as 100.2 to 101: a second too early, the program would find nothing due.
        const auto second = time_t(std::ceil(moment));
        tm date{};
        char line[64];
        std::strftime(line, sizeof line, "OnCalendar=%Y-%m-%d %H:%M:%S UTC\n", gmtime_r(&second, &date));
        text += line;
    }
    return text;
}

std::string Alarm::ServiceText(const std::string& program) {
    return "[Unit]\nDescription=Reminders of Orbrush\n\n[Service]\n" + Setting("XDG_DATA_HOME") +
           Setting("XDG_CONFIG_HOME") + "ExecStart=:" + Quoted(program) +
           "\n" +                // the colon leaves a "$" in it alone
           "KillMode=process\n"; // the game that a player has opened by it goes on
}

bool Alarm::Call(const char* operation, const char* unit) {
    constexpr const char* MANAGER = "org.freedesktop.systemd1.Manager";
    // The type string must fit the values that follow, as sd-bus reads them without further
    // checks: "ss" for a unit and its mode, "" for none.
    const auto call = [&](const char* types, auto... values) {
        return bus.Get() &&
               sd_bus_call_method(bus.Get(), "org.freedesktop.systemd1", "/org/freedesktop/systemd1", MANAGER,
                                  operation, nullptr, nullptr, types, values...) >= 0;
    };
    return unit ? call("ss", unit, "replace") : call("");
}

bool Alarm::Set(const std::vector<double>& moments) {
    if (!HasUserManager())
        return false;
    const std::string text = moments.empty() ? "" : TimerText(moments);
    const fs::path folder = ConfigFolder() + "/systemd/user", wanted = folder / "timers.target.wants";
    // Both must match: a new process knows nothing yet and sets the timer once more, and a file
    // that was changed elsewhere is written again. Without moments and without a file both are
    // empty, and nothing is done.
    if (text == known && text == ReadFile(folder / TIMER).value_or(""))
        return true;
    known = text;
    std::error_code problem; // shows when the timer is started
    if (moments.empty()) {
        if (!fs::exists(folder / TIMER, problem))
            return true;
        // The timer is stopped while systemd still has its unit; the reload comes after the files
        // are gone, so that it drops them.
        Call("StopUnit", TIMER);
        for (const fs::path& file : {wanted / TIMER, folder / TIMER, folder / SERVICE})
            fs::remove(file, problem);
        return Call("Reload");
    }
    fs::create_directories(wanted, problem);
    WriteWhole(folder / TIMER, text, problem);
    // The service starts the very program that is running now, wherever it is installed.
    WriteWhole(folder / SERVICE, ServiceText(fs::read_symlink("/proc/self/exe")), problem);
    if (!fs::is_symlink(wanted / TIMER, problem))
        fs::create_symlink(folder / TIMER, wanted / TIMER, problem); // starts it at each login
    // The reload comes first, else the restart would use the old moments. When it fails, the
    // restart isn't tried.
    return Call("Reload") && Call("RestartUnit", TIMER);
}

} // namespace orbrush
