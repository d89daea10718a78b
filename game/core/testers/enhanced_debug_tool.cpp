#include "game/core/testers/enhanced_debug_tool.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"

#include <utility>

namespace orbrush {
namespace {
constexpr const char* PP_DATE = "dateAndTimeLastSessionTime";
} // namespace

EnhancedDebugTool::Switches& EnhancedDebugTool::Now() {
    return App().Service<Switches>();
}

DateTime EnhancedDebugTool::dateAndTime() {
    return ZibJsonConvert::DeserializeObscuredPrefs(PP_DATE, App().DeviceTime().ToLocal());
}

void EnhancedDebugTool::SetDateAndTime(DateTime date) {
    ZibJsonConvert::SerializeObscuredPrefs(PP_DATE, date);
}

DateTime EnhancedDebugTool::SetDate() {
    EventDataChanges(true);
    return dateAndTime();
}

void EnhancedDebugTool::EventDataChanges(bool changed) {
    Now().isTesterChangingMetaTime = Now().isTesterChangingUniqueDays = changed;
}

int64_t EnhancedDebugTool::localTimeEvent() {
    return std::exchange(Now().pendingJump, 0);
}

} // namespace orbrush
