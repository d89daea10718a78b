#pragma once

#include <cstdlib>
#include <ctime>
#include <map>
#include <optional>
#include <string>

namespace orbrush {

/// Changes variables of the environment for the time that it exists.
class Environment {
public:
    explicit Environment(const std::map<std::string, const char*>& values) {
        for (const auto& [name, value] : values) {
            const char* known = std::getenv(name.c_str());
            before[name] = known ? std::optional<std::string>(known) : std::nullopt;
            Set(name, value);
        }
    }
    ~Environment() {
        for (const auto& [name, value] : before)
            Set(name, value ? value->c_str() : nullptr);
    }

private:
    static void Set(const std::string& name, const char* value) {
        value ? setenv(name.c_str(), value, 1) : unsetenv(name.c_str());
        tzset(); // a time zone is heeded only then
    }
    std::map<std::string, std::optional<std::string>> before;
};

} // namespace orbrush
