#pragma once

#include "game/spare/ui/images/resource_image_blinker.h"
#include "game/ui/loaders/character_themes.h"

namespace orbrush {

/// Goes through the still pictures of a character.
class CharacterThemeImageBlinker final : public ResourceImageBlinker {
public:
    CharacterTheme me = CharacterTheme::PlrCharacter_1;
    void OnEnabled() override;
    static void Describe(Members& members);
};

/// And through those of an enemy.
class DragonImageBlinker final : public ResourceImageBlinker {
public:
    EnemyTheme me = EnemyTheme::Minion_First;
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
