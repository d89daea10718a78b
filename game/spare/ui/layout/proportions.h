#pragma once

#include "engine/object/object.h"

#include <utility>

namespace orbrush {

class Image;

/// Does its work in the next frame after something has changed, and at most once in each.
class RefreshedComponent : public Component {
public:
    void QueueRefresh() { triggerRefresh = true; }
    void OnEnabled() override { QueueRefresh(); }
    void OnStep() override {
        if (std::exchange(triggerRefresh, false))
            Refresh();
    }
    static void Describe(Members& members);

protected:
    virtual void Refresh() = 0;

private:
    bool triggerRefresh = false;
};

/// Stays away from its parent's edges, all of them or the upper one.
class SetBorder : public RefreshedComponent {
public:
    float border = 100;
    bool setHeaderOnly = false;

    void SetNewBorder(float newBorder);
    void OnRectChanged() override { QueueRefresh(); }
    static void Describe(Members& members);

protected:
    void Refresh() override;
};

/// Gives the fitter beside it the proportion of the picture beside it.
class SetAspectRatio : public RefreshedComponent {
public:
    static void Describe(Members& members);

protected:
    void Refresh() override;
    /// A width for each unit of height.
    void Apply(float ratio);

private:
    float existingRatio = 0;
};

/// The same by another picture's rectangle with a border around it.
class SetTargetAspectRatio : public SetAspectRatio {
public:
    Ref<SetBorder> borderValueObj;
    Ref<Image> targetImage;

    void OnRectChanged() override { QueueRefresh(); }
    static void Describe(Members& members);

protected:
    void Refresh() override;
};

} // namespace orbrush
