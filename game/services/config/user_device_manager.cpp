#include "game/services/config/user_device_manager.h"

#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/core/device/identifiers.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/store/json_convert.h"
#include "game/core/string_lib.h"
#include "game/core/time/event_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/location_reader.h"
#include "game/services/social/sp_facebook.h"

namespace orbrush {
namespace {

constexpr float DELAY_REGISTER = 10, DELAY_SAVE = 1; // seconds
constexpr float REFRESH_HOURS_SAVE_DEVICE = 24, REFRESH_HOURS_PURCHASE = 168, REFRESH_HOURS_GAME = 12;

template <class T> bool IsDue(const char* timer, const std::optional<T>& known) {
    return !known || ZibEventManager::Instance()->IsReady(timer, true);
}

/// Keeps a part of a reply, when it was asked for and has come.
template <class T>
bool Take(bool wasAsked, const std::optional<T>& sent, std::optional<T>& known, const char* timer,
          float hours) {
    if (!wasAsked || !sent)
        return false;
    known = sent;
    ZibEventManager::Instance()->ResetRegisterEventHours(timer, hours);
    return true;
}

template <class T> void Store(const char* key, const std::optional<T>& known) {
    if (known)
        ZibJsonConvert::SerializeObscuredPrefs(key, known);
}

} // namespace

// --- What travels

void PurchaseSummary::Describe(Members& m) {
    m.Add("TierValue", &PurchaseSummary::TierValue);
    m.Add("BestTime", &PurchaseSummary::BestTime);
    m.Add("BestDay", &PurchaseSummary::BestDay);
}

void ZibasAPIUserDeviceManager::GetUserRequest::Describe(Members& m) {
    m.Add("AdvId", &GetUserRequest::AdvId);
    m.Add("GameId", &GetUserRequest::GameId);
    m.Add("FbEmail", &GetUserRequest::FbEmail).LeaveOutWhenEmpty();
    m.Add("OpGetDevice", &GetUserRequest::OpGetDevice);
    m.Add("OpGetPurchase", &GetUserRequest::OpGetPurchase);
    m.Add("ToSaveDevice", &GetUserRequest::ToSaveDevice);
    m.Add("OpGetGameConfig", &GetUserRequest::OpGetGameConfig);
    m.Add("ConfigColName", &GetUserRequest::ConfigColName);
}

void ZibasAPIUserDeviceManager::GetUserResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("MyDevice", &GetUserResponse::MyDevice);
    m.Add("MyPurchase", &GetUserResponse::MyPurchase);
    m.Add("GameConfig", &GetUserResponse::GameConfig);
    m.Add("viewerData", &GetUserResponse::viewerData);
}

// --- When

void ZibasAPIUserDeviceManager::Init() {
    const auto read = [](const char* key, auto& known) {
        known = ZibJsonConvert::DeserializeObscuredPrefs<std::remove_reference_t<decltype(known)>>(key);
    };
    read(PP_KEY_LAST_SAVE_DEVICE, lastFetchDevice);
    read(PP_KEY_LAST_PURCHASES, lastFetchPurchases);
    read(PP_KEY_LAST_GAME, lastFetchConfig);
    PurchasesChanged();
    firstLook = Tween(this).After(DELAY_REGISTER, [this] { RefreshPause(); }).SetRealTime();
}

/// The makers may have taken back a tester's right, and by his clock it may never be time to ask for it.
/// Settings that a kill has kept from being saved are due at once, whatever their timer says.
void ZibasAPIUserDeviceManager::RefreshPause() {
    firstLook.Cancel();
    if (ConfigDownloader::IsTester())
        AskForConfig();
    else if (IsDue(EVENT_LAST_FETCH_GAME, lastFetchConfig))
        GetUserNow();
}

void ZibasAPIUserDeviceManager::Save() {
    firstLook.Cancel();
    SaveDataToLocal();
}

// --- The call

ZibasAPIUserDeviceManager::GetUserRequest ZibasAPIUserDeviceManager::newGetUserRequest() const {
    GetUserRequest request{.AdvId = ZibIdentifiers::Instance()->ZibAdvertiserId(),
                           .GameId = Zibas::GameId(),
                           .OpGetDevice = IsDue(EVENT_LAST_SAVED_DEVICE, lastFetchDevice),
                           .OpGetPurchase = IsDue(EVENT_LAST_FETCH_PURCHASES, lastFetchPurchases),
                           .OpGetGameConfig = IsDue(EVENT_LAST_FETCH_GAME, lastFetchConfig)};
    if (const Ref<SPFacebook> network = SPFacebook::Instance();
        network->IsLoggedIn() && network->s_CurrentUser)
        request.FbEmail = network->s_CurrentUser->Email;
    RegisterDeviceRequest device;
    device.Initialize();
    if (!lastFetchDevice || device.HasNewDataToUpload(*lastFetchDevice)) {
        if (lastFetchDevice)
            device.RemoveDuplicates(*lastFetchDevice);
        request.ToSaveDevice = device;
        request.OpGetDevice = true;
    }
    return request;
}

void ZibasAPIUserDeviceManager::GetUserNow() {
    const GetUserRequest request = newGetUserRequest();
    if (request.IsEmpty() || !ZibIdentifiers::Instance()->HasAdvId())
        return ZibLog::Error(std::string("ZibasGetUserReader: Not Reading User Data: ") +
                             (request.IsEmpty() ? "False" : "True"));
    if (ZibReachability::Instance()->IsOffline())
        return;
    StartRoutine(
        CallService<GetUserResponse>(ZibasAPI::USER_DEVICE_API, request, [this, request](const auto& answer) {
            ZibLog::Info("GetUserReader: Success= " + TrueOrFalse(answer.arrived));
            answer.LogRefusal("GetUserReader");
            if (answer)
                RetrievedUserDataFromCloud(request, *answer);
        }));
}

void ZibasAPIUserDeviceManager::AskForConfig() {
    ZibEventManager::Instance()->DeRegisterEvent(EVENT_LAST_FETCH_GAME);
    GetUserNow();
}

void ZibasAPIUserDeviceManager::RetrievedUserDataFromCloud(const GetUserRequest& request,
                                                           const GetUserResponse& response) {
    Take(request.OpGetDevice, response.MyDevice, lastFetchDevice, EVENT_LAST_SAVED_DEVICE,
         REFRESH_HOURS_SAVE_DEVICE);
    if (Take(request.OpGetPurchase, response.MyPurchase, lastFetchPurchases, EVENT_LAST_FETCH_PURCHASES,
             REFRESH_HOURS_PURCHASE))
        PurchasesChanged();
    if (Take(request.OpGetGameConfig, response.GameConfig, lastFetchConfig, EVENT_LAST_FETCH_GAME,
             REFRESH_HOURS_GAME))
        ConfigDownloader::Instance()->ConfigDownloaded(lastFetchConfig);
    ZibLocationReader::Instance()->LocationFetched(response.viewerData);
    dataSavePending = true;
    Tween(this).After(DELAY_SAVE, [this] { SaveDataToLocal(); }).SetRealTime();
}

void ZibasAPIUserDeviceManager::PurchasesChanged() const {
    AdvManager::GlobalTierValue() = lastFetchPurchases ? lastFetchPurchases->TierValue : 0;
}

/// They may come while the player plays, and one of them is long.
void ZibasAPIUserDeviceManager::SaveDataToLocal() {
    if (!std::exchange(dataSavePending, false))
        return;
    Store(PP_KEY_LAST_SAVE_DEVICE, lastFetchDevice);
    Store(PP_KEY_LAST_PURCHASES, lastFetchPurchases);
    Store(PP_KEY_LAST_GAME, lastFetchConfig);
}

} // namespace orbrush
