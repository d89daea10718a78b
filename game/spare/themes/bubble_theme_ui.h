#pragma once

#include "game/ui/images/zib_image.h"

namespace orbrush {

class PlaneTweener;

/// A pop-up around a TabManager. ThemeUI has taken its place.
class BubbleThemeUI final : public Component {
public:
    Ref<PlaneTweener> myTweener;

    void Show();
    void Close();
    static void Describe(Members& members);
};

/// A picture in it, on a canvas or in the world.
class BubbleThemeItem final : public ZibImage {
public:
    static void Describe(Members& members) { Component::Describe(members); }
};

} // namespace orbrush
