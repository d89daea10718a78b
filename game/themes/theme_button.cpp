#include "game/themes/theme_button.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/store/preference_store.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/services/reports/analytics.h"
#include "game/themes/theme_ui.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<ThemeButton> THEME_BUTTON("ThemeButton");
const ComponentName<CharacterThemeIcon> CHARACTER_THEME_ICON("CharacterThemeIcon");

constexpr const char* PP_LOOKED_AT = "ThemeButton.LookedAt"; // the newest level at that time

bool HasAnybodyCome() {
    const int lookedAt = App().plainStore->GetInt(PP_LOOKED_AT);
    return std::ranges::any_of(ItemsOf(ThemeTab::CHARACTER), [=](const ThemeItem& character) {
        const int level = UnlockLevelOf(character).value_or(0);
        return level > lookedAt && level <= UnlockManager::MaxLevelUnlocked();
    });
}
} // namespace

void ThemeButton::JoinMap() {
    MapRoom::Join({.button = "themes/ThemeButton", .group = MapGroup::Last});
}

/// "!" until the player has seen who can stand beside the cannon now.
void ThemeButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    GetObject().Get<MapButtonState>()->ShowMark(HasAnybodyCome());
}

/// The stage is large: else the screen would come without it, and show it some pictures later.
void ThemeButton::OnPointerDown(PointerData&) {
    App().pictures->Preload("themes");
}

void ThemeButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("Theme", "MapButton");
    App().plainStore->SetInt(PP_LOOKED_AT, UnlockManager::MaxLevelUnlocked());
    GetObject().Get<MapButtonState>()->ShowMark(false);
    MapPopUps::Show(ObjectTemplate("themes/ThemeUI"))->Get<ThemeUI>()->Show();
}

void CharacterThemeIcon::OnCreated() {
    BubbleThemeManager::ThemeChanged.Add(this, &CharacterThemeIcon::ShowIcon);
}

void CharacterThemeIcon::ShowIcon() {
    const CharacterTheme chosen = BubbleThemeManager::Instance()->charTheme;
    GetObject().Get<Image>()->sprite = SpriteLoader::Instance()->GetCharacterIcon(
        chosen == CharacterTheme::Random ? UnlockManager::Instance()->GetRandomUnlockedCharacter() : chosen);
}

} // namespace orbrush
