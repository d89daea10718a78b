#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"
#include "engine/object/event.h"
#include "engine/object/object.h"
#include "engine/ui/pointer_events.h"

namespace orbrush {

class Image;

/// A finger takes a small copy of this object along, to let it go on a DropGameObj.
class DragGameObj final : public Component, public IBeginDrag, public IDrag, public IEndDrag {
public:
    bool dragOnSurfaces = true; // the copy lies on whatever is below the finger, turned as that is
    float DragIconScale = 0.5f;
    Vec3 delta{0.4f, 1.4f, 0}; // from the finger, which would hide it

    Ref<Object> DraggingIcon() const { return m_DraggingIcon; }

    void OnBeginDrag(PointerData& pointer) override;
    void OnDrag(PointerData& pointer) override;
    void OnEndDrag(PointerData&) override { RemoveIcon(); }
    void OnDestroyed() override { RemoveIcon(); }
    void OnPause(bool paused) override;
    static void Describe(Members& members);

private:
    void PlaceIcon(const PointerData& pointer);
    void RemoveIcon();

    Ref<Object> m_DraggingIcon, m_DraggingPlane;
};

/// Where dragged things may be let go. Lights up while one is above it.
class DropGameObj final : public Component, public IDrop, public IPointerEnter, public IPointerExit {
public:
    Event<Ref<DragGameObj>> objectDropped, objectEntered, objectExited;
    Ref<Image> containerImage;
    Color highlightColor{1, 0.92156863f, 0.015686275f, 1};

    static Ref<DragGameObj> GetDragGameObj(const PointerData& data);
    static Picture GetDropSprite(const PointerData& data);

    void OnEnabled() override;
    void OnDrop(PointerData& pointer) override;
    void OnPointerEnter(PointerData& pointer) override;
    void OnPointerExit(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    void Tint(const Color& color);
    Color normalColor;
};

} // namespace orbrush
