#include "game/clans/clan_price.h"

#include "engine/store/obscured_store.h"
#include "game/clans/clan_constants.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"

namespace orbrush {

bool ClanPrice::IsOnItsWay() {
    return App().obscuredStore->GetInt(PP_ON_ITS_WAY) > 0;
}

bool ClanPrice::Pay() {
    constexpr int PRICE = ClanConstants::CLAN_CREATE_COST;
    if (IsOnItsWay())
        return true;
    App().obscuredStore->Together([] {
        App().obscuredStore->SetInt(PP_ON_ITS_WAY, PRICE); // who shows the price asks when the coins change
        if (!ItemManager::Instance()->TrySpendGems(PRICE, ReasonLabel::CreateClan, true))
            App().obscuredStore->DeleteKey(PP_ON_ITS_WAY);
    });
    App().obscuredStore->Secure();
    return IsOnItsWay();
}

void ClanPrice::Settle(bool isFounded) {
    if (!IsOnItsWay())
        return;
    App().obscuredStore->Together([isFounded] {
        if (!isFounded)
            ItemManager::Instance()->GiveBack(App().obscuredStore->GetInt(PP_ON_ITS_WAY));
        App().obscuredStore->DeleteKey(PP_ON_ITS_WAY);
    });
}

} // namespace orbrush
