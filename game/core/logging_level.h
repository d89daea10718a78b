#pragma once

#include "engine/object/component.h"
#include "engine/reflect/type.h"
#include "game/core/log.h"

#include <vector>

namespace orbrush {

/// Sets how much is logged once its scene has begun: `<ZibLoggingLevel level="DEBUG"/>`.
class ZibLoggingLevel final : public Component {
public:
    ZibLog::LoggingLevel level = ZibLog::INFO;

    void OnStarted() override { ZibLog::SetLoggingLevel(level); }
    static void Describe(Members& members);
};

std::vector<IntegerType::Name> NamesOf(ZibLog::LoggingLevel);

} // namespace orbrush
