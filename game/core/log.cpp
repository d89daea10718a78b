/*
 * Filters the game's messages by a shared least level and passes them to the engine's log. The
 * plain and coloured methods go through Write, which adds the colour tag and the context's path
 * and chooses the engine's level. Exception skips Write, tests the same least level itself and
 * adds a stack.
 */
#include "game/core/log.h"

#include "engine/app/application.h"
#include "engine/base/demangle.h"
#include "engine/base/log.h"

namespace orbrush {
namespace {

struct Level {
    ZibLog::LoggingLevel lowest = ZibLog::INFO;
};

void Write(ZibLog::LoggingLevel level, const std::string& message, Ref<Tracked>& context,
           const char* colour = nullptr) {
    // The levels compare as numbers: with the lowest at WARNING (2), INFO (1) is dropped and ERROR
    // (3) passes. NONE (10) lies above the others and so silences them.
    if (App().Service<Level>().lowest > level)
        return;
    std::string text = colour ? std::string("<color=") + colour + ">" + message + "</color>" : message;
    // A component is shown by the path of the object it belongs to, and an object by its own. The
    // path stays outside the colour tag.
    if (auto* component = dynamic_cast<Component*>(context.Get()))
        text += " [" + component->GetObject().Path() + "]";
    if (auto* object = dynamic_cast<Object*>(context.Get()))
        text += " [" + object->Path() + "]";
    // DEBUG and INFO both come out as Info.
    Log(level >= ZibLog::ERROR     ? LogLevel::Error
        : level >= ZibLog::WARNING ? LogLevel::Warning
                                   : LogLevel::Info,
        text);
}

} // namespace

void ZibLog::SetLoggingLevel(LoggingLevel level) {
    App().Service<Level>().lowest = level;
}

void ZibLog::Dbg(const std::string& m, Ref<Tracked> c) {
    Write(DEBUG, m, c);
}
void ZibLog::Info(const std::string& m, Ref<Tracked> c) {
    Write(INFO, m, c);
}
void ZibLog::InfoOrange(const std::string& m, Ref<Tracked> c) {
    Write(INFO, m, c, "orange");
}
void ZibLog::InfoYellow(const std::string& m, Ref<Tracked> c) {
    Write(INFO, m, c, "yellow");
}
void ZibLog::InfoGreen(const std::string& m, Ref<Tracked> c) {
    Write(INFO, m, c, "green");
}
void ZibLog::InfoBlue(const std::string& m, Ref<Tracked> c) {
    Write(INFO, m, c, "blue");
}
void ZibLog::Warn(const std::string& m, Ref<Tracked> c) {
    Write(WARNING, m, c);
}
void ZibLog::WarnOrange(const std::string& m, Ref<Tracked> c) {
    Write(WARNING, m, c, "orange");
}
void ZibLog::WarnYellow(const std::string& m, Ref<Tracked> c) {
    Write(WARNING, m, c, "yellow");
}
void ZibLog::WarnGreen(const std::string& m, Ref<Tracked> c) {
    Write(WARNING, m, c, "green");
}
void ZibLog::WarnBlue(const std::string& m, Ref<Tracked> c) {
    Write(WARNING, m, c, "blue");
}
void ZibLog::Error(const std::string& m, Ref<Tracked> c) {
    Write(ERROR, m, c);
}

void ZibLog::Exception(const std::exception& exception, Ref<Tracked>) {
    if (App().Service<Level>().lowest <= EXCEPTION)
        Log(LogLevel::Error, exception.what(), StackOfLastException());
}

} // namespace orbrush
