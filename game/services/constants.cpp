#include "game/services/constants.h"

#include "engine/app/application.h"

namespace orbrush::Constants::Levels {
namespace {
int Here() {
    return App().world.ActiveScene().buildIndex;
}
} // namespace

bool IsMenu() {
    return Here() == MENU || Here() == CHRISTMAS_MENU;
}
bool IsMap() {
    return Here() == MAP;
}
bool IsGame() {
    return Here() == GAME || Here() == BONUS_WORLD_GAME;
}

} // namespace orbrush::Constants::Levels
