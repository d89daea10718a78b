#include "game/clans/forms/select_clan_icon_pop_up.h"

#include "engine/draw/image.h"
#include "game/clans/clan_assets_handler.h"
#include "game/clans/clan_constants.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<ClanIconChangeButton> ICON_BUTTON("ClanIconChangeButton");
const ComponentName<SelectClanIconPopUp> ICON_POP_UP("SelectClanIconPopUp");
} // namespace

void ClanIconChangeButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("icon", &ClanIconChangeButton::icon).Required();
}

void ClanIconChangeButton::Set(int _iconId, std::function<void(int)> onClose) {
    clanIconId = _iconId;
    OnClose = std::move(onClose);
    icon->sprite = ClanAssetsHandler::GetClanIconSpriteID(clanIconId);
}

void ClanIconChangeButton::OnClick() {
    ZibButtonInteractable::OnClick();
    OnClose(clanIconId);
}

void SelectClanIconPopUp::Describe(Members& m) {
    Component::Describe(m);
    m.Add("buttonTemplate", &SelectClanIconPopUp::buttonTemplate).Required();
    m.Operation("Close", &SelectClanIconPopUp::Close);
}

void SelectClanIconPopUp::Show(std::function<void(int iconId)> onClanIconSelected) {
    const Object& button = buttonTemplate->GetObject();
    for (int id = ClanConstants::CLAN_ICON_FIRST_ID; id <= ClanConstants::CLAN_ICON_LAST_ID; ++id) {
        const Ref<Object> copy = button.Copy(button.GetParent());
        copy->name = "Emblem" + std::to_string(id);
        copy->Get<ClanIconChangeButton>()->Set(id, [=, this](int chosen) {
            Close();
            onClanIconSelected(chosen);
        });
        copy->SetActive(true);
    }
}

void SelectClanIconPopUp::Close() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

} // namespace orbrush
