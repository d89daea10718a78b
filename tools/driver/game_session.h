#pragma once

#include "engine/app/application.h"
#include "game/map/map_step.h"
#include "platform/back_end/service_program.h"
#include "tools/driver/film.h"
#include "tools/driver/listener.h"
#include "tools/driver/texts/text_watch.h"
#include "tools/driver/watched_game.h"

#include <memory>
#include <optional>
#include <set>
#include <string>

namespace orbrush {

/// The real game, without a window as fast as the machine allows: started, stepped, left, killed and started
/// again on the same saves.
class GameSession {
public:
    explicit GameSession(ApplicationOptions options);
    ~GameSession();

    void Step();
    void Run(double seconds);
    /// Until the home screen is there.
    void FinishStart();
    void Background(double seconds);
    void Restart();
    void Kill();
    void SetOnline(bool online);
    /// Somebody has set the device's clock, which is now so much ahead of the outside world.
    void SetClockWrong(TimeSpan by);
    /// Who greets the player on the map: these alone, or everybody.
    void LetGreet(std::optional<std::set<MapStep>> steps);
    /// The player goes to another computer, which has saves of its own; "first" is where he began.
    void GoToDevice(const std::string& name);
    /// From now on the game has the makers' service, with data of its own among the first device's saves.
    void StartService();
    std::unique_ptr<Film> film;           // while one is made
    std::unique_ptr<WatchedGame> watched; // in a window, if wished
    std::unique_ptr<TextWatch> texts;     // where they are checked
    std::unique_ptr<Listener> listener;   // to its sounds

private:
    void Start();
    void KeepClocks();
    ApplicationOptions options;
    const std::string firstSaves;
    void OpenService();
    bool online = true;
    TimeSpan deviceIsAhead;
    std::optional<std::set<MapStep>> greeters;
    std::unique_ptr<ServiceProgram> service;
    std::unique_ptr<Application> application;
};

} // namespace orbrush
