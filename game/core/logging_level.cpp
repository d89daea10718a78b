/*
 * Makes the level settable from scene data: the component is registered by name, its member is
 * described, and the level names are matched to their numbers.
 */
#include "game/core/logging_level.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<ZibLoggingLevel> ZIB_LOGGING_LEVEL("ZibLoggingLevel");

std::vector<IntegerType::Name> NamesOf(ZibLog::LoggingLevel) {
    return {{"DEBUG", ZibLog::DEBUG}, {"INFO", ZibLog::INFO},           {"WARNING", ZibLog::WARNING},
            {"ERROR", ZibLog::ERROR}, {"EXCEPTION", ZibLog::EXCEPTION}, {"NONE", ZibLog::NONE}};
}

void ZibLoggingLevel::Describe(Members& members) {
    // Keeps the members that the base class describes; the component adds its own to them.
    Component::Describe(members);
    members.Add("level", &ZibLoggingLevel::level);
}

} // namespace orbrush
