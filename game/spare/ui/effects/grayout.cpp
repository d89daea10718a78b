/*
 * Swaps the materials and text colours below an object to lock it, and puts them back to unlock
 * it. SetLocked saves the look of each text in textMat before changing it, and SetUnLocked empties
 * that list while restoring.
 */
#include "game/spare/ui/effects/grayout.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<GrayoutExt> GRAYOUT_EXT("GrayoutExt");
constexpr Color DARK{0.25f, 0.25f, 0.25f, 1};
} // namespace

void GrayoutExt::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, GrayoutExt, lockMat, textLockMat);
    members.Operation("SetLocked", &GrayoutExt::SetLocked);
    members.Operation("SetUnLocked", &GrayoutExt::SetUnLocked);
}

// Images all get the same material, but only the object's own image changes its alpha: 0 hides it
// while locked, 1 shows it again.
void GrayoutExt::Dress(const MaterialRef<Material>& material, float ownAlpha) {
    for (const Ref<Image>& image : GetObject().GetAllBelow<Image>())
        image->material = material;
    if (Ref<Image> own = GetObject().Get<Image>())
        own->color.a = ownAlpha;
}

void GrayoutExt::SetLocked() {
    // Without this guard a second lock would save the dark look as if it were the original, and
    // unlocking would bring that back.
    if (std::exchange(isSet, true))
        return;
    Dress(lockMat, 0);
    for (const Ref<Text>& text : GetObject().GetAllBelow<Text>()) {
        textMat.push_back({text, text->fontMaterial, text->color});
        text->fontMaterial = textLockMat;
        text->color = DARK;
    }
}

void GrayoutExt::SetUnLocked() {
    if (!std::exchange(isSet, false))
        return;
    Dress(nullptr, 1);
    // Taking the list out leaves it empty for the next lock; a text whose reference has become
    // empty is skipped.
    for (const TextMaterialProperties& before : std::exchange(textMat, {}))
        if (before.text) {
            before.text->fontMaterial = before.mat;
            before.text->color = before.colour;
        }
}

} // namespace orbrush
