#pragma once

#include "game/core/extensions.h"
#include "game/services/billing_manager.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/popup/dialog_panel.h"

#include <string>

namespace orbrush {

/// Offers a pack of boosters in the dress of its theme. Answers with the price, as every offer does. The
/// template "popups/ZibDialogPackUIPopUp" brings the one that does it.
class ZibPackDialogUI : public IZibDialog {
public:
    struct Content {
        SeasonalPackManager::PackType theme = SeasonalPackManager::NONE;
        BillingManager::Currency toReward;
        std::string buttonsText; // the price
        ZibPivot pivot = ZibPivot::None;
    };
    virtual void InitializeBoost(const Content& content) = 0;
};

} // namespace orbrush
