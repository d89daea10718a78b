#include "game/tournament/screens/tourney_popup_manager.h"

#include "game/tournament/screens/tourney_reward_popup_view.h"
#include "game/tournament/screens/tourney_reward_view.h"
#include "game/tournament/screens/tourney_windows.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/zib_text.h"

#include <vector>

namespace orbrush {
namespace {
struct Windows {
    std::vector<Ref<Object>> shown;
};
} // namespace

Ref<Object> TourneyPopUpManager::Show(const ObjectTemplate& window) {
    return App().Service<Windows>().shown.emplace_back(PopUps::Show(window));
}

void TourneyPopUpManager::HideAll() {
    for (const Ref<Object>& window : std::exchange(App().Service<Windows>().shown, {}))
        if (window)
            window->Destroy();
}

void TourneyPopUpManager::GiveTourneyReward() {
    if (const Ref<TourneyRewardPopupView> rewards = App().world.Find<TourneyRewardPopupView>())
        rewards->GiveRewards();
}

Ref<Object> TourneyPopUpManager::ShowWelcomePopUp() {
    ZibasTournamentManager::SetIsTourneyUnlocked();
    return Show(PopUpAssetLoader::GetTourneyWelcomePopUp());
}

void TourneyPopUpManager::ShowTourneyMessageUI(const std::string& msg) {
    Show(PopUpAssetLoader::GetTourneyMessagePopUp())->Get<TourneyMsgPopUp>()->msgText->Set(msg);
}

void TourneyPopUpManager::ShowNoNetworkPopUp() {
    Show(PopUpAssetLoader::GetTourneyNoNetworkPopUp());
}

void TourneyPopUpManager::ShowHelpPopUp() {
    Show(PopUpAssetLoader::GetTourneyHelpPopUp());
}

Ref<Object> TourneyPopUpManager::ShowRewardPopUp() {
    return ZibasTournamentManager::IsRewardPending() ? Show(PopUpAssetLoader::GetTourneyRewardPopUp())
                                                     : nullptr;
}

} // namespace orbrush
