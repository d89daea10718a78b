#include "game/economy/bubble_theme_manager.h"

#include "engine/store/obscured_store.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {

void BubbleThemeManager::Init() {
    dragTheme = EnemyTheme(App().obscuredStore->GetInt(PP_KEY_DRAGON_THEME));
    SetTheme(CharacterTheme(App().obscuredStore->GetInt(PP_KEY_CHARACTER_THEME)));
}

/// Also for what a save of another version may hold.
void BubbleThemeManager::ApplyDefaults() {
    if (charTheme != CharacterTheme::Random && !Extensions::IsSpecific(charTheme))
        charTheme = UnlockManager::Instance()->IsUnlocked(CharacterTheme::PlrCharacter_2)
                        ? CharacterTheme::Random
                        : CharacterTheme::PlrCharacter_1;
    if (!Extensions::IsSpecific(dragTheme))
        dragTheme = EnemyTheme::Random;
}

void BubbleThemeManager::SetTheme(CharacterTheme theme) {
    charTheme = theme;
    ApplyDefaults();
    App().obscuredStore->SetInt(PP_KEY_CHARACTER_THEME, int(charTheme));
    ThemeChanged();
}

void BubbleThemeManager::SetTheme(EnemyTheme theme) {
    dragTheme = theme;
    ApplyDefaults();
    App().obscuredStore->SetInt(PP_KEY_DRAGON_THEME, int(dragTheme));
    ThemeChanged();
}

} // namespace orbrush
