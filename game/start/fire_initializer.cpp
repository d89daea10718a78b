#include "game/start/fire_initializer.h"

#include "engine/object/routine.h"
#include "game/accounts/login/fire_auth_manager.h"
#include "game/core/log.h"
#include "game/services/config/fire_config_manager.h"
#include "game/services/fire.h"
#include "game/services/push/push_notification.h"
#include "game/services/reports/analytics_manager.h"
#include "platform/back_end/back_end.h"

namespace orbrush {
namespace {

using Start = void (*)();

template <class T> void Wrapper() {
    ZibLog::Dbg(T::Instance()->GetObject().name);
}

const Start WRAPPERS[] = {Wrapper<ZibFireAuthManager>, Wrapper<ZibFireAnalyticsManager>,
                          Wrapper<ZibFireConfigManager>, Wrapper<ZibFirePushNotification>};

} // namespace

void ZibFireInitializer::Init() {
    ZibLog::Dbg("The back-end platform is being checked");
    const BackEnd& platform = App().Service<BackEnd>();
    platform.CheckDependencies([self = Ref<ZibFireInitializer>(this), &platform](BackEnd::Status status) {
        if (!self)
            return;
        ZibFire::State().IsAvailable = status == BackEnd::Status::Available;
        if (!ZibFire::State().IsAvailable)
            return ZibLog::Error("The back-end platform can't be used: " + std::to_string(int(status)));
        ZibLog::Dbg("The back-end platform is there: " + platform.appName);
        self->StartRoutine(self->LoadFirebaseCor());
    });
}

Routine ZibFireInitializer::LoadFirebaseCor() {
    co_await NextFrame();
    if (!ZibFire::State().IsAvailable || ZibFire::State().isInitialized)
        co_return;
    co_await Seconds(DELAY);
    for (Start start : WRAPPERS) {
        start();
        co_await Seconds(DELAY);
    }
    ZibFire::State().isInitialized = true;
    ZibFireAnalyticsManager::Instance()->PlatformIsReady();
    GetObject().Destroy();
}

} // namespace orbrush
