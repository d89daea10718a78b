#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"
#include "engine/object/object.h"
#include "game/services/seasonal_pack_manager.h"

namespace orbrush {

class ZibText;

/// A part of an offer that wears the pack's own picture or colour.
class PackThemeItem final : public Component {
public:
    bool isColor = false; // it is tinted, not replaced
    Picture welcome, premium, christmas;
    Color welcomeCol{1, 1, 1, 1}, premiumCol{1, 1, 1, 1}, christmasCol{1, 1, 1, 1};

    void SetTheme(SeasonalPackManager::PackType packType);
    static void Describe(Members& members);
};

/// The line that says how many like the pack.
class SpecialPackExtras final : public Component {
public:
    Ref<ZibText> MotivationText;

    void SetTexts();
    /// The same numbers each time.
    static std::string GetWelcomePackBannerText();

    void OnEnabled() override { SetTexts(); }
    static void Describe(Members& members);
};

} // namespace orbrush
