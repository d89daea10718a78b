#pragma once

#include "game/core/singleton.h"
#include "game/ui/input/button.h"
#include "game/ui/touch/scrollable_items.h"

#include <functional>

namespace orbrush {

class PlaneTweener;
class ScrollView;

/// What the boosters and the special bubbles do, in a list. It is made anew each time.
class HelpScreenUI : public ZibSingletonSafe<HelpScreenUI> {
public:
    static constexpr const char* resourceName = "HelpScreenContent";

    void Show();

private:
    Ref<Object> content;
};

class HelpScreenUIContent final : public Component {
public:
    Ref<ScrollableItemsManager> manager;
    Ref<ScrollView> scrollRect;

    void Show();
    void Close();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    static std::vector<ScrollableItem> Items();
    void LanguageChanged() { manager->Show(Items()); }
};

class HelpScreenUIButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

/// How the game is played, on one panel.
class HowToPlayHelp : public ZibSingletonSafe<HowToPlayHelp> {
public:
    Ref<PlaneTweener> myTweener;

    void Show(std::function<void()> whenClosed = nullptr);
    void Close();

    void Init() override;
    static void Describe(Members& members);

private:
    std::function<void()> onClose;
};

class HowToPlayHelpButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
