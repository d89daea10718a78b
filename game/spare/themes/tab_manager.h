#pragma once

#include "engine/object/object.h"
#include "game/themes/theme_item.h"

namespace orbrush {

class CharactersUI;
class Image;
class ZibText;

/// A plainer ThemeUI for part of a screen: the same four kinds of friends, without a stage.
class TabManager final : public Component {
public:
    using TabType = ThemeTab;

    Ref<ZibText> tabText, nameText, lockDesc;
    Ref<Image> lockedImg;
    Ref<Object> lockObj, selectObj, selectedObj;
    Ref<CharactersUI> display;
    TabType selectedTab = TabType::CHARACTER;

    static std::string GetName(TabType tab); // only the first one has a name
    void TabClicked(TabType tab);
    void Show();
    void Next() { Step(1); }
    void Prev() { Step(-1); }
    void SelectClicked();
    void Close();

    ThemeItem Shown() const;
    static void Describe(Members& members);

private:
    std::vector<ThemeItem> Items() const;
    void Step(int by);
    size_t index = 0;
};

/// Is seen while its tab is chosen.
class TabVisibilityItem final : public Component {
public:
    ThemeTab me = ThemeTab::NONE;

    bool IsItMe(ThemeTab selected) const { return selected == me; }
    void TabValueChanged(ThemeTab selected);
    static void Describe(Members& members);
};

} // namespace orbrush
