#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

/// Has at hand what a character wears in the present season: "characters/fox/Xmas/fox".
class SeasonalCharacterHandler final : public Component {
public:
    std::string characterName;

    void UpdatePlayableCharactersTextures() const;

    void OnEnabled() override { UpdatePlayableCharactersTextures(); }
    static void Describe(Members& members);
};

} // namespace orbrush
