#include "engine/draw/painter.h"

#include "engine/draw/fitted_pictures.h"
#include "engine/draw/material.h"
#include "engine/draw/page.h"

#include <cmath>

namespace orbrush {
namespace {

constexpr float HALF_A_PIXEL = 0.5f;

int Round(double value) { return int(std::floor(std::clamp(value, -1e8, 1e8) + 0.5)); }

uint16_t Factor(float value) { return uint16_t(Clamp(value, 0, 1) * 256 + 0.5f); }

PixelArea AreaOf(const Outline& outline) {
    Vec2 low{1e8f, 1e8f}, high{-1e8f, -1e8f};
    for (int i = 0; i < outline.count; ++i) {
        const Vec2 corner = outline.corners[i];
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    low = {std::max(low.x, -1e8f), std::max(low.y, -1e8f)};
    high = {std::min(high.x, 1e8f), std::min(high.y, 1e8f)};
    return {int(std::floor(low.x)), int(std::floor(low.y)), int(std::ceil(high.x)), int(std::ceil(high.y))};
}

Outline Transformed(std::span<const Vec2> corners, const Matrix& matrix) {
    Outline outline;
    for (Vec2 corner : corners)
        if (outline.count < MOST_CORNERS)
            outline.corners[outline.count++] = matrix.Apply(corner);
    return outline;
}

Outline Transformed(const Rect& rect, const Matrix& matrix) {
    const Vec2 corners[4] = {rect.Min(), {rect.x, rect.y + rect.height}, rect.Max(), {rect.x + rect.width, rect.y}};
    return Transformed(corners, matrix);
}

/// What two convex outlines share.
Outline Shared(Outline outline, const Outline& edges) {
    float area = 0;
    for (int i = 0; i < edges.count; ++i) {
        const Vec2 a = edges.corners[i], b = edges.corners[(i + 1) % edges.count];
        area += a.x * b.y - b.x * a.y;
    }
    const float turn = area < 0 ? -1.0f : 1.0f;
    for (int i = 0; i < edges.count; ++i) {
        const Vec2 a = edges.corners[i], along = edges.corners[(i + 1) % edges.count] - a;
        auto inside = [&](Vec2 p) { return turn * (along.x * (p.y - a.y) - along.y * (p.x - a.x)); };
        Outline cut;
        for (int c = 0; c < outline.count; ++c) {
            const Vec2 from = outline.corners[c], to = outline.corners[(c + 1) % outline.count];
            const float fromInside = inside(from), toInside = inside(to);
            if (fromInside >= 0 && cut.count < MOST_CORNERS)
                cut.corners[cut.count++] = from;
            if ((fromInside >= 0) != (toInside >= 0) && cut.count < MOST_CORNERS)
                cut.corners[cut.count++] = Lerp(from, to, fromInside / (fromInside - toInside));
        }
        outline = cut;
    }
    return outline;
}

} // namespace

Painter::Painter() : fitted(std::make_unique<FittedPictures>()) {
    Pixels pixels(3, 3);
    pixels.data.assign(9, 0xFFFFFFFF);
    white = std::make_shared<const Pixels>(std::move(pixels));
}

Painter::~Painter() = default;

void Painter::Begin(Pixels& newTarget) {
    target = &newTarget;
    commands.clear();
    shapes.clear();
    matrices.clear();
    fitted->NextFrame();
    SetPlace({}, {0, 0, target->width, target->height}, 1);
}

void Painter::SetPlace(const Matrix& newPlace, const PixelArea& newClip, float newAlpha) {
    toPixels = newPlace;
    clip = newClip.Within({0, 0, target->width, target->height});
    alpha = newAlpha;
}

float Painter::PixelsPerUnit() const {
    return std::sqrt(std::abs(toPixels.a * toPixels.d - toPixels.b * toPixels.c));
}

Ink Painter::InkOf(const Color& color, const Material* material) {
    const Color all = material ? color * material->color : color;
    const float opacity = Clamp(all.a * alpha, 0, 1);
    Ink ink{Factor(all.b * opacity), Factor(all.g * opacity), Factor(all.r * opacity), Factor(opacity), nullptr};
    if (material && material->additive)
        ink.alpha = 0;
    if (material && material->mix != ColorMatrix{})
        ink.matrix = &matrices.emplace_back(material->mix);
    return ink;
}

void Painter::Add(Command command) {
    if (command.clip.IsEmpty() || (!command.ink.red && !command.ink.green && !command.ink.blue && !command.ink.alpha))
        return;
    if (command.covers && command.clip.Covers({0, 0, target->width, target->height}))
        commands.clear(); // nobody would see them
    commands.push_back(std::move(command));
}

void Painter::Draw(const Picture& original, const Rect& where, const Brush& brush) {
    if (!original || where.width == 0 || where.height == 0)
        return;
    Picture picture = original;
    if (brush.keepBorders && picture->HasBorders())
        picture = fitted->Stretched(picture, Round(where.width * picture->scale), Round(where.height * picture->scale));

    const float x = where.width / float(picture->fullWidth), y = where.height / float(picture->fullHeight);
    const Matrix texelsToPixels =
        toPixels * Matrix{x, 0, 0, -y, where.x + picture->offsetX * x, where.y + where.height - picture->offsetY * y};
    if (!brush.part)
        return DrawTexels(picture, texelsToPixels, clip, brush, nullptr);

    const Outline part = Transformed(*brush.part, toPixels);
    const bool upright = std::abs(toPixels.b * where.width) + std::abs(toPixels.c * where.height) < HALF_A_PIXEL;
    if (!upright)
        return DrawTexels(picture, texelsToPixels, clip, brush, &part);
    const Vec2 a = part.corners[0], b = part.corners[2];
    const PixelArea area{Round(std::min(a.x, b.x)), Round(std::min(a.y, b.y)), Round(std::max(a.x, b.x)),
                         Round(std::max(a.y, b.y))};
    DrawTexels(picture, texelsToPixels, clip.Within(area), brush, nullptr);
}

void Painter::DrawWithin(const Picture& original, const Rect& where, std::span<const Vec2> outline,
                         const Brush& brush) {
    if (!original || where.width == 0 || where.height == 0)
        return;
    Picture picture = original;
    if (brush.keepBorders && picture->HasBorders())
        picture = fitted->Stretched(picture, Round(where.width * picture->scale), Round(where.height * picture->scale));
    const float x = where.width / float(picture->fullWidth), y = where.height / float(picture->fullHeight);
    const Matrix texelsToPixels =
        toPixels * Matrix{x, 0, 0, -y, where.x + picture->offsetX * x, where.y + where.height - picture->offsetY * y};
    const Outline shape = Transformed(outline, toPixels);
    DrawTexels(picture, texelsToPixels, clip, brush, &shape);
}

void Painter::DrawTexels(const Picture& original, const Matrix& originalPlace, const PixelArea& within,
                         const Brush& brush, const Outline* shape) {
    Picture picture = original;
    Matrix place = originalPlace;
    Outline outline = Transformed(Rect{0, 0, float(picture->width), float(picture->height)}, place);
    Command command{Command::Shape};
    command.clip = AreaOf(outline).Within(within);
    if (command.clip.IsEmpty())
        return;

    const float width = place.a * float(picture->width), height = place.d * float(picture->height);
    const bool upright = std::abs(place.b * picture->width) + std::abs(place.c * picture->height) < HALF_A_PIXEL;
    if (upright && brush.snap && !shape) {
        const bool asBaked = std::abs(width - float(picture->width)) < HALF_A_PIXEL &&
                             std::abs(height - float(picture->height)) < HALF_A_PIXEL;
        int left = Round(std::min(place.tx, place.tx + width)), top = Round(std::min(place.ty, place.ty + height));
        if (!asBaked) {
            int wholeWidth = std::max(1, Round(std::abs(width))), wholeHeight = std::max(1, Round(std::abs(height)));
            if (picture->opaque) { // neighbours must meet without a gap
                wholeWidth = std::max(1, Round(std::max(place.tx, place.tx + width)) - left);
                wholeHeight = std::max(1, Round(std::max(place.ty, place.ty + height)) - top);
            }
            const bool small = wholeWidth <= 2 * target->width && wholeHeight <= 2 * target->height;
            picture = small ? fitted->Resized(picture, width < 0 ? -wholeWidth : wholeWidth,
                                              height < 0 ? -wholeHeight : wholeHeight)
                            : Picture();
        }
        if (picture) {
            command.kind = Command::Copy;
            command.x = left;
            command.y = top;
            command.clip = PixelArea{left, top, left + picture->width, top + picture->height}.Within(within);
        } else {
            picture = original;
        }
    }
    if (command.kind == Command::Shape) {
        while (std::abs(place.a * place.d - place.b * place.c) < 0.25f && picture->width > 1 && picture->height > 1) {
            const Picture half = fitted->Halved(picture);
            const float x = float(picture->width) / float(half->width), y = float(picture->height) / float(half->height);
            place = place * Matrix{x, 0, 0, y, 0, 0};
            picture = half;
        }
        const Matrix toTexels = place.Inverse();
        if (toTexels.a == 0 && toTexels.b == 0 && toTexels.c == 0 && toTexels.d == 0)
            return; // seen from its edge
        command.shape = int(shapes.size());
        shapes.push_back({shape ? Shared(outline, *shape) : outline, toTexels});
    }

    command.pixels = picture->page->Get();
    const Pixels& page = *command.pixels;
    if (picture->x < 1 || picture->y < 1 || picture->x + picture->width >= page.width ||
        picture->y + picture->height >= page.height)
        return; // the page could not be read, or is another than its index tells
    command.texels = {page.Row(picture->y) + picture->x, page.width, picture->width, picture->height};
    command.ink = InkOf(brush.color, brush.material);
    command.covers = command.kind == Command::Copy && picture->opaque && command.ink.alpha == 256;
    Add(std::move(command));
}

void Painter::Fill(const Rect& where, const Color& color) {
    const Vec2 corners[4] = {where.Min(), {where.x, where.y + where.height}, where.Max(), {where.x + where.width, where.y}};
    if (toPixels.b != 0 || toPixels.c != 0)
        return Fill(corners, color);
    const Outline place = Transformed(corners, toPixels);
    const Vec2 a = place.corners[0], b = place.corners[2];
    Command command{Command::Area};
    command.clip = PixelArea{Round(std::min(a.x, b.x)), Round(std::min(a.y, b.y)), Round(std::max(a.x, b.x)),
                             Round(std::max(a.y, b.y))}.Within(clip);
    command.ink = InkOf(color, nullptr);
    command.covers = command.ink.alpha == 256;
    Add(std::move(command));
}

void Painter::Fill(std::span<const Vec2> corners, const Color& color, const Material* material) {
    Command command{Command::Shape};
    const Outline outline = Transformed(corners, toPixels);
    command.clip = AreaOf(outline).Within(clip);
    command.shape = int(shapes.size());
    command.pixels = white;
    command.texels = {white->Row(1) + 1, white->width, 1, 1};
    command.ink = InkOf(color, material);
    shapes.push_back({outline, Matrix{0, 0, 0, 0, 0.5, 0.5}});
    Add(std::move(command));
}

void Painter::ChangeColors(const ColorMatrix& matrix) {
    Command command{Command::Change};
    command.clip = clip;
    command.ink.matrix = &matrices.emplace_back(matrix);
    Add(std::move(command));
}

void Painter::Run(const Command& command) {
    switch (command.kind) {
    case Command::Copy:
        return CopyTexels(*target, command.clip, command.texels, command.x, command.y, command.ink);
    case Command::Shape: {
        const ShapePlace& shape = shapes[size_t(command.shape)];
        return FillOutline(*target, command.clip, shape.outline, command.texels, shape.toTexels, command.ink);
    }
    case Command::Area: return FillArea(*target, command.clip, command.ink);
    case Command::Change: return orbrush::ChangeColors(*target, command.clip, *command.ink.matrix);
    }
}

void Painter::Finish() {
    for (const Command& command : commands)
        Run(command);
    commands.clear();
}

} // namespace orbrush
