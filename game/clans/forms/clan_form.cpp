#include "game/clans/forms/clan_form.h"

#include "engine/draw/image.h"
#include "engine/ui/input_field.h"
#include "game/clans/clan_assets_handler.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "game/clans/random_clan_name_util.h"
#include "game/clans/while_open.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ClanForm> CLAN_FORM("ClanForm");
constexpr auto& LEVELS = ClanConstants::requiredLvlArray;

/// The first one for a level that is none of them.
int StepOf(int level) {
    const auto found = std::find(LEVELS.begin(), LEVELS.end(), level);
    return found == LEVELS.end() ? 0 : int(found - LEVELS.begin());
}

void ShowError(ZibText& label, const std::string& error) {
    label.Set(error);
    label.GetObject().SetActive(!error.empty());
}

} // namespace

void ClanForm::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanForm, clanIcon, clanNameInputField, clanDescriptionInputField, errorMsgTxt_Name,
                     errorMsgTxt_Description, errorMsgTxt_RequierdLevel, clanTypeTxt, minimumRequiredLevelTxt,
                     _leftClanTypeBtn, _rightClanTypeBtn, _leftRequiredLevelBtn, _rightRequiredLevelBtn);
    m.Operation("SetClanType", &ClanForm::SetClanType);
    m.Operation("IncreaseRequiredLevel", &ClanForm::IncreaseRequiredLevel);
    m.Operation("DecreaseRequiredLevel", &ClanForm::DecreaseRequiredLevel);
    m.Operation("ChooseClanIcon", &ClanForm::ChooseClanIcon);
    m.Operation("GetRandomClanName", &ClanForm::GetRandomClanName);
    m.Operation("HideErrorMessages", &ClanForm::HideErrorMessages);
}

void ClanForm::Fill(const ClanInfo& mine) {
    clan = mine;
    clanNameInputField->SetText(clan.Name);
    clanDescriptionInputField->SetText(clan.Description);
    ShowIcon(clan.IconId);
    MoveRequiredLevel(0);
}

ClanInfo ClanForm::Read() const {
    ClanInfo typed = clan;
    typed.Name = clanNameInputField->Text();
    typed.Description = clanDescriptionInputField->Text();
    return typed;
}

bool ClanForm::IsValid() {
    ClanFormErrors errors;
    const bool isValid = ClanManager::Instance()->IsValidClanCreation(Read(), errors);
    ShowError(*errorMsgTxt_Name, errors.name);
    ShowError(*errorMsgTxt_Description, errors.description);
    ShowError(*errorMsgTxt_RequierdLevel, errors.level);
    return isValid;
}

void ClanForm::HideErrorMessages() {
    for (const Ref<ZibText>& label : {errorMsgTxt_Name, errorMsgTxt_Description, errorMsgTxt_RequierdLevel})
        ShowError(*label, "");
}

void ClanForm::SetClanType() {
    clan.Type = clan.Type == CLAN_TYPE::Open ? CLAN_TYPE::Closed : CLAN_TYPE::Open;
    ShowChoices();
}

void ClanForm::MoveRequiredLevel(int steps) {
    clan.MinLevel = LEVELS[size_t(std::clamp(StepOf(clan.MinLevel) + steps, 0, int(LEVELS.size()) - 1))];
    HideErrorMessages();
    ShowChoices();
}

/// An arrow leads only to where there is something.
void ClanForm::ShowChoices() {
    const bool isOpen = clan.Type == CLAN_TYPE::Open;
    clanTypeTxt->Set(TextStrings::Get(isOpen ? rowIds::ID_OPEN : rowIds::ID_CLAN_CLOSED));
    _leftClanTypeBtn->SetInteractable(!isOpen);
    _rightClanTypeBtn->SetInteractable(isOpen);
    minimumRequiredLevelTxt->Set(std::to_string(clan.MinLevel));
    _leftRequiredLevelBtn->SetInteractable(clan.MinLevel != LEVELS.front());
    _rightRequiredLevelBtn->SetInteractable(clan.MinLevel != LEVELS.back());
}

void ClanForm::ChooseClanIcon() {
    ClanUIController::ShowClanIconSelectPopUp(WhileOpen(this, &ClanForm::ShowIcon));
}

void ClanForm::ShowIcon(int iconId) {
    clan.IconId = iconId;
    clanIcon->sprite = ClanAssetsHandler::GetClanIconSpriteID(iconId);
}

void ClanForm::GetRandomClanName() {
    clanNameInputField->SetText(RandomClanNameUtil::GetRandomName());
    HideErrorMessages();
}

} // namespace orbrush
