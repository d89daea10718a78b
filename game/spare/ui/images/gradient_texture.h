#pragma once

#include "engine/draw/material.h"
#include "engine/motion/curve.h"
#include "engine/object/component.h"

namespace orbrush {

/// Lays a gradient over all that wear a material: `<Util_TextureFromGradient mat="rainbow" grad="0:#F00
/// 1:#00F"/>`.
class Util_TextureFromGradient final : public Component {
public:
    int samples = 64; // colours across
    MaterialRef<Material> mat;
    Gradient grad;
    /// A material has one texture, whatever it is called here; none: left alone.
    std::string shaderkey = "texture";

    void GenerateTexure(int s);

    void OnEnabled() override { GenerateTexure(samples); }
    /// Changed while the game runs, it is seen at once.
    void OnMembersChanged() override;
    static void Describe(Members& members);
};

} // namespace orbrush
