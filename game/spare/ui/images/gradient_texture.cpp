/*
 * Samples a gradient into a picture one pixel high and makes that the texture of a material. This
 * happens on enabling, and again when a member changes while the component is active.
 */
#include "game/spare/ui/images/gradient_texture.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<Util_TextureFromGradient> UTIL_TEXTURE_FROM_GRADIENT("Util_TextureFromGradient");

uint32_t PixelOf(const Color& color) {
    // Clamped so that no part spills into the bits of its neighbour; adding 0.5 rounds to the
    // nearest, so 0.5 becomes 128 and not 127.
    auto part = [](float value) { return uint32_t(Clamp(value, 0, 1) * 255 + 0.5f); };
    return part(color.a) << 24 | part(color.r) << 16 | part(color.g) << 8 | part(color.b);
}

} // namespace

void Util_TextureFromGradient::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, Util_TextureFromGradient, samples, mat, grad, shaderkey);
}

void Util_TextureFromGradient::OnMembersChanged() {
    if (IsActiveAndEnabled())
        GenerateTexure(samples);
}

void Util_TextureFromGradient::GenerateTexure(int s) {
    if (s <= 0 || shaderkey.empty())
        return;
    Pixels row(s, 1);
    // Dividing by s - 1 puts the outer pixels on the gradient's ends: 5 samples lie at 0, 0.25,
    // 0.5, 0.75 and 1. A single sample would divide by zero, so it takes the start.
    for (int i = 0; i < s; ++i)
        row.data[size_t(i)] = PixelOf(grad.At(s > 1 ? float(i) / float(s - 1) : 0));
    Premultiply(row.data.data(), row.data.size());
    mat->texture = MakePicture(row, 1, "gradient");
}

} // namespace orbrush
