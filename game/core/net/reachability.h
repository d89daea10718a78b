#pragma once

#include "engine/base/date_time.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"

#include <optional>

namespace orbrush {

/// Whether the game is online: the device must have a network, and the trusted clock's requests must arrive.
/// The makers' service on the device itself counts as both.
class ZibReachability : public ZibSingletonUpdater<ZibReachability> {
public:
    // While nothing is known yet, neither is true.
    bool IsReachable() const { return pingStatus == Online && platformStatus == Online; }
    bool IsOffline() const { return pingStatus == Offline || platformStatus == Offline; }
    bool IsAirplaneMode(float seconds) const;
    double GetOfflineSeconds() const;

    static constexpr Notice<> InternetAvailable;
    static constexpr Notice<> InternetNotAvailable;

    /// The trusted clock tells how its requests end.
    void ReportInternetResponse(bool success);
    void ZibUpdate() override;

private:
    enum InternetStatus { Pending = 0, Offline = 1, Online = 2 };
    static constexpr int REQUIRED_OFFLINE_PINGS = 2;

    void CheckInternetChanged();

    int offlinePings = 0; // in a row
    std::optional<DateTime> offlineTime;
    InternetStatus pingStatus = Pending;
    InternetStatus platformStatus = Pending;
};

} // namespace orbrush
