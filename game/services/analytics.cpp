#include "game/services/analytics.h"

#include "engine/app/application.h"
#include "platform/analytics/analytics.h"

namespace orbrush {

void ZibFirebaseAnalytics::SendLowMemoryHit(const std::string& lastEvent, const std::string& sceneName,
                                            const std::string& adNetwork) {
    App().Service<Analytics>().Log(
        {"LowMemory", {{"Category", lastEvent}, {"Name", sceneName}, {"Source", adNetwork}}});
}

} // namespace orbrush
