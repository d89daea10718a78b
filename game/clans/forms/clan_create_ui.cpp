#include "game/clans/forms/clan_create_ui.h"

#include "engine/ui/selectable.h"
#include "game/backend/zibas.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_price.h"
#include "game/clans/finder/clan_options_handler.h"
#include "game/clans/forms/clan_form.h"
#include "game/clans/random_clan_name_util.h"
#include "game/clans/while_open.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<ClanCreateUI> CLAN_CREATE("ClanCreateUI");
} // namespace

void ClanCreateUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanCreateUI, form, normalTxt, redTxt, clanCreateButton, wait);
    m.Operation("CreateClanClicked", &ClanCreateUI::CreateClanClicked);
}

void ClanCreateUI::OnEnabled() {
    ItemManager::GemsChanged.Add(this, &ClanCreateUI::GemsChanged);
    GemsChanged();
    form->HideErrorMessages();
    if (!std::exchange(isFilled, true))
        ProposeClan();
}

void ClanCreateUI::OnDisabled() {
    ItemManager::GemsChanged.Remove(this, &ClanCreateUI::GemsChanged);
}

/// The last emblem is left for those who choose it.
void ClanCreateUI::ProposeClan() {
    form->Fill(
        {.Name = RandomClanNameUtil::GetRandomName(),
         .IconId = App().random.Range(ClanConstants::CLAN_ICON_FIRST_ID, ClanConstants::CLAN_ICON_LAST_ID),
         .MinLevel = ClanConstants::requiredLvlArray.front(),
         .Type = form->Read().Type});
}

void ClanCreateUI::GemsChanged() {
    const bool isEnough = ClanPrice::IsOnItsWay() || ItemManager::Gems() >= ClanConstants::CLAN_CREATE_COST;
    normalTxt->SetActive(isEnough);
    redTxt->SetActive(!isEnough);
}

void ClanCreateUI::CreateClanClicked() {
    if (!Zibas::IsInitialized())
        return ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_INTERNAL_ERROR));
    if (!form->IsValid() || BuyDialog::Instance()->ShowEnableInternet())
        return;
    if (!ClanPrice::IsOnItsWay() && !ItemManager::Instance()->HaveEnoughGems(ClanConstants::CLAN_CREATE_COST,
                                                                             ReasonLabel::CreateClan, true))
        return GetObject().GetAbove<ClanOptionsHandler>()->LeaveForShop();
    ShowSending(true);
    ClanManager::Instance()->SendRequestToCreateClans(form->Read(),
                                                      WhileOpen(this, &ClanCreateUI::OnSuccess));
}

void ClanCreateUI::ShowSending(bool isSending) {
    clanCreateButton->SetInteractable(!isSending);
    wait->SetActive(isSending);
}

void ClanCreateUI::OnSuccess(bool success) {
    ShowSending(false);
    if (!success)
        ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_CLAN_CREATION_FAILED));
}

} // namespace orbrush
