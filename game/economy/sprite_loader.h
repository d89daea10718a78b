#pragma once

#include "game/core/singleton.h"
#include "game/ui/loaders/character_themes.h"
#include "game/ui/loaders/sprite_catalogue.h"

namespace orbrush {

enum class BubbleType;
enum class BoostType;

/// The pictures of the catalogue, also by what the game's rules call things. Where there is none, an empty
/// one.
class SpriteLoader : public ZibSingletonSafe<SpriteLoader>, public SpriteCatalogue {
public:
    /// The button of a level on the map: each region has its own colour.
    const LevelButtonThemeSet& GetLevel(int level) const;
    Picture GetBubbleSprite(BubbleType bubbleType) const;
    Picture GetBoostIconSprite(BoostType boostType) const;
    /// The face of a character: the picture of its figure's name in the folder "icons".
    Picture GetCharacterIcon(CharacterTheme theme) const;

    void Init() override;
    static void Describe(Members& members) { Component::Describe(members); }
};

} // namespace orbrush
