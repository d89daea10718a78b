#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/ui/loaders/character_themes.h"

namespace orbrush {

/// Whom the player wants beside the cannon, and whom to fight on dragon levels.
class BubbleThemeManager final : public ZibSingleton<BubbleThemeManager> {
public:
    static constexpr const char *PP_KEY_CHARACTER_THEME = "CharacterTheme",
                                *PP_KEY_DRAGON_THEME = "DragonTheme";

    // Never None; Random is somebody else each time.
    CharacterTheme charTheme = CharacterTheme::None;
    EnemyTheme dragTheme = EnemyTheme::None;

    void SetTheme(CharacterTheme theme);
    void SetTheme(EnemyTheme theme);
    static constexpr Notice<> ThemeChanged;

    void Init() override;

private:
    void ApplyDefaults();
};

} // namespace orbrush
