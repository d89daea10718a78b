#pragma once

#include "engine/draw/material.h"
#include "engine/object/object.h"
#include "game/themes/theme_item.h"

namespace orbrush {

class Skeleton;
class TweenMe;

/// The podium of the theme screen: one figure at a time, alive. Nobody stands still for long.
class CharactersUI final : public Component {
public:
    Ref<Skeleton> figure;
    Ref<TweenMe> entrance; // of whoever is new
    Ref<Object> stranger;  // stands there for those who are yet to be met
    MaterialRef<Material> lockedLook;

    void Show(const ThemeItem& item, bool showTweenEffect);
    void ShowStranger();
    void CloseAll();
    void Cheer();

    void OnStep() override;
    static void Describe(Members& members);

private:
    void PlayOneOf(const std::vector<std::string>& animations);
    float untilNextMove = 0; // seconds
};

} // namespace orbrush
