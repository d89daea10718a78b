#pragma once

#include "engine/json/json.h"
#include "engine/object/routine.h"
#include "game/tools/windows/tester_window.h"

#include <deque>

namespace orbrush {

/// Sends sample requests to the makers' service, one after the other, and logs what comes back. They stand in
/// resources/settings/ServiceCalls.json and speak of a game that has no players. In a request "{code}" is
/// what the tester has typed, and "{device}" all that is known of this device.
class ServiceCalls final : public TesterWindow {
public:
    struct Sample {
        std::string name, path;
        Json body;
        bool isWanted = false;
    };
    static constexpr const char* GAME = "orbrush-test";

    std::vector<Sample> samples;
    std::string OtpByUser; // the code from the letter

    void Start(); // those that are wanted
    bool IsRunning() const { return running.IsRunning(); }

    void OnCreated() override;

private:
    void Show() override;
    Routine Run();
    void Tell(const std::string& name, bool arrived, const std::string& text);
    std::string BodyOf(const Sample& sample) const;

    RoutineHandle running;
    std::string hint;
    std::deque<std::string> replies; // the newest first
};

} // namespace orbrush
