#pragma once

#include "engine/base/date_time.h"

#include <cstdint>
#include <functional>
#include <map>
#include <string>

namespace orbrush {

/// Values that the makers change from afar, as texts by key. What is in force stays so over the end of the
/// game. Reached by App().Service<RemoteConfig>().
///
/// In place of the makers' service stand two files: one that comes with the game, and one in the player's
/// folder, whose values go first: {"ad_gap": 50, "enable_pass": false}.
class RemoteConfig {
public:
    static constexpr const char *FILE_NAME = "remote_config.json",
                                *MAKERS_FILE = "service/remote_config.json"; // below the resources
    using Values = std::map<std::string, std::string>;

    RemoteConfig();

    /// What a key gives until a value for it has come.
    void SetDefaults(Values values) { defaults = std::move(values); }

    enum class FetchStatus { Pending, Success, Failure };
    enum class FailureReason { None, Error, Throttled };
    struct Fetched {
        FetchStatus status = FetchStatus::Pending;
        FailureReason reason = FailureReason::None;
        DateTime time;           // of this fetch
        DateTime throttledUntil; // no fetch succeeds before
    };
    /// Asks for the newest values. They wait until they are activated.
    void Fetch(std::function<void(const Fetched&)> done);
    void ActivateFetched() { Activate(fetched); }
    /// Puts values in force, in place of all that came before.
    void Activate(Values values);

    /// How the service behaves, for tests.
    struct Service {
        float seconds = 0.5f; // until it answers
        Fetched answer{FetchStatus::Success};
    } service;

    /// Whether the makers have sent a value for it.
    bool IsSent(const std::string& key) const { return active.contains(key); }
    /// Empty for an unknown key.
    std::string GetText(const std::string& key) const;

    // How a text reads as a flag or a number. They throw std::invalid_argument when it doesn't.
    static bool ToBool(const std::string& text);
    static int64_t ToLong(const std::string& text);

private:
    Fetched Answer();
    Values defaults, fetched, active;
};

} // namespace orbrush
