#pragma once

#include "game/core/extensions.h"
#include "game/services/billing_manager.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/popup/dialog_panel.h"

#include <string>

namespace orbrush {

/// Offers a pack of boosters in the dress of its theme. The template "popups/ZibDialogPackUIPopUp" brings the
/// one that does it.
class ZibPackDialogUI : public IZibDialog {
public:
    struct Content {
        SeasonalPackManager::PackType theme = SeasonalPackManager::NONE;
        BillingManager::Currency toReward;
        DialogAnswer buttonsText; // the price
        ZibPivot pivot = ZibPivot::None;
        std::function<void()> otherwise = nullptr; // when the player doesn't want it
    };
    virtual void InitializeBoost(const Content& content) = 0;
};

} // namespace orbrush
