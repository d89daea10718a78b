#include "engine/draw/draw_list.h"

#include "engine/draw/graphic.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/object/world.h"

#include <algorithm>
#include <bit>

namespace orbrush {
namespace {

/// One number that grows from the back to the front: layer, order, then depth, where more is farther away.
uint64_t PlaceOf(const DrawState& state) {
    const uint32_t bits = std::bit_cast<uint32_t>(state.z + 0.0f); // -0 is 0
    const uint32_t depth = bits >> 31 ? ~bits : bits | 0x80000000u;
    const uint64_t order = uint64_t(std::clamp(state.order, -(1 << 23), (1 << 23) - 1) + (1 << 23));
    return uint64_t(state.layer) << 56 | order << 32 | ~depth;
}

/// Squeezed to nothing, as many things are when they begin to show themselves. All places are one to it.
bool IsFlat(const Object& object) {
    const Matrix place = object.ToWorld();
    return double(place.a) * place.d == double(place.b) * place.c;
}

} // namespace

void DrawList::Make(const World& world) {
    items.clear();
    clips.clear();
    world.ForEachScene([&](Scene& scene) {
        for (size_t i = 0; i < scene.RootCount(); ++i)
            Visit(scene.Root(i), {});
    });
    Sort();
}

void DrawList::Visit(const Object& object, DrawState state) {
    if (!object.IsActiveInTree())
        return;
    DrawPart* parts[8];
    int count = 0;
    for (auto& component : object.Components())
        if (component->GetType().isDrawn && component->IsEnabled() && count < int(std::size(parts)))
            parts[count++] = static_cast<DrawPart*>(component.get());
    for (int i = 0; i < count; ++i)
        parts[i]->Pass(state, *this);
    if (state.alpha <= 0 && !state.blocksTouches)
        return;
    for (int i = 0; i < count; ++i)
        parts[i]->AddTo(*this, state);
    for (size_t i = 0; i < object.ChildCount(); ++i)
        Visit(object.Child(i), state);
}

void DrawList::Add(Graphic& graphic, const DrawState& state) {
    items.push_back({&graphic, state});
}

int DrawList::AddClip(const Object& object, const Rect& rect, int outer) {
    clips.push_back({object.ToWorld(), rect, outer});
    return int(clips.size()) - 1;
}

void DrawList::Sort() {
    std::vector<std::pair<uint64_t, uint32_t>> places;
    places.reserve(items.size());
    for (const Item& item : items)
        places.emplace_back(PlaceOf(item.state), uint32_t(places.size()));
    if (std::is_sorted(places.begin(), places.end()))
        return;
    std::sort(places.begin(), places.end());
    std::vector<Item> sorted;
    sorted.reserve(items.size());
    for (auto& [place, index] : places)
        sorted.push_back(items[index]);
    items = std::move(sorted);
}

bool DrawList::IsInClip(int clip, Vec2 world) const {
    for (; clip >= 0; clip = clips[size_t(clip)].outer)
        if (!clips[size_t(clip)].rect.Contains(clips[size_t(clip)].toWorld.Inverse().Apply(world)))
            return false;
    return true;
}

const DrawList::Item* DrawList::Hit(Vec2 world) const {
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        const Graphic* graphic = item->graphic.Get();
        if (graphic && graphic->isHitTarget && item->state.blocksTouches && graphic->IsActiveAndEnabled() &&
            IsInClip(item->state.clip, world) && graphic->Contains(world) && !IsFlat(graphic->GetObject()))
            return &*item;
    }
    return nullptr;
}

} // namespace orbrush
