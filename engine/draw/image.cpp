#include "engine/draw/image.h"

#include "engine/draw/painter.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<Image> IMAGE("Image");

/// Draws what a clock's hand has passed, in slices of less than a half turn.
void DrawSector(Painter& painter, const Picture& picture, const Rect& rect, float amount, bool clockwise,
                const Brush& brush) {
    const float reach = rect.width + rect.height;
    auto hand = [&](float turn) {
        const float angle = turn * 2 * PI * (clockwise ? 1.0f : -1.0f);
        return rect.Center() + Vec2{std::sin(angle), std::cos(angle)} * reach;
    };
    constexpr float SLICE = 0.25f;
    for (float from = 0; from < amount; from += SLICE) {
        const Vec2 outline[3] = {rect.Center(), hand(from), hand(std::min(from + SLICE, amount))};
        painter.DrawWithin(picture, rect, outline, brush);
    }
}

} // namespace

std::vector<IntegerType::Name> NamesOf(FillFrom) {
    return {{"none", 0}, {"left", 1},      {"right", 2},           {"bottom", 3},
            {"top", 4},  {"clockwise", 5}, {"counterclockwise", 6}};
}

void Image::Describe(Members& members) {
    Graphic::Describe(members);
    members.Add("sprite", &Image::sprite);
    members.Add("overrideSprite", &Image::overrideSprite);
    members.Add("keepBorders", &Image::keepBorders);
    members.Add("preserveAspect", &Image::preserveAspect);
    members.Add("fillFrom", &Image::fillFrom);
    members.Add("fillAmount", &Image::fillAmount);
}

Rect Image::PictureRect() const {
    const Rect rect = GetObject().LocalRect();
    if (!preserveAspect || rect.width <= 0 || rect.height <= 0)
        return rect;
    const Vec2 own = ShownSprite()->Size();
    const Vec2 size = own * std::min(rect.width / own.x, rect.height / own.y);
    return {rect.Center().x - size.x / 2, rect.Center().y - size.y / 2, size.x, size.y};
}

void Image::Draw(Painter& painter) {
    const Picture& picture = ShownSprite();
    if (!picture)
        return painter.Fill(GetObject().LocalRect(), color);
    const Rect rect = PictureRect();
    const float amount = fillFrom == FillFrom::None ? 1 : Clamp(fillAmount, 0, 1);
    Brush brush{.color = color,
                .material = material.Get(),
                .keepBorders = keepBorders && !preserveAspect,
                .snap = !smooth};
    if (amount == 0)
        return;
    if (amount < 1) {
        const float width = rect.width * amount, height = rect.height * amount;
        switch (fillFrom) {
        case FillFrom::Left:
            brush.part = {rect.x, rect.y, width, rect.height};
            break;
        case FillFrom::Right:
            brush.part = {rect.x + rect.width - width, rect.y, width, rect.height};
            break;
        case FillFrom::Bottom:
            brush.part = {rect.x, rect.y, rect.width, height};
            break;
        case FillFrom::Top:
            brush.part = {rect.x, rect.y + rect.height - height, rect.width, height};
            break;
        default:
            return DrawSector(painter, picture, rect, amount, fillFrom == FillFrom::Clockwise, brush);
        }
    }
    painter.Draw(picture, rect, brush);
}

} // namespace orbrush
