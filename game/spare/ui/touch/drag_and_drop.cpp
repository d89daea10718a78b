/*
 * Lets a finger drag a copy of an object and drop it on a target. DragGameObj makes the copy when
 * the drag begins, moves it along, and destroys it when the drag ends, the component is destroyed
 * or the game resumes. DropGameObj finds the dragged component through the pointer data, tints its
 * container and raises its events. The original object stays where it is throughout.
 */
#include "game/spare/ui/touch/drag_and_drop.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<DragGameObj> DRAG_GAME_OBJ("DragGameObj");
const ComponentName<DropGameObj> DROP_GAME_OBJ("DropGameObj");
} // namespace

void DragGameObj::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, DragGameObj, dragOnSurfaces, DragIconScale, delta);
}

void DragGameObj::OnBeginDrag(PointerData& pointer) {
    // A copy left from an earlier drag would otherwise lose its only reference here and stay on
    // the canvas.
    RemoveIcon();
    const Ref<Canvas> canvas = GetObject().GetAbove<Canvas>();
    if (!canvas)
        return;
    m_DraggingIcon = GetObject().Copy(&canvas->GetObject());
    m_DraggingIcon->SetSize(GetObject().LocalRect().Size() * DragIconScale);
    // The copy must let touches through, or it could cover the target that should receive the
    // drop.
    m_DraggingIcon->GetOrAdd<CanvasGroup>().blocksTouches = false;
    m_DraggingPlane = dragOnSurfaces ? &GetObject() : &canvas->GetObject();
    PlaceIcon(pointer);
}

void DragGameObj::PlaceIcon(const PointerData& pointer) {
    // When nothing with a rectangle is below the finger, the last plane stays and the copy keeps
    // its angle.
    if (dragOnSurfaces && pointer.over && pointer.over->HasRect())
        m_DraggingPlane = pointer.over;
    m_DraggingIcon->SetPosition(Vec3(pointer.world) + delta);
    if (m_DraggingPlane)
        m_DraggingIcon->SetAngle(m_DraggingPlane->Angle());
}

// There is no copy if no canvas was found at the start, or if it was removed during the drag.
void DragGameObj::OnDrag(PointerData& pointer) {
    if (m_DraggingIcon)
        PlaceIcon(pointer);
}

/// While the game was away, the finger has left.
void DragGameObj::OnPause(bool paused) {
    if (!paused)
        RemoveIcon();
}

void DragGameObj::RemoveIcon() {
    if (m_DraggingIcon)
        m_DraggingIcon->Destroy();
    m_DraggingIcon = nullptr;
}

void DropGameObj::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, DropGameObj, objectDropped, objectEntered, objectExited, containerImage,
                    highlightColor);
}

// Gives null when nothing is dragged or the dragged object has no DragGameObj; the handlers below
// then raise no event.
Ref<DragGameObj> DropGameObj::GetDragGameObj(const PointerData& data) {
    return data.dragged ? data.dragged->Get<DragGameObj>() : nullptr;
}

Picture DropGameObj::GetDropSprite(const PointerData& data) {
    const Ref<Image> image = data.dragged ? data.dragged->Get<Image>() : nullptr;
    return image ? image->sprite : Picture();
}

void DropGameObj::OnEnabled() {
    // Remembered on each enabling, as the colour to go back to after a highlight.
    if (containerImage)
        normalColor = containerImage->color;
}

void DropGameObj::Tint(const Color& color) {
    if (containerImage)
        containerImage->color = color;
}

void DropGameObj::OnPointerEnter(PointerData& pointer) {
    if (Ref<DragGameObj> dragged = GetDragGameObj(pointer)) {
        Tint(highlightColor);
        objectEntered(dragged);
    }
}

void DropGameObj::OnPointerExit(PointerData& pointer) {
    // Done whatever is dragged, so the highlight can't outlast a drag whose component has gone.
    Tint(normalColor);
    if (Ref<DragGameObj> dragged = GetDragGameObj(pointer))
        objectExited(dragged);
}

void DropGameObj::OnDrop(PointerData& pointer) {
    // The highlight ends with the drop itself, without waiting for the pointer to leave.
    Tint(normalColor);
    if (Ref<DragGameObj> dragged = GetDragGameObj(pointer))
        objectDropped(dragged);
}

} // namespace orbrush
