#pragma once

#include "engine/draw/material.h"
#include "engine/object/component.h"

#include <vector>

namespace orbrush {

class Text;

/// Shows a control, and all on it, as locked.
class GrayoutExt final : public Component {
public:
    struct TextMaterialProperties { // before it was greyed out
        Ref<Text> text;
        MaterialRef<TextMaterial> mat;
        Color colour;
    };

    MaterialRef<Material> lockMat;
    MaterialRef<TextMaterial> textLockMat;

    void SetLocked();
    void SetUnLocked();
    bool IsSet() const { return isSet; }

    static void Describe(Members& members);

private:
    void Dress(const MaterialRef<Material>& material, float ownAlpha);

    std::vector<TextMaterialProperties> textMat;
    bool isSet = false;
};

} // namespace orbrush
