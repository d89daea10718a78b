#include "game/ads/ump_manager.h"

#include "engine/app/application.h"
#include "engine/motion/tween.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/services/adv_manager.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "platform/ads/consent.h"

namespace orbrush {
namespace {

const RemoteSwitch ENABLE_UMP("enable_ump", false);

struct Progress {
    int retryCount = 0; // updates that failed in a row
    bool isFormShownInThisSession = false;
    bool isQuestionOpen = false; // it came up while a level was played
};

Progress& State() {
    return App().Service<Progress>();
}

} // namespace

bool UMPManager::CanRequestAds() {
    return !ENABLE_UMP || App().Service<AdConsent>().CanRequestAds();
}

void UMPManager::AskAgain() {
    App().Service<AdConsent>().ShowForm([](const auto&) { AdvManager::VideosChanged(); });
}

void UMPManager::Initialize() {
    if (ENABLE_UMP && !State().isFormShownInThisSession && ZibReachability::HasInstance() &&
        !ZibReachability::Instance()->IsOffline())
        UpdateConsentInformation();
}

void UMPManager::AskWhatIsOpen() {
    if (ENABLE_UMP && State().isQuestionOpen)
        AskPlayer();
}

void UMPManager::UpdateConsentInformation() {
    App().Service<AdConsent>().Update([](const std::optional<std::string>& error) {
        if (!error) {
            State().retryCount = 0;
            return AskPlayer();
        }
        if (State().retryCount >= maxRetries)
            return ZibLog::Error("Fail: Could not update consent: " + *error);
        ++State().retryCount;
        ZibLog::Info("Retrying to update consent information. Attempt " + std::to_string(State().retryCount) +
                     " of " + std::to_string(maxRetries) + ": " + *error);
        Tween().After(retryDelay, &UMPManager::UpdateConsentInformation);
    });
}

void UMPManager::AskPlayer() {
    State().isQuestionOpen = Constants::Levels::IsGame();
    if (State().isQuestionOpen)
        return;
    App().Service<AdConsent>().LoadAndShowFormIfRequired([](const std::optional<std::string>& error) {
        if (error)
            return ZibLog::Error("LoadAndShowConsentFormIfRequired error :" + *error);
        State().isFormShownInThisSession = true;
        AdvManager::VideosChanged(); // whoever wants one asks again
    });
}

} // namespace orbrush
