#pragma once

#include "game/core/asset_bundle_manager.h"

#include <string>

namespace orbrush {

/// Every pop-up that doesn't stand in a scene, by name. Copy what you get: it is false when there is none.
class PopUpAssetLoader {
    using Name = const std::string&;
    static Ref<ZibAssetBundleManager> Bundles() { return ZibAssetBundleManager::Instance(); }

public:
    // Dialogs
    static ObjectTemplate GetDialogUIPopUp() { return Bundles()->GetPopUp("ZibDialogUIPopUp"); }
    static ObjectTemplate GetExitDialogPopUp() { return Bundles()->GetPopUp("ZibDialogExitPopUp"); }
    static ObjectTemplate GetBuyDialogUIPopUp() { return Bundles()->GetPopUp("ZibDialogBuyUIPopUp"); }
    static ObjectTemplate GetConfirmationPopup() { return Bundles()->GetPopUp("ConfirmationPopup"); }

    // Tournament
    static ObjectTemplate GetTourneyWelcomePopUp() {
        return Bundles()->GetTourneyPopup("TourneyWelcomePopUp");
    }
    static ObjectTemplate GetTourneyFlagPopUp() { return Bundles()->GetTourneyPopup("FlagChangePopUp"); }
    static ObjectTemplate GetTourneyRewardPopUp() { return Bundles()->GetTourneyPopup("TourneyRewardPopup"); }
    static ObjectTemplate GetTourneyMessagePopUp() {
        return Bundles()->GetTourneyPopup("TourneyMessagePopup");
    }
    static ObjectTemplate GetTourneyNoNetworkPopUp() {
        return Bundles()->GetTourneyPopup("TourneyNoNetworkPopup");
    }
    static ObjectTemplate GetTourneyHelpPopUp() {
        return Bundles()->GetTourneyPopup("TourneyHelpScreenUI[Off]");
    }
    static ObjectTemplate GetAvtaarSelectionPopup() {
        return Bundles()->GetTourneyPopup("AvtaarSelectionPopup[Off]");
    }
    static ObjectTemplate GetNameEditorPopup() { return Bundles()->GetTourneyPopup("NameEditorPopup[On]"); }

    // Accounts
    static ObjectTemplate GetFBConnectUIPopUp() { return Bundles()->GetPopUp("FBConnectUIPopUp"); }
    static ObjectTemplate GetMailConnectPopUp() { return Bundles()->GetNonRegularPopup("MailConnectPopUp"); }
    static ObjectTemplate GetMultipleLoginIssuePopUp() {
        return Bundles()->GetNonRegularPopup("MultipleLoginInfoPopup");
    }

    // Rewards and unlocks
    static ObjectTemplate GetDailyLoginRewardPopUp() {
        return Bundles()->GetPopUp("DailyRewardSection - New");
    }
    static ObjectTemplate GetUnlockUI() { return Bundles()->GetNonRegularPopup("UnlockUI"); }
    static ObjectTemplate GetPreLevelBallReward(int id) { return Numbered("PrelevelBallReward_V", id); }
    static ObjectTemplate GetRewardMultiplierMeter(int id) { return Numbered("MeterOffer_", id); }
    static ObjectTemplate GetSpinWheelReward(int id) { return Numbered("Offer_", id); }

    // Shop
    static ObjectTemplate GetCrossPromoPopUp() { return Bundles()->GetStorePopUp("CrossPromoUI"); }
    static ObjectTemplate GetStorePopup(Name popupName) { return Bundles()->GetStorePopUp(popupName); }
    static ObjectTemplate GetWelcomePackPopup(Name popupName) { return Bundles()->GetPopUp(popupName); }
    static ObjectTemplate GetSpecialThemePopup(Name popupName) { return Bundles()->GetThemePopUp(popupName); }
    static ObjectTemplate GetSubscriptionPopUp(Name popupName) {
        return Bundles()->GetSubscriptionPopUp(popupName);
    }

    // Families whose callers know the names
    static ObjectTemplate GetMultiplayerRacePopUp(Name popupName) {
        return Bundles()->GetMultiplayerRacePopUp(popupName);
    }
    static ObjectTemplate GetCandyPopup(Name popupName) { return Bundles()->GetCandyPopup(popupName); }
    static ObjectTemplate GetLoveTalePopUp(Name popupName) { return Bundles()->GetLoveTalePopUp(popupName); }
    static ObjectTemplate GetRateUsPopUp(Name popupName) { return Bundles()->GetRateUsPopUp(popupName); }
    static ObjectTemplate GetAimSettingPopUp(Name popupName) { return Bundles()->GetPopUp(popupName); }
    static ObjectTemplate GetRewardVideoPreRollPopUp(Name popupName) {
        return Bundles()->GetPopUp(popupName);
    }
    static ObjectTemplate GetUpdateUIPopUp(Name popupName) { return Bundles()->GetPopUp(popupName); }
    static ObjectTemplate GetTutorialPopUp(Name popupName) { return Bundles()->GetTutorialPopUp(popupName); }
    static ObjectTemplate GetProfilePopUp(Name popupName) { return Bundles()->GetProfilePopUp(popupName); }

private:
    static ObjectTemplate Numbered(const char* name, int id) {
        return Bundles()->GetGameSceneAsset(name + std::to_string(id));
    }
};

} // namespace orbrush
