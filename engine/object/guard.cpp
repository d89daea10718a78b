#include "engine/object/guard.h"

#include "engine/base/demangle.h"
#include "engine/base/log.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <exception>

namespace orbrush {

void LogCaught(const std::string& where) {
    std::string stack = StackOfLastException();
    try {
        throw;
    } catch (const std::exception& error) {
        Log(LogLevel::Error, where + ": " + error.what(), stack);
    } catch (...) {
        Log(LogLevel::Error, where + ": something unknown was thrown", stack);
    }
}

void LogCaught(const Component& component, const char* hook) {
    LogCaught(component.GetObject().Path() + ", " + component.GetType().name + "." + hook);
}

} // namespace orbrush
