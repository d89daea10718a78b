/*
 * Builds the path of a character's seasonal texture from its name and the current theme, and asks
 * the loader for it if such a picture exists; otherwise it just leaves a debug message.
 */
#include "game/level/characters/seasonal_character_handler.h"

#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/loaders/resource_loader.h"

namespace orbrush {

static const ComponentName<SeasonalCharacterHandler> SEASONAL_CHARACTER_HANDLER("SeasonalCharacterHandler");

void SeasonalCharacterHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("characterName", &SeasonalCharacterHandler::characterName);
}

void SeasonalCharacterHandler::UpdatePlayableCharactersTextures() const {
    const SeasonalPackManager& seasons = *SeasonalPackManager::Instance();
    // Christmas goes before the named theme. With characterName "Fox" the path is then
    // characters/Fox/Xmas/Fox.
    const std::string themeName = seasons.IsChristmas ? "Xmas" : seasons.GetThemeName();
    const std::string path = "characters/" + characterName + "/" + themeName + "/" + characterName;
    if (App().pictures->Has(path))
        ResourceLoader::GetTexture(path);
    else
        ZibLog::Dbg("There is nothing for " + themeName + " at " + path);
}

} // namespace orbrush
