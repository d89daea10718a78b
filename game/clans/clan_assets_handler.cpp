#include "game/clans/clan_assets_handler.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "game/clans/clan_constants.h"

#include <algorithm>

namespace orbrush {
namespace {

Picture Find(const std::string& series, int number, int last) {
    return App().pictures->Find(series + std::to_string(std::clamp(number, 1, last)));
}

} // namespace

Picture ClanAssetsHandler::GetClanIconSpriteID(int clanIconId) {
    return Find("clans/emblem_", clanIconId, ClanConstants::CLAN_ICON_LAST_ID);
}
Picture ClanAssetsHandler::RowOf(int clanIconId) {
    return Find("clans/row_", clanIconId, ClanConstants::CLAN_ICON_LAST_ID);
}

} // namespace orbrush
