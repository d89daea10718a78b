/*
 * Joins two signals into one state: whether the device has a network, which ZibUpdate polls, and
 * how requests end, which ReportInternetResponse is told. Each calls CheckInternetChanged only
 * when its own signal has changed, and that sends the notices.
 */
#include "game/core/net/reachability.h"

#include "game/core/log.h"
#include "game/core/time/unbiased_time.h"
#include "platform/network/network.h"

namespace orbrush {

bool ZibReachability::IsAirplaneMode(float seconds) const {
    // Stricter than IsOffline: both signals must be Offline, and for longer than `seconds`.
    return pingStatus == Offline && platformStatus == Offline && GetOfflineSeconds() > double(seconds);
}

double ZibReachability::GetOfflineSeconds() const {
    return offlineTime ? (App().DeviceTime() - *offlineTime).TotalSeconds() : 0;
}

void ZibReachability::ZibUpdate() {
    if (pingStatus != Online && HasServiceHere())
        ReportInternetResponse(true);
    const InternetStatus now = HasNetwork() || HasServiceHere() ? Online : Offline;
    if (now == platformStatus)
        return;
    // The network is back but the last requests failed, so a new one is asked for at once to bring
    // the other signal up to date.
    if (now == Online && pingStatus == Offline && ZibUnbiasedTime::HasInstance())
        ZibUnbiasedTime::Instance()->PingTimeServerNow(false);
    platformStatus = now;
    CheckInternetChanged();
}

void ZibReachability::ReportInternetResponse(bool success) {
    success |= HasServiceHere();
    offlinePings = success ? 0 : offlinePings + 1;
    // After being Online, one failure gives Pending and the second in a row Offline; a single
    // success goes straight back to Online.
    const InternetStatus now = success ? Online : offlinePings >= REQUIRED_OFFLINE_PINGS ? Offline : Pending;
    if (now == pingStatus)
        return;
    pingStatus = now;
    CheckInternetChanged();
}

void ZibReachability::CheckInternetChanged() {
    if (IsOffline()) {
        offlineTime = App().DeviceTime();
        ZibLog::WarnGreen("---- InternetNotAvailable -----");
        // With one signal Pending and the other Online neither branch runs, so a single failed
        // request sends no notice.
        InternetNotAvailable();
    } else if (IsReachable()) {
        offlineTime.reset();
        ZibLog::WarnGreen("---- InternetAvailable -----");
        InternetAvailable();
    }
}

} // namespace orbrush
