#include "engine/draw/painter.h"

#include "engine/draw/fitted_pictures.h"
#include "engine/draw/material.h"
#include "engine/draw/page.h"
#include "engine/draw/still_pictures.h"
#include "engine/draw/textured_pictures.h"

#include <cmath>
#include <utility>

namespace orbrush {
namespace {

constexpr float HALF_A_PIXEL = 0.5f;
constexpr std::chrono::milliseconds TIME_TO_MAKE(3); // things that are shown for the first time, in a hurry

/// In a picture of odd height all that hangs on its middle ends at a half. Neighbours that meet there differ
/// by what their places were rounded, and would leave a line between them.
int Round(double value) {
    // A little more than a half, so that 10.495 and 10.5 both become 11. The clamp keeps the
    // result within an int.
    constexpr double HALF = 0.51;
    return int(std::floor(std::clamp(value, -1e8, 1e8) + HALF));
}

// From 0 to 256, where 256 leaves a value whole: 1 gives 256, 0.5 gives 128. AddTexels() and
// Fill() take exactly 256 as opaque.
uint16_t Factor(float value) {
    return uint16_t(Clamp(value, 0, 1) * 256 + 0.5f);
}

} // namespace

Painter::Painter() {
    ForgetSizes();
    // Fill() reads only the middle pixel; the ones around it are white too, so smoothing can't
    // bring in another colour.
    Pixels pixels(3, 3);
    pixels.data.assign(9, 0xFFFFFFFF);
    white = std::make_shared<const Pixels>(std::move(pixels));
}

// Stands here because the header only declares the classes behind the unique pointers, and
// deleting them needs their definitions.
Painter::~Painter() = default;

// Also creates the three stores for the constructor. Everything made in the old sizes goes with
// them.
void Painter::ForgetSizes() {
    fitted = std::make_unique<FittedPictures>([this] { return HasTime(); });
    still = std::make_unique<StillPictures>();
    textured = std::make_unique<TexturedPictures>();
}

void Painter::Begin(Pixels& newTarget, PaintList::How newHow) {
    target = &newTarget;
    how = newHow;
    isComplete = true;
    hasMadeSomething = false;
    hurriesFrom = std::chrono::steady_clock::now() + TIME_TO_MAKE;
    list.Begin();
    // Needs `how` to be set already, as IsInHurry() reads it; likewise SetPlace() below reads the
    // target's size.
    fitted->NextFrame(IsInHurry());
    still->NextFrame();
    ++frame;
    SetPlace({}, {0, 0, target->width, target->height}, 1);
}

bool Painter::HasTime() {
    // Noted even when there is no hurry. In a hurry the first thing is made however late it is,
    // later ones only within the 3 milliseconds.
    const bool isFirst = !std::exchange(hasMadeSomething, true); // else a busy machine would never show it
    if (!IsInHurry() || isFirst || std::chrono::steady_clock::now() < hurriesFrom)
        return true;
    // Assigns and returns false: whoever is refused leaves something out.
    return isComplete = false;
}

bool Painter::IsComplete() const {
    return isComplete && !fitted->IsWaiting();
}

/// Its pixels may still have to be read, which other threads do, or unpacked.
bool Painter::IsReady(const Picture& picture, const Material* material) {
    const auto isReady = [this](const Picture& each) {
        if (!each)
            return true;
        Page& page = *each->page;
        // Marked even if it can't be shown yet, so that a page that is waited for isn't dropped as
        // unused.
        page.lastUsed = frame;
        if (!IsInHurry() || page.IsUnpacked())
            return true;
        // Read but still packed: unpacking happens here in the painter's time, so it must ask for
        // some.
        if (page.IsReady())
            return HasTime();
        page.Preload();
        return isComplete = false;
    };
    return isReady(picture) && (!material || isReady(material->texture));
}

void Painter::SetPlace(const Matrix& newPlace, const PixelArea& newClip, float newAlpha) {
    toPixels = newPlace;
    // No command may reach beyond the target, whatever clip the caller gives.
    clip = newClip.Within({0, 0, target->width, target->height});
    alpha = newAlpha;
}

float Painter::PixelsPerUnit() const {
    // The root of the area's scale, a mean of both directions: 2 across and 8 up give 4. Turning
    // or mirroring doesn't change it.
    return std::sqrt(std::abs(toPixels.a * toPixels.d - toPixels.b * toPixels.c));
}

Ink Painter::InkOf(const Color& color, const Material* material) {
    const Color all = material ? color * material->color : color;
    // The colours are multiplied by the opacity here, so full red at half opacity gets a red
    // factor of 128 and an alpha of 128.
    const float opacity = Clamp(all.a * alpha, 0, 1);
    Ink ink{Factor(all.b * opacity), Factor(all.g * opacity), Factor(all.r * opacity), Factor(opacity),
            nullptr};
    // The colour factors already hold the opacity, so they still add light while nothing below is
    // dimmed. An alpha of 0 also keeps the command from counting as covering.
    if (material && material->additive)
        ink.alpha = 0;
    if (material && material->mix != ColorMatrix{})
        ink.matrix = list.Keep(material->mix);
    return ink;
}

/// Leads from the pixels of a picture's filled part to those of the target.
Matrix Painter::PlaceOf(const Sprite& sprite, const Rect& where) const {
    // The full size fills `where`, empty margins included. Rows run down while y runs up, hence -y
    // and the start at the top: 100 rows in a height of 50 make y 0.5, so an offsetY of 10 begins
    // 5 units below the top. The limit of 1 avoids dividing by zero.
    const float x = where.width / float(std::max(sprite.fullWidth, 1)),
                y = where.height / float(std::max(sprite.fullHeight, 1));
    return toPixels *
           Matrix{x, 0, 0, -y, where.x + sprite.offsetX * x, where.y + where.height - sprite.offsetY * y};
}

/// With its material's texture, and stretched between its borders. None while nothing of it can be seen.
Picture Painter::Prepared(const Picture& original, const Rect& where, const Brush& brush) {
    if (!original || where.width == 0 || where.height == 0 || !IsReady(original, brush.material))
        return {};
    // Taken from the original, before texture or stretching put another picture in its place, so
    // the subject stays the same through these changes.
    subject = brush.subject ? brush.subject : &*original;
    isStandIn = false;
    const Picture picture = textured->Get(original, brush.material);
    if (!brush.keepBorders || !picture->HasBorders())
        return picture;
    // In the picture's own pixels, not the target's: 100 units at a scale of 1.5 make 150.
    const int width = Round(where.width * picture->scale), height = Round(where.height * picture->scale);
    const Picture stretched = fitted->Stretched(picture, width, height);
    // While the stretched one is still being made the plain picture is shown, borders stretched
    // along with it. If none is on its way the result is empty and nothing is drawn.
    isStandIn = !stretched && fitted->IsStretching(picture, width, height);
    return isStandIn ? picture : stretched;
}

void Painter::Draw(const Picture& original, const Rect& where, const Brush& brush) {
    const Picture picture = Prepared(original, where, brush);
    if (!picture)
        return;
    const Matrix place = PlaceOf(*picture, where);
    if (!brush.part)
        return DrawTexels(picture, place, clip, brush, nullptr);

    const Outline part = Transformed(*brush.part, toPixels);
    // Upright if the slant shifts the far edges by less than half a pixel in all. Then the part is
    // just a smaller clip, and the quick copy stays possible; otherwise it becomes an outline.
    const bool upright =
        std::abs(toPixels.b * where.width) + std::abs(toPixels.c * where.height) < HALF_A_PIXEL;
    if (!upright)
        return DrawTexels(picture, place, clip, brush, &part);
    const Vec2 a = part.corners[0], b = part.corners[2];
    const PixelArea area{Round(std::min(a.x, b.x)), Round(std::min(a.y, b.y)), Round(std::max(a.x, b.x)),
                         Round(std::max(a.y, b.y))};
    DrawTexels(picture, place, clip.Within(area), brush, nullptr);
}

void Painter::DrawWithin(const Picture& original, const Rect& where, std::span<const Vec2> outline,
                         const Brush& brush) {
    const Picture picture = Prepared(original, where, brush);
    if (!picture)
        return;
    // Handing over a shape rules out Copy(), so this always goes through the matrix.
    const Outline shape = Transformed(outline, toPixels);
    DrawTexels(picture, PlaceOf(*picture, where), clip, brush, &shape);
}

void Painter::DrawTexels(const Picture& picture, const Matrix& place, const PixelArea& within,
                         const Brush& brush, const Outline* shape) {
    const PixelArea soft = picture->SoftArea();
    const Vec2 size{float(picture->width), float(picture->height)};
    // At an empty pixel's middle nothing is left.
    const Vec2 low = Vec2{float(soft.left), float(soft.top)} / 2;
    // An empty pixel at the edge counts by half: with a width of 10 and soft.right of 11 this
    // gives 10.5, the middle of that pixel. Without one, both are 10 and so is the result.
    const Vec2 high = (size + Vec2{float(soft.right), float(soft.bottom)}) / 2;
    const Rect filled{low.x, low.y, high.x - low.x, high.y - low.y};
    const Outline outline = Transformed(filled, place);
    if (outline.Area().Within(within).IsEmpty())
        return;
    const bool upright = std::abs(place.b * size.x) + std::abs(place.c * size.y) < HALF_A_PIXEL;
    // Copy() may refuse, and then the general way below takes over.
    if (upright && brush.snap && !shape && !isStandIn && Copy(picture, place, within, brush))
        return;

    // Smaller than half its size it would leave out pixels.
    Picture source = picture;
    Matrix sourcePlace = place;
    // Below a quarter of the area. At a scale of 0.2 it is halved twice, to 0.4 and then 0.8.
    while (std::abs(sourcePlace.a * sourcePlace.d - sourcePlace.b * sourcePlace.c) < 0.25f &&
           source->width > 1 && source->height > 1) {
        const PixelArea area = source->SoftArea();
        const Picture half = fitted->Halved(source);
        if (!half)
            break;
        source = half;
        const float x = float(area.Width()) / float(source->width),
                    y = float(area.Height()) / float(source->height);
        // Each texel of the half is larger by x and y and begins at the soft area's corner, so the
        // picture stays where it was.
        sourcePlace = sourcePlace * Matrix{x, 0, 0, y, double(area.left), double(area.top)};
    }
    const Matrix toTexels = sourcePlace.Inverse();
    if (toTexels.a == 0 && toTexels.b == 0 && toTexels.c == 0 && toTexels.d == 0)
        return; // seen from its edge
    Command command{Command::Shape};
    // Outline, filled area and place belong to the unhalved picture; only toTexels follows the
    // halved one.
    command.outline = shape ? Shared(outline, *shape) : WithoutCorners(picture, filled, place);
    command.clip = command.outline.Area().Within(within);
    command.toTexels = toTexels;
    if (!command.clip.IsEmpty())
        AddTexels(std::move(command), source, brush);
}

/// What a picture fills: a round one leaves much of its corners empty.
Outline Painter::WithoutCorners(const Picture& picture, const Rect& filled, const Matrix& place) {
    constexpr float SMOOTHED = 2;      // pixels around what can be seen
    constexpr float WORTH_IT = 0.125f; // of a side; more corners take time, too
    const float cut = float(fitted->EmptyCorners(picture)) - SMOOTHED;
    // For 80 by 100 pixels the cut must reach 10, so EmptyCorners() must give at least 12.
    // Otherwise the four plain corners are used, else eight.
    if (cut < WORTH_IT * std::min(filled.width, filled.height))
        return Transformed(filled, place);
    const Vec2 low = filled.Min(), high = filled.Max();
    const Vec2 corners[] = {{low.x, low.y + cut},   {low.x, high.y - cut},  {low.x + cut, high.y},
                            {high.x - cut, high.y}, {high.x, high.y - cut}, {high.x, low.y + cut},
                            {high.x - cut, low.y},  {low.x + cut, low.y}};
    return Transformed(corners, place);
}

/// The fast way: pixel by pixel, in the size as baked or in another one that was made before.
bool Painter::Copy(const Picture& picture, const Matrix& place, const PixelArea& within, const Brush& brush) {
    const float width = place.a * float(picture->width), height = place.d * float(picture->height);
    Command command{Command::Copy};
    Picture source = picture;
    PixelArea room = within;
    const PixelArea box{Round(place.tx), Round(place.ty), Round(place.tx + width), Round(place.ty + height)};
    const bool hasOwnSize = std::abs(width - float(picture->width)) <= HALF_A_PIXEL &&
                            std::abs(height - float(picture->height)) <= HALF_A_PIXEL &&
                            fitted->KeepsSize(picture, {width, height});
    // A width of 10.3 placed at 0.3 rounds to a box from 0 to 11, one pixel more than a picture of
    // 10 has. An opaque one is then resized, so that no line shows.
    const bool leavesGap = box.Width() > picture->width || box.Height() > picture->height;
    if (hasOwnSize && !(picture->opaque && leavesGap)) {
        // Of what begins beyond the screen the end is seen, and a neighbour may begin there.
        command.x = box.left < 0 ? box.right - picture->width : box.left;
        command.y = box.top < 0 ? box.bottom - picture->height : box.top;
        if (picture->opaque)
            room = room.Within(box); // its neighbour begins there
    } else {
        const PixelArea soft = picture->SoftArea();
        const Vec2 a = place.Apply({float(soft.left), float(soft.top)});
        const Vec2 b = place.Apply({float(soft.right), float(soft.bottom)});
        const Vec2 low{std::min(a.x, b.x), std::min(a.y, b.y)}, high{std::max(a.x, b.x), std::max(a.y, b.y)};
        command.x = Round(low.x);
        command.y = Round(low.y);
        // The length is rounded by itself, so the size doesn't flicker while the picture moves:
        // from 0.4 to 10.6 it is 10. An opaque one takes the distance between the rounded edges
        // instead, here 11, which its neighbour shares.
        Vec2 size{float(Round(high.x - low.x)), float(Round(high.y - low.y))};
        if (picture->opaque) // neighbours must meet without a gap
            size = {float(Round(high.x) - command.x), float(Round(high.y) - command.y)};
        size = {std::max(size.x, 1.0f), std::max(size.y, 1.0f)};
        // No copy is made that is more than twice the target's size; DrawTexels() then draws it
        // through the matrix.
        if (size.x > 2 * float(target->width) || size.y > 2 * float(target->height))
            return false;
        // A negative size asks for a mirrored picture.
        source = fitted->Resized(picture, int(width < 0 ? -size.x : size.x),
                                 int(height < 0 ? -size.y : size.y), {width, height});
        if (!source)
            return false;
    }
    command.clip =
        PixelArea{command.x, command.y, command.x + source->width, command.y + source->height}.Within(room);
    AddTexels(std::move(command), source, brush);
    return true;
}

void Painter::AddTexels(Command command, const Picture& source, const Brush& brush) {
    // The command holds on to the page's pixels, as its texels only point into them.
    command.pixels = source->page->Get();
    const Pixels& page = *command.pixels;
    // One pixel must be left around the picture on every side of the page, not only room for the
    // picture itself.
    if (source->x < 1 || source->y < 1 || source->x + source->width >= page.width ||
        source->y + source->height >= page.height)
        return; // the page could not be read, or is another than its index tells
    command.texels = {page.Row(source->y) + source->x, page.width, source->width, source->height};
    command.subject = subject;
    command.figure = brush.figure;
    command.ink = InkOf(brush.color, brush.material);
    // Only a whole-pixel copy can cover what lies below.
    command.covers = command.kind == Command::Copy && source->opaque && command.ink.alpha == 256;
    if (command.kind == Command::Shape)
        still->Settle(command);
    list.Add(std::move(command));
}

void Painter::Fill(const Rect& where, const Color& color) {
    const Vec2 corners[4] = {
        where.Min(), {where.x, where.y + where.height}, where.Max(), {where.x + where.width, where.y}};
    // A turned rectangle has slanted edges and goes the way of the outlines; an upright one is
    // rounded to whole pixels, so that neighbours meet.
    if (toPixels.b != 0 || toPixels.c != 0)
        return Fill(corners, color);
    const Outline place = Transformed(corners, toPixels);
    const Vec2 a = place.corners[0], b = place.corners[2];
    Command command{Command::Area};
    command.clip = PixelArea{Round(std::min(a.x, b.x)), Round(std::min(a.y, b.y)), Round(std::max(a.x, b.x)),
                             Round(std::max(a.y, b.y))}
                       .Within(clip);
    command.ink = InkOf(color, nullptr);
    command.covers = command.ink.alpha == 256;
    list.Add(std::move(command));
}

void Painter::Fill(std::span<const Vec2> corners, const Color& color, const Material* material) {
    Command command{Command::Shape};
    const Outline outline = Transformed(corners, toPixels);
    command.clip = outline.Area().Within(clip);
    command.outline = outline;
    // All factors are 0, so every pixel reads the same point, the middle of the single white one,
    // and the ink alone gives the colour.
    command.toTexels = {0, 0, 0, 0, 0.5, 0.5};
    command.pixels = white;
    command.texels = {white->Row(1) + 1, white->width, 1, 1};
    command.ink = InkOf(color, material);
    list.Add(std::move(command));
}

void Painter::ChangeColors(const ColorMatrix& matrix) {
    Command command{Command::Change};
    command.clip = clip;
    command.ink.matrix = list.Keep(matrix);
    list.Add(std::move(command));
}

void Painter::Finish() {
    // Writes to the target that was given to Begin(), which must still exist.
    list.Paint(*target, how);
}

} // namespace orbrush
