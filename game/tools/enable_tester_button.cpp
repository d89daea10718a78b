#include "game/tools/enable_tester_button.h"

#include "engine/app/application.h"
#include "game/core/testers/tester_right.h"
#include "game/core/testers/tester_tool.h"
#include "game/services/config/user_device_manager.h"

#include <utility>

namespace orbrush {

static const ComponentName<EnableTesterBtn> ENABLE_TESTER_BTN("EnableTesterBtn");

void EnableTesterBtn::Describe(Members& m) {
    Component::Describe(m);
    m.Add("TapDuration", &EnableTesterBtn::TapDuration);
}

void EnableTesterBtn::OnPointerDown(PointerData&) {
    clicking = true;
    totalDownTime = 0;
}

void EnableTesterBtn::OnStep() {
    if (!clicking)
        return;
    totalDownTime += float(Clock::STEP); // a level stands still behind the settings
    if (totalDownTime < TapDuration)
        return;
    clicking = false;
    if (TesterRight::IsGiven())
        return ZibTesterTool::Instance()->TogglePlayerAsTester();
    isAsking = true;
    ConfigDownloader::ConfigUpdated.Add(this, &EnableTesterBtn::AnswerCame);
    ZibasAPIUserDeviceManager::Instance()->AskForConfig();
}

/// Who was switched on as a tester before is one again by the answer alone.
void EnableTesterBtn::AnswerCame() {
    if (std::exchange(isAsking, false) && !ZibTesterTool::Instance()->IsTester())
        ZibTesterTool::Instance()->TogglePlayerAsTester();
}

} // namespace orbrush
