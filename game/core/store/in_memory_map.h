#pragma once

#include "game/core/singleton.h"

#include <any>
#include <map>
#include <string>

namespace orbrush {

/// Facts that must survive a change of scene, but not the end of the game.
class InMemoryMap : public ZibSingleton<InMemoryMap> {
public:
    template <class T> void Set(const std::string& key, T value) { map[key] = std::move(value); }
    /// Ask for the type that was stored: any other throws.
    template <class T> T Get(const std::string& key, T defaultValue = {}) const {
        auto known = map.find(key);
        return known == map.end() ? defaultValue : std::any_cast<T>(known->second);
    }

private:
    std::map<std::string, std::any> map;
};

} // namespace orbrush
