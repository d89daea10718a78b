#pragma once

#include "engine/motion/curve.h"
#include "game/core/singleton.h"
#include "game/themes/theme_item.h"
#include "game/ui/input/button.h"

namespace orbrush {

class CharactersUI;
class FillingFigure;
class PlaneTweener;
class RandomCharacterThemeDisplay;
class TabButton;
class TotalStarButton;
class ZibText;

/// Where the player chooses who stands beside the cannon, and whom to fight. Birds and animals only show
/// themselves.
class ThemeUI final : public ZibSingletonScene<ThemeUI> {
public:
    using TabType = ThemeTab;

    Ref<PlaneTweener> themePlane;
    Ref<ZibText> nameText, lockDesc;
    Ref<FillingFigure> lockedImg;
    Curve unlockFillCurve; // from the share of levels to that of colour
    Ref<Object> lockObj, selectObj, selectedObj;
    Ref<CharactersUI> podium;
    Ref<RandomCharacterThemeDisplay> randomChar;
    Ref<TotalStarButton> totalStarButton;
    std::vector<Ref<TabButton>> tabButtons;

    void Show() { ShowTheme(TabType::CHARACTER); }
    void ShowTheme(TabType tab);
    void TabClicked(TabType tab);
    void Next() { Step(1); }
    void Prev() { Step(-1); }
    void SelectClicked();
    void UnlockPremiumCharacter();
    void Close();

    /// How far the player has come from the last character's level to this one's.
    static float UnlockProgress(CharacterTheme theme);

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Step(int by);
    void ShowItem();
    void ShowFigure(const ThemeItem& item);
    void ClearItem();
    ThemeItem Shown() const { return ItemsOf(selectedTab)[index]; }

    TabType selectedTab = TabType::NONE;
    size_t index = 0;
};

/// One of its tabs. The chosen one is larger and lies over its neighbours.
class TabButton final : public ZibButtonBase {
public:
    ThemeTab me = ThemeTab::NONE;
    Picture selected, unselected;
    Ref<Object> title; // on the banner: words for the first tab, pictures for the others

    void Show(ThemeTab selectedTab);

    void OnClick() override;
    static void Describe(Members& members);
};

} // namespace orbrush
