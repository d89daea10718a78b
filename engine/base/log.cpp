#include "engine/base/log.h"

#include <cstdio>
#include <map>
#include <mutex>
#include <set>

namespace orbrush {
namespace {

struct LogState {
    std::recursive_mutex mutex;
    std::map<int, LogListener> listeners;
    std::set<std::string> seen;
    int nextId = 1;
    bool terminal = true;
    LogLevel lowest = LogLevel::Warning;
};

LogState& State() {
    static LogState* state = new LogState; // never destroyed: the last lines come from static destructors
    return *state;
}

const char* NameOf(LogLevel level) {
    switch (level) {
    case LogLevel::Info:
        return "info";
    case LogLevel::Warning:
        return "warning";
    default:
        return "error";
    }
}

} // namespace

void Log(LogLevel level, const std::string& text, const std::string& stack) {
    LogState& state = State();
    std::lock_guard lock(state.mutex);
    if (state.terminal && level >= state.lowest)
        std::fprintf(stderr, "%s: %s\n%s", NameOf(level), text.c_str(), stack.c_str());
    auto listeners = state.listeners; // a listener may remove itself
    for (auto& [id, listener] : listeners)
        listener(level, text, stack);
}

void LogInfo(const std::string& text) {
    Log(LogLevel::Info, text);
}
void LogWarning(const std::string& text) {
    Log(LogLevel::Warning, text);
}
void LogError(const std::string& text) {
    Log(LogLevel::Error, text);
}

void LogOnce(LogLevel level, const std::string& text) {
    {
        std::lock_guard lock(State().mutex);
        if (!State().seen.insert(text).second)
            return;
    }
    Log(level, text);
}

int AddLogListener(LogListener listener) {
    std::lock_guard lock(State().mutex);
    int id = State().nextId++;
    State().listeners[id] = std::move(listener);
    return id;
}

void RemoveLogListener(int id) {
    std::lock_guard lock(State().mutex);
    State().listeners.erase(id);
}

void SetLogToTerminal(LogLevel lowest, bool on) {
    std::lock_guard lock(State().mutex);
    State().lowest = lowest;
    State().terminal = on;
}

} // namespace orbrush
