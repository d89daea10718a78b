#include "game/level/boosters/booster_pictures.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "game/core/kinds/boost_type.h"

namespace orbrush {

Picture LargeBoosterPicture(BoostType boost) {
    static const std::map<BoostType, const char*> NAMES = {
        {BoostType::Arrow, "arrow"},
        {BoostType::DoubleScore, "double_score"},
        {BoostType::ThreeBubbles, "three_bubbles"},
        {BoostType::PlusBalls, "plus_balls"},
        {BoostType::Splash, "splash"},
        {BoostType::ThunderBubble, "thunder_bubble"},
        {BoostType::Bomb, "bomb"},
        {BoostType::Magic, "magic"},
        {BoostType::PeekUp, "peek_up"},
        {BoostType::Fireball, "fireball"},
        {BoostType::Snake, "snake"},
        {BoostType::Freeze, "freeze"},
        {BoostType::Parachute, "parachute"},
        {BoostType::SuperBomb, "super_bomb"},
        {BoostType::Sheild, "shield"},
        {BoostType::DoubleCollectiable, "double_collectible"},
        {BoostType::BigBomb_Board, "big_bomb_board"},
        {BoostType::Bomb_Board, "bomb_board"},
    };
    const auto name = NAMES.find(boost);
    return name == NAMES.end() ? Picture()
                               : App().pictures->Find(std::string("boosters_large/") + name->second);
}

} // namespace orbrush
