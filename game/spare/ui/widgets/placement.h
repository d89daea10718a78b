#pragma once

#include "engine/draw/sorting_layer.h"
#include "engine/object/object.h"

/// Small parts of templates that set in which order and where something stands.
namespace orbrush {

/// Among the pop-ups.
class SetLayerOrder final : public Component {
public:
    void OnStarted() override;
};

/// Sorts all sprites below it into one layer, whenever it is asked to.
class SetSpriterSortingLayer final : public Component {
public:
    bool updateNow = false;
    SortingLayer sortingLayer{"Animals"};

    void Set();

    void OnStep() override;
    static void Describe(Members& members);
};

/// As high as the main camera.
class SetPosToCamera final : public Component {
public:
    void FollowY(const Object& dest);

    void OnEnabled() override;
};

/// Stands lower on longer screens.
class SetSquirrelPositionOffset final : public Component {
public:
    static constexpr float ipad = 1.333333f, iphone = 1.666667f; // height / width
    float IPAD_DES = -0.28f, IPHONE_DES = -0.5f;

    void OnEnabled() override;
    static void Describe(Members& members);
};

/// Notes a scale for whoever looks for it.
class SetScale final : public Component {
public:
    float scale = 1;
    static void Describe(Members& members);
};

} // namespace orbrush
