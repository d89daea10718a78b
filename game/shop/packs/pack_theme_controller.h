#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"
#include "engine/draw/material.h"
#include "game/services/seasonal_pack_manager.h"

namespace orbrush {

class ZibText;

/// A part of an offer that is there for one pack only, or stands and is written otherwise in each.
class PackThemeUIController final : public Component {
public:
    // What it sees to
    bool setActive = false, position = false, setFont = false, setFontColor = false;

    SeasonalPackManager::PackType uiTheme = SeasonalPackManager::NONE; // the pack that shows it
    Vec2 pos_welcome, pos_premimum, pos_christmas;
    Ref<ZibText> textElement;
    MaterialRef<TextMaterial> welcomeFont, premiumFont, christmasFont;
    Color welcomeTextColor{1, 1, 1, 1}, premiumTextColor{1, 1, 1, 1}, christmasTextColor{1, 1, 1, 1};

    void SetTheme(SeasonalPackManager::PackType pack);
    static void Describe(Members& members);
};

} // namespace orbrush
