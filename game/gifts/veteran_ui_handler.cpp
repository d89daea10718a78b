#include "game/gifts/veteran_ui_handler.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/map/map_pop_ups.h"
#include "game/map/show_ad_popup.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<VeteranUIHandler> VETERAN_UI_HANDLER("VeteranUIHandler");

ShowAdPopup::Wait Celebrate() {
    if (Anniversary::GetCrownType().Due().empty())
        return ShowAdPopup::NOTHING;
    return ShowAdPopup::UntilClosed(MapPopUps::Show(ObjectTemplate("gifts/Anniversary")));
}

bool AllHaveArrived() {
    return !GiftUI::HasInstance() || GiftUI::Instance()->IsNotAwardingGift();
}

} // namespace

void VeteranUIHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, VeteranUIHandler, veteranRows, rowObjects, crown);
    m.Add("crowns", &VeteranUIHandler::crowns);
    ORBRUSH_REQUIRED(m, VeteranUIHandler, daysPlayed, exactDays, information, closeButton, collectButton,
                     collectText);
    m.Operation("CollectRewards", &VeteranUIHandler::CollectRewards);
}

void VeteranUIHandler::JoinMap() {
    ShowAdPopup::Ask(MapStep::Anniversary, Celebrate);
}

// --- What it shows

void VeteranUIHandler::OnEnabled() {
    const Anniversary reached = Anniversary::GetCrownType();
    if (reached.Due().empty())
        return GetObject().SetActive(false);
    closeButton->SetActive(false);
    collectText->Set(TextStrings::Get(rowIds::ID_COLLECT));
    collectButton->SetInteractable(true);
    crown->sprite = crowns.at(size_t(reached.crown));
    SetCrownDetail(reached);
    SetUI(reached);
}

void VeteranUIHandler::SetCrownDetail(const Anniversary& reached) {
    const std::string number = std::to_string(reached.years > 0 ? reached.years : reached.days);
    const std::string unit = reached.years == 0   ? TextStrings::GetCounted(rowIds::ID_DAYS, reached.days)
                             : reached.years == 1 ? TextStrings::Get(rowIds::ID_YEAR)
                                                  : TextStrings::GetCounted(rowIds::ID_YEARS, reached.years);
    daysPlayed->Set(number);
    exactDays->Set(reached.years > 0 ? number + " " + unit : number);
    information->Set(TextStrings::GetFmt(rowIds::ID_VETERAN_DESCRIPTION, number, unit));
}

void VeteranUIHandler::SetUI(const Anniversary& reached) {
    int coins = 0, hours = 0, boosters = 0; // of each kind
    for (const GiftReward& gift : reached.Gifts())
        if (gift.type == GiftType::GEMS)
            coins = gift.quantity;
        else if (gift.type == GiftType::INFINITE_LIFE)
            hours = gift.quantity / 60;
        else
            boosters = gift.quantity;
    veteranRows.at(0)->Set("+" + std::to_string(coins));
    veteranRows.at(1)->Set("+" + std::to_string(hours) + " " +
                           TextStrings::Get(hours == 1 ? rowIds::ID_HOUR : rowIds::ID_HOURS));
    veteranRows.at(2)->Set("+" + std::to_string(boosters));
    rowObjects.at(1)->SetActive(hours > 0);
    rowObjects.at(2)->SetActive(boosters > 0);
}

// --- The gifts

/// They are the player's before the first one flies.
void VeteranUIHandler::CollectRewards() {
    const std::vector<Anniversary> due = Anniversary::GetCrownType().Due();
    if (due.empty())
        return GetObject().Get<PlaneTweener>()->CloseDisable();
    collectButton->SetInteractable(false);
    std::vector<std::vector<GiftReward>> gifts;
    App().obscuredStore->Together([&] {
        for (const Anniversary& each : due) {
            gifts.push_back(each.Gifts());
            PendingGifts::Keep(gifts.back());
            each.SaveData();
        }
    });
    StartRoutine(GiveAll(due, std::move(gifts)));
}

Routine VeteranUIHandler::GiveAll(std::vector<Anniversary> due, std::vector<std::vector<GiftReward>> gifts) {
    for (size_t i = 0; i < due.size(); ++i) {
        const auto powers = std::ranges::stable_partition(gifts[i], [](const GiftReward& gift) {
            return gift.type == GiftType::GEMS || gift.type == GiftType::INFINITE_LIFE;
        });
        for (const GiftReward& gift : std::vector(gifts[i].begin(), powers.begin())) {
            GiftManager::Instance()->GivePending(gift, crown->GetObject().Position());
            co_await Until(AllHaveArrived);
        }
        GiftManager::Instance()->GivePending(std::vector(powers.begin(), powers.end()));
        co_await Until(AllHaveArrived);
        ZibFirebaseAnalytics::SendEventHit("RewardClaimed", "Anniversary Gift Claimed", NameOf(due[i].crown));
    }
    collectText->Set(TextStrings::Get(rowIds::ID_BACK));
    collectButton->SetInteractable(true);
    closeButton->SetActive(true);
}

} // namespace orbrush
