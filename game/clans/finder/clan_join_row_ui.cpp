#include "game/clans/finder/clan_join_row_ui.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/clans/clan_assets_handler.h"
#include "game/clans/clan_constants.h"
#include "game/clans/clan_ui_controller.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<ClanJoinRowUI> CLAN_ROW("ClanJoinRowUI");
} // namespace

void ClanJoinRowUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanJoinRowUI, ground, clanIcon, clanName, clanCapacity);
    m.Operation("ShowClanDetailsUI", &ClanJoinRowUI::ShowClanDetailsUI);
}

void ClanJoinRowUI::SetData(const ClanInfo& clanInfo) {
    mClanInfo = clanInfo;
    ground->sprite = ClanAssetsHandler::RowOf(clanInfo.IconId);
    clanIcon->sprite = ClanAssetsHandler::GetClanIconSpriteID(clanInfo.IconId);
    clanName->Set(clanInfo.Name);
    clanCapacity->Set(std::to_string(clanInfo.TotalMembers) + "/" +
                      std::to_string(ClanConstants::GetClanMaximumCapacity()));
}

void ClanJoinRowUI::ShowClanDetailsUI() {
    ClanUIController::ShowClanInfoUI(mClanInfo);
}

} // namespace orbrush
