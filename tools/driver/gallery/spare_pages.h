#pragma once

#include "engine/object/component.h"
#include "game/ui/loaders/character_themes.h"

namespace orbrush {

class BabyBirds;
class BubbleThemeUI;

/// What no screen of the game uses today, but can be looked at here.
class OffersPage final : public Component {
public:
    void ShowBooster();
    void ShowFriend();
    void ShowCoins();
    static void Describe(Members& members);
};

/// They live in the world, before the page.
class BabyBirdsPage final : public Component {
public:
    void Free(RescueBirdTheme theme);

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    Ref<BabyBirds> birds;
};

/// Sets all who live on it in motion.
class CreaturesPage final : public Component {
public:
    Ref<BubbleThemeUI> theme;

    void ShowThemes();

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
