#include "game/themes/theme_button.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_room.h"
#include "game/services/reports/analytics.h"
#include "game/themes/theme_ui.h"

namespace orbrush {
namespace {
const ComponentName<ThemeButton> THEME_BUTTON("ThemeButton");
const ComponentName<CharacterThemeIcon> CHARACTER_THEME_ICON("CharacterThemeIcon");
} // namespace

void ThemeButton::JoinMap() {
    MapRoom::Join({.button = "themes/ThemeButton", .group = MapGroup::Last});
}

/// The stage is large: else the screen would come without it, and show it some pictures later.
void ThemeButton::OnPointerDown(PointerData&) {
    App().pictures->Preload("themes");
}

void ThemeButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("Theme", "MapButton");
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
