#pragma once

#include "game/core/singleton.h"
#include "game/ui/loaders/character_themes.h"

#include <string>
#include <vector>

namespace orbrush {

/// The figures of the characters, for `Skeleton` to show:
/// skeleton->SetFigure(loader->GetSkeletonData(theme)). Which these are stands in
/// resources/settings/skeletons.json.
class SpineLoader : public ZibSingletonSafe<SpineLoader> {
public:
    /// In the Christmas season players are dressed for it, where they have something to wear. Empty when
    /// there is no such character.
    std::string GetSkeletonData(CharacterTheme theme) const;
    /// The same in everyday clothes. Pictures of the character have this name, too.
    std::string FigureOf(CharacterTheme theme) const;
    std::string GetSkeletonData(EnemyTheme theme) const;
    std::string GetSkeletonData(RescueBirdTheme theme) const;
    std::string GetSkeletonData(Animals theme) const;

    void Init() override;

private:
    struct Figures {
        std::vector<std::string> players, enemies, birds, animals; // in the order of the themes
        static void Describe(Members& members);
    };
    Figures figures;
};

} // namespace orbrush
