#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace orbrush {

/// Values that the makers change from afar, as texts by key. Reached by App().Service<RemoteConfig>().
class RemoteConfig {
public:
    using Values = std::map<std::string, std::string>;

    /// What a key gives until a value for it has come.
    void SetDefaults(Values values) { defaults = std::move(values); }
    /// Puts values in force, in place of all that came before.
    void Activate(Values values) { active = std::move(values); }

    /// Empty for an unknown key.
    std::string GetText(const std::string& key) const;

    // How a text reads as a flag or a number. They throw std::invalid_argument when it doesn't.
    static bool ToBool(const std::string& text);
    static int64_t ToLong(const std::string& text);

private:
    Values defaults, active;
};

} // namespace orbrush
