#include "game/clans/forms/clan_edit_pop_up.h"

#include "game/clans/clan_manager.h"
#include "game/clans/forms/clan_form.h"
#include "game/economy/buy_dialog.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<ClanEditPopUp> CLAN_EDIT("ClanEditPopUp");
} // namespace

void ClanEditPopUp::Describe(Members& m) {
    Component::Describe(m);
    m.Add("form", &ClanEditPopUp::form).Required();
    m.Operation("saveButtonClicked", &ClanEditPopUp::saveButtonClicked);
    m.Operation("Close", &ClanEditPopUp::Close);
}

void ClanEditPopUp::Show(const ClanInfo& mClanInfo) {
    form->Fill(mClanInfo);
}

/// Without a network it stays open, with all that was typed.
void ClanEditPopUp::saveButtonClicked() {
    if (!form->IsValid() || BuyDialog::Instance()->ShowEnableInternet())
        return;
    ClanManager::Instance()->SendRequestToEditClan(form->Read());
    Close();
}

void ClanEditPopUp::Close() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

} // namespace orbrush
