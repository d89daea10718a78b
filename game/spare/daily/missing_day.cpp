#include "game/spare/daily/missing_day.h"

#include "engine/object/component_type.h"
#include "game/services/adv_manager.h"
#include "game/ui/popup/plane_tweener.h"

#include <utility>

namespace orbrush {
namespace {
constexpr const char* DAILY_REWARD_SAVING_MISSING_DAY = "Daily_Reward_Saving_Missing_Day";
const ComponentName<DailyRewardMissingDayHandler> MISSING_DAY("DailyRewardMissingDayHandler");
} // namespace

void DailyRewardMissingDayHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("planeTweener", &DailyRewardMissingDayHandler::planeTweener).Required();
    m.Operation("SecureMissingDay", &DailyRewardMissingDayHandler::SecureMissingDay);
    m.Operation("Reset", &DailyRewardMissingDayHandler::Reset);
}

void DailyRewardMissingDayHandler::Show(Action newOnSecureMissingDay, Action newOnReset) {
    onSecureMissingDay = std::move(newOnSecureMissingDay);
    onReset = std::move(newOnReset);
    planeTweener->Show();
}

void DailyRewardMissingDayHandler::CloseAnd(Action* action) {
    planeTweener->Close([this, action] {
        const Action call = std::exchange(*action, nullptr);
        onSecureMissingDay = onReset = nullptr; // exactly one of them
        if (call)
            call();
    });
}

void DailyRewardMissingDayHandler::SecureMissingDay() {
    const Ref<DailyRewardMissingDayHandler> self(this);
    const auto close = [self](Action DailyRewardMissingDayHandler::*action) {
        if (self)
            self->CloseAnd(&((*self).*action));
    };
    AdvManager::ShowRewardedVideo(
        {DAILY_REWARD_SAVING_MISSING_DAY},
        [close] { close(&DailyRewardMissingDayHandler::onSecureMissingDay); },
        [close] { close(&DailyRewardMissingDayHandler::onReset); });
}

void DailyRewardMissingDayHandler::Reset() {
    CloseAnd(&onReset);
}

} // namespace orbrush
