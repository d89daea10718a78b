#pragma once

#include "engine/draw/image.h"
#include "game/core/updater.h"
#include "game/ui/effects/prefab_spawner.h"
#include "game/ui/input/button.h"
#include "game/ui/text/zib_text.h"

/// The hearts of screens that speak of lives. Nobody counts lives: these show what their templates say.
namespace orbrush {

class LifeCounter : public Component {
public:
    Ref<ZibText> label;
    Ref<PrefabSpawner> spawner;
    bool showTotal = false;
    static void Describe(Members& members);
};

class LifeTimer : public ZibUpdater {
public:
    Ref<ZibText> lifeCountText, lifeTimerText;
    Ref<Image> heartIcon;
    Ref<Object> infiniteImg;
    Picture normalIcon, infiniteIcon;
    static void Describe(Members& members);
};

class LifePurchasedButton : public ZibButtonInteractable {};

class MaxLifeCounter : public ZibText {};

} // namespace orbrush
