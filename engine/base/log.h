#pragma once

#include <functional>
#include <string>

namespace orbrush {

enum class LogLevel { Info, Warning, Error };

/// Everything that is worth a line goes through here: to the terminal, and to whoever listens
/// (crash reports, the driver, tests). Safe to call from any thread.
void Log(LogLevel level, const std::string& text, const std::string& stack = {});
void LogInfo(const std::string& text);
void LogWarning(const std::string& text);
void LogError(const std::string& text);

/// Logs a text only the first time it is seen: for faults that would repeat in every frame.
void LogOnce(LogLevel level, const std::string& text);

using LogListener = std::function<void(LogLevel, const std::string& text, const std::string& stack)>;
/// Returns an id for RemoveLogListener. Listeners are called on the thread that logs.
int AddLogListener(LogListener listener);
void RemoveLogListener(int id);

/// The terminal can be switched off: the driver prints its own.
void SetLogToTerminal(LogLevel lowest, bool on);

} // namespace orbrush
