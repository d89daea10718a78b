#pragma once

#include "engine/reflect/type.h"
#include "engine/ui/layout.h"

#include <vector>

namespace orbrush {

enum class SizeFit { Keep, Minimum, Preferred };
std::vector<IntegerType::Name> NamesOf(SizeFit);

/// Makes its object as large as what is on it and below it wants: a bubble around its text, a list around its
/// rows.
class ContentSizeFitter final : public LayoutPart {
public:
    SizeFit width = SizeFit::Keep, height = SizeFit::Keep;

    void Measure(int axis) override;
    static void Describe(Members& members);
};

enum class AspectMode { None, WidthSetsHeight, HeightSetsWidth, FitInParent, CoverParent };
std::vector<IntegerType::Name> NamesOf(AspectMode);

/// Keeps its object's width and height in one proportion.
class AspectRatioFitter final : public LayoutPart {
public:
    AspectMode mode = AspectMode::None;
    float aspectRatio = 1; // width / height

    void Measure(int axis) override;
    static void Describe(Members& members);
};

/// Grows as a whole until it covers its parent, and never below its own size: a backdrop.
class CoverFitter final : public LayoutPart {
public:
    void Measure(int axis) override;
};

} // namespace orbrush
