#include "game/shop/packs/starter_pack_ui.h"

#include "engine/object/component_type.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<StarterPackUI> STARTER_PACK_UI("StarterPackUI");

void StarterPackUI::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, StarterPackUI, MediumPackCoins, MediumPackPrice, WorthText);
}

void StarterPackUI::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void StarterPackUI::ZibUpdate() {
    const bool isKnown = BillingManager::IsBillingConnected();
    for (size_t i = 0; i < GetObject().ChildCount(); ++i)
        GetObject().Child(i).SetActive(isKnown);
    if (!isKnown)
        return;
    constexpr const char* MEDIUM = BillingManager::Ids::GOLD_M;
    const int coins = BillingManager::Instance()->GetRewardNumber(MEDIUM, false).Gold;
    MediumPackCoins->Set(TextStrings::GetFmt(rowIds::ID_COINS, coins));
    WorthText->Set(TextStrings::Get(rowIds::ID_WORTH));
    MediumPackPrice->Set(BillingManager::GetPrice(MEDIUM));
}

} // namespace orbrush
