#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class Selectable;
struct PointerData;

/// Shows a control by other pictures, and takes its decorations away while a finger is on it. After a click
/// they stay away; a finger that slides off brings them back.
class PressedEffectController final : public Component {
public:
    std::vector<Ref<Object>> disableObjects;
    Picture normalSprite, pressedSprite, disabledSprite;
    Ref<Selectable> selectable;

    void OnPointerClickDelegate(PointerData&) { ShowDecorations(false); }
    void OnPointerDownDelegate(PointerData&) { ShowDecorations(false); }
    void OnPointerUpDelegate(PointerData&) { ShowDecorations(true); }
    // For templates to call: nothing here listens for these.
    void OnPointerEnterDelegate() { ShowDecorations(false); }
    void OnPointerExitDelegate() { ShowDecorations(true); }

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void ShowDecorations(bool on);
};

} // namespace orbrush
