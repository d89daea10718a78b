#pragma once

#include "engine/motion/tween.h"
#include "game/backend/records.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/viewer_data.h"
#include "game/services/device_record.h"

#include <optional>

namespace orbrush {

/// What the player has paid on all devices, as the service rates it.
struct PurchaseSummary {
    float TierValue = 0;
    int BestTime = 0, BestDay = 0;
    static void Describe(Members& members);
};

/// Keeps the makers' service and this device informed of each other: what device this is, what its player has
/// paid on all of them, and how the makers have set the game. All that stays known over the end of the game.
class ZibasAPIUserDeviceManager : public ZibSingleton<ZibasAPIUserDeviceManager> {
public:
    static constexpr const char *PP_KEY_LAST_SAVE_DEVICE = "ZibasAPIDeviceManager.PP_KEY_LAST_SAVE_DEVICE",
                                *PP_KEY_LAST_PURCHASES = "ZibasAPIDeviceManager.PP_KEY_LAST_PURCHASES",
                                *PP_KEY_LAST_GAME = "ZibasAPIDeviceManager.PP_KEY_LAST_GAME";
    // When each is asked for again:
    static constexpr const char *EVENT_LAST_SAVED_DEVICE = "ZibasAPIDeviceManager.EVENT_LAST_SAVED_DEVICE",
                                *EVENT_LAST_FETCH_PURCHASES =
                                    "ZibasAPIDeviceManager.EVENT_LAST_FETCH_PURCHASES",
                                *EVENT_LAST_FETCH_GAME = "ZibasAPIDeviceManager.EVENT_LAST_FETCH_GAME";

    std::optional<RegisterDeviceRequest> lastFetchDevice; // as the service knows it
    std::optional<PurchaseSummary> lastFetchPurchases;
    std::optional<ConfigDownloader::Config> lastFetchConfig;

    /// Asks for whatever is due, and tells what has changed.
    void GetUserNow();
    /// Also when the makers' settings are not due yet. ConfigDownloader::ConfigUpdated tells when they are
    /// here.
    void AskForConfig();

    void Init() override;
    void RefreshPause() override;
    void Save() override;

private:
    struct GetUserRequest {
        std::string AdvId, GameId, FbEmail;
        bool OpGetDevice = false, OpGetPurchase = false, OpGetGameConfig = false;
        std::optional<RegisterDeviceRequest> ToSaveDevice;
        std::string ConfigColName = "Config";
        bool IsEmpty() const { return !OpGetDevice && !OpGetPurchase && !OpGetGameConfig && !ToSaveDevice; }
        static void Describe(Members& members);
    };
    struct GetUserResponse : APIResponse<GetUserResponse> {
        std::optional<RegisterDeviceRequest> MyDevice;
        std::optional<PurchaseSummary> MyPurchase;
        std::optional<ConfigDownloader::Config> GameConfig;
        std::optional<ViewerData> viewerData;
        static void Describe(Members& members);
    };
    GetUserRequest newGetUserRequest() const;
    void RetrievedUserDataFromCloud(const GetUserRequest& request, const GetUserResponse& response);
    void PurchasesChanged() const;
    void SaveDataToLocal();

    TweenHandle firstLook; // after the start, when nothing else has led to one
    bool dataSavePending = false;
};

} // namespace orbrush
