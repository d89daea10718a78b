#pragma once

#include "engine/object/ref.h"

#include <exception>
#include <string>

namespace orbrush {

/// The one logging front of the game's code, with a global least level.
class ZibLog {
public:
    enum LoggingLevel { DEBUG = 0, INFO = 1, WARNING = 2, ERROR = 3, EXCEPTION = 4, NONE = 10 };

    static void SetLoggingLevel(LoggingLevel level);

    /// `context` is the object that a message is about: its path is written behind it.
    static void Dbg(const std::string& message, Ref<Tracked> context = nullptr);
    static void Info(const std::string& message, Ref<Tracked> context = nullptr);
    static void InfoOrange(const std::string& message, Ref<Tracked> context = nullptr);
    static void InfoYellow(const std::string& message, Ref<Tracked> context = nullptr);
    static void InfoGreen(const std::string& message, Ref<Tracked> context = nullptr);
    static void InfoBlue(const std::string& message, Ref<Tracked> context = nullptr);
    static void Warn(const std::string& message, Ref<Tracked> context = nullptr);
    static void WarnOrange(const std::string& message, Ref<Tracked> context = nullptr);
    static void WarnYellow(const std::string& message, Ref<Tracked> context = nullptr);
    static void WarnGreen(const std::string& message, Ref<Tracked> context = nullptr);
    static void WarnBlue(const std::string& message, Ref<Tracked> context = nullptr);
    static void Error(const std::string& message, Ref<Tracked> context = nullptr);
    static void Exception(const std::exception& exception, Ref<Tracked> context = nullptr);
};

} // namespace orbrush
