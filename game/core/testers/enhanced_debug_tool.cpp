#include "game/core/testers/enhanced_debug_tool.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

struct Speed {
    bool isChosen = false;
    float multiplier = 1;
};

} // namespace

bool& EnhancedDebugTool::testIsTimeScalingEnable() {
    return App().Service<Speed>().isChosen;
}

float& EnhancedDebugTool::SpeedMultiplier() {
    return App().Service<Speed>().multiplier;
}

bool EnhancedDebugTool::IS_DEVICE_TIME() {
    return App().obscuredStore->GetBool("LTUT_TestKey");
}

bool EnhancedDebugTool::changeSystemDate() {
    return App().obscuredStore->GetBool("TimeChangedTestKey");
}

DateTime EnhancedDebugTool::SetDate() {
    return ZibJsonConvert::DeserializeObscuredPrefs("dateAndTimeLastSessionTime",
                                                    App().DeviceTime().ToLocal());
}

bool EnhancedDebugTool::IsOldUnpaidUser() {
    return App().obscuredStore->GetBool("OldUserTestKEY");
}

} // namespace orbrush
