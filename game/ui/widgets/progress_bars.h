#pragma once

#include "engine/object/component.h"

namespace orbrush {

class Image;

/// What both bars share: a value between 0 and a greatest one, which is itself a share of the full bar.
class ProgressBarValue : public Component {
public:
    float MaxRange() const { return maxRange; }
    void SetMaxRange(float value); // the present value keeps its share of it
    float CurValue() const { return curValue; }
    virtual void SetCurValue(float value);

    static void Describe(Members& members);

protected:
    float maxRange = 1;
    float minRange = 0.15f;
    float curValue = 25; // until it is first set
};

/// Shows a value by the length of its fill.
class ProgressBar_Controller final : public ProgressBarValue {
public:
    Ref<Object> progressBarFill;
    float minProgressVal = 0.025f; // below, nothing is shown; above, at least minRange
    float sizeX = 100, sizeY = 20; // of the full bar
    bool HideIfZeroProgress = true;

    void SetCurValue(float value) override;

    static void Describe(Members& members);
};

/// Shows a value by how far a picture is filled.
class ProgressBar_Controller_Radial final : public ProgressBarValue {
public:
    Ref<Image> radialProgressBar;
    bool HideIfZeroProgress = true;

    void SetCurValue(float value) override;

    static void Describe(Members& members);
};

} // namespace orbrush
