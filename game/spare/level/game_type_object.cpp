/*
 * Switches its object off when that is enabled in a level of another kind; it never switches it
 * on.
 */
#include "game/spare/level/game_type_object.h"

#include "game/services/constants.h"

namespace orbrush {

EnumNames NamesOf(GameType) {
    return {{"Normal", 0}, {"Infinte", 1}, {"CherryMonster", 2}};
}

namespace {
const ComponentName<GameTypeObject> GAME_TYPE_OBJECT("GameTypeObject");
} // namespace

void GameTypeObject::Describe(Members& m) {
    Component::Describe(m);
    m.Add("gameType", &GameTypeObject::gameType);
}

void GameTypeObject::OnEnabled() {
    // Outside of a level, or without a controller, there is no kind to compare with, so the object
    // stays.
    if (Constants::Levels::IsGame() && GameplayController::HasInstance() &&
        GameplayController::Instance()->GameType() != gameType)
        GetObject().SetActive(false);
}

} // namespace orbrush
