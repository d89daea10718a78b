#include "game/social/rating/rate_dialog.h"

#include "engine/store/preference_store.h"
#include "game/core/library_setting.h"
#include "game/core/net/reachability.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/map/show_ad_popup.h"
#include "game/progress/played_level.h"
#include "game/social/rating/rate_dialog_ui.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "platform/rating/app_rating.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<RateDialog> RATE_DIALOG("RateDialog");

constexpr int RATE_LEVELS[] = {41, 150, 650, 1150};
constexpr int POP_UPS = 5;
constexpr float THANKS_TIME = 2; // seconds
constexpr const char* PP_LEVEL_ASKED = "RateDialog.LevelAsked";

bool IsTime() {
    const AppRating& rating = App().Service<AppRating>();
    if (!ZibReachability::Instance()->IsReachable() || ZibLibSetting::IsAmazon() || rating.HasRated())
        return false;
    const int level = PlayedLevel::Now().level;
    const bool isNewLevel = std::ranges::find(RATE_LEVELS, level) != std::end(RATE_LEVELS) &&
                            App().plainStore->GetInt(PP_LEVEL_ASKED) != level;
    return rating.IsPromptDue() || isNewLevel;
}

/// Once at a level, however often the player comes back to the map.
ShowAdPopup::Wait Ask() {
    if (!RateDialog::HasInstance() || !IsTime())
        return ShowAdPopup::NOTHING;
    App().plainStore->SetInt(PP_LEVEL_ASKED, PlayedLevel::Now().level);
    const Ref<RateDialogUI> popUp = RateDialog::Instance()->Prompt();
    return popUp ? ShowAdPopup::UntilClosed(&popUp->GetObject()) : ShowAdPopup::NOTHING;
}

} // namespace

void RateDialog::JoinMap() {
    ShowAdPopup::Ask(MapStep::Rating, Ask);
}

Ref<RateDialogUI> RateDialog::Prompt() {
    const std::string number = std::to_string(1 + App().random.Range(0, POP_UPS));
    const Ref<Object> popUp = PopUps::Show(PopUpAssetLoader::GetRateUsPopUp(number), GetObject());
    content = popUp ? popUp->Get<RateDialogUI>() : nullptr;
    if (content)
        content->Show();
    return content;
}

Routine RateDialog::GiveLater(GiftReward gift) {
    co_await Seconds(THANKS_TIME);
    GiftManager::Instance()->GivePending(gift);
}

} // namespace orbrush
