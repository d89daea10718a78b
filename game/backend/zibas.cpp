#include "game/backend/zibas.h"

#include "game/backend/api_setting.h"
#include "game/backend/claims.h"
#include "game/backend/records.h"
#include "game/core/device/identifiers.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/string_lib.h"
#include "platform/accounts/accounts.h"
#include "platform/back_end/service_line.h"

namespace orbrush {
namespace {

const ServiceLine::Caller& Caller() {
    return App().Service<ServiceLine>().caller;
}

} // namespace

/// Whoever calls the service from now on calls as the player who was here last.
void Zibas::Init() {
    App().Service<Accounts>();
}

std::string Zibas::GameId() {
    return ZibasAPISetting::Instance().gameId;
}
std::string Zibas::FireAuthId() {
    return Caller().userId;
}
std::string Zibas::KeyOfAccount(const std::string& key) {
    return key + KEY_DELIMITER + UserId();
}
bool Zibas::IsOutOfReach() {
    return App().Service<Accounts>().IsOutOfReach();
}
bool Zibas::IsAskingForAccount() {
    return App().Service<Accounts>().IsAsking();
}
void Zibas::AskForAccount() {
    App().Service<Accounts>().TryAgain();
}
bool Zibas::IsInitialized() {
    return IsUserAuthorized() && ZibIdentifiers::Instance()->HasAdvId();
}
bool Zibas::IsReachable() {
    return ZibReachability::HasInstance() && ZibReachability::Instance()->IsReachable();
}
bool Zibas::IsAuthConnected() {
    return Caller().hasLogin || Old().hasLogin;
}

void Zibas::Activate() {
    ZibLog::WarnGreen("Zibas.Activate. FireAuth:" + TrueOrFalse(IsAuthConnected()));
    if (!IsAuthConnected())
        return;
    lastRefresh = DateTime();
    StartRoutine(Begin());
}

Routine Zibas::Begin() {
    co_await Until(IsConnected);
    ZibLog::Warn("Zibas is connected");
    OnConnected();
    co_await NextFrame();
    co_await Until([] { return !LoadRecords.IsEmpty(); }); // while the game starts
    RefreshData(true);
}

void Zibas::UserLoggedOut() {
    IdentityChanged();
    lastRefresh = DateTime();
    Activate();
}

void Zibas::RefreshData(bool first) {
    constexpr TimeSpan GAP = TimeSpan::FromMinutes(5);
    const DateTime now = App().DeviceTime();
    if (!IsAuthConnected() || !(first || now - lastRefresh > GAP || now < lastRefresh))
        return ZibLog::Warn(" ---- Ignoring RefreshData: ---- " + TrueOrFalse(first));
    lastRefresh = now;
    ZibLog::Info("----Zibas.RefreshData---" + TrueOrFalse(first));
    Claims::TellLate();
    LoadRecords(first);
}

void Zibas::RefreshPause() {
    RefreshData(false);
}

void Zibas::Save() {
    StopRoutines();
}

} // namespace orbrush
