/*
 * Turns the world's cameras, canvases and graphics into one pixel buffer, which is kept between
 * calls. Both ways of drawing begin a frame on the painter, then make the draw list anew, fill the
 * picture with black and go through the active cameras by rising depth, so that a later camera
 * paints over an earlier one. The list is shared by the cameras, while each of them places, clips
 * and culls its items for itself. Callers that only ask what is visible get the same list, which
 * is remade for them only after it was marked as outdated.
 */
#include "engine/draw/screen.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/draw/image_file.h"
#include "engine/draw/painter.h"
#include "engine/draw/pictures.h"
#include "engine/object/guard.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace orbrush {
namespace {

// Sweeps out dead references in the same pass. A thing that registers again moves to the end of
// the list.
template <class T> void AddOnce(std::vector<Ref<T>>& list, T& thing) {
    std::erase_if(list, [&](Ref<T>& known) { return !known || known == &thing; });
    list.push_back(&thing);
}

// Any corner may end up outermost once the matrix turns the rectangle, so all four are mapped: a
// 10 by 10 square turned by 45 degrees gets an area of 14 by 14.
PixelArea AreaOf(const Matrix& toPicture, const Rect& rect) {
    const Vec2 corners[4] = {toPicture.Apply(rect.Min()), toPicture.Apply({rect.x, rect.y + rect.height}),
                             toPicture.Apply(rect.Max()), toPicture.Apply({rect.x + rect.width, rect.y})};
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    // Clamped first, because a float beyond the range of int has no usable whole number; at 1e8
    // even the difference of two edges still fits.
    auto whole = [](float value) { return int(std::lround(Clamp(value, -1e8f, 1e8f))); };
    return {whole(low.x), whole(low.y), whole(high.x), whole(high.y)};
}

} // namespace

Screen::Screen(World& world, const ApplicationOptions& options)
    : sortingLayers(ReadSortingLayers(options.resources + "/sorting_layers.txt")),
      materials(std::make_unique<Materials>(options.resources + "/materials.xml")), world(world),
      shown(options.width, options.height), painter(std::make_unique<Painter>()) {}

// Defined here because the header only declares Painter and Materials, and unique_ptr needs the
// whole type to delete it.
Screen::~Screen() = default;

void Screen::Register(Camera& camera) {
    AddOnce(cameras, camera);
}
void Screen::Register(Canvas& canvas) {
    AddOnce(canvases, canvas);
}

Ref<Camera> Screen::MainCamera() {
    auto isMain = [](const Ref<Camera>& camera) {
        return camera && camera->isMain && camera->IsActiveAndEnabled();
    };
    if (isMain(mainCamera))
        return mainCamera;
    auto found = std::find_if(cameras.begin(), cameras.end(), isMain);
    // Only a registered and active camera is remembered. One found by searching the world merely
    // has to be enabled, so it isn't kept and the next call looks again.
    if (found != cameras.end())
        return mainCamera = *found;
    // While a scene wakes up, its canvases may come before its camera.
    for (Ref<Camera>& camera : world.FindAll<Camera>(true))
        if (camera->isMain && camera->IsEnabled())
            return camera;
    return nullptr;
}

void Screen::Prepare() {
    // Walks a copy, so a canvas that registers meanwhile can't upset the loop. Fitting comes
    // before the list, which has to see the canvases as Fit leaves them.
    for (Ref<Canvas> canvas : std::vector(canvases))
        if (canvas && canvas->IsActiveAndEnabled())
            canvas->Fit();
    list.Make(world);
    isListMade = true;
}

const DrawList& Screen::Visible() {
    if (!isListMade)
        Prepare();
    return list;
}

bool Screen::Resize(PictureSize size) {
    if (size == PictureSize{shown.width, shown.height})
        return false;
    shown = Pixels(size.width, size.height);
    isListMade = false;
    return true;
}

void Screen::ForgetSizes() {
    painter->ForgetSizes();
}

bool Screen::IsComplete() const {
    return painter->IsComplete();
}

const std::vector<PixelArea>& Screen::Painted() const {
    return painter->Painted();
}

const Pixels& Screen::Draw() {
    painter->Begin(shown);
    DrawAll();
    return shown;
}

const Pixels& Screen::DrawInTime(bool isCalm) {
    const bool hasOpened = App().scenes.HasJustOpened();
    // The exchange stands first so that it happens in each call. After a scene opens, call 1 stops
    // at hasOpened, call 2 at the remembered isStarting, and call 3 draws.
    if (std::exchange(isStarting, hasOpened) || hasOpened) { // the last picture stays meanwhile
        painter->Rest();
        return shown;
    }
    if (isCalm && painter->MayRest())
        return shown;
    painter->Begin(shown, isCalm ? PaintList::How::Calmly : PaintList::How::Changes);
    DrawAll();
    return shown;
}

void Screen::DrawAll() {
    Prepare();
    App().pictures->Tidy(painter->Frame());
    std::vector<Ref<Camera>> eyes;
    for (Ref<Camera>& camera : cameras)
        if (camera && camera->IsActiveAndEnabled())
            eyes.push_back(camera);
    // Stable, so cameras of equal depth keep the order in which they registered.
    std::stable_sort(eyes.begin(), eyes.end(), [](auto& a, auto& b) { return a->depth < b->depth; });

    painter->Fill({0, 0, float(shown.width), float(shown.height)}, {0, 0, 0, 1});
    for (Ref<Camera>& camera : eyes)
        DrawCamera(*camera);
    painter->Finish();
}

void Screen::DrawCamera(const Camera& camera) {
    const Matrix toPicture = camera.ToPicture();
    const PixelArea view = camera.PictureArea();
    painter->SetPlace({}, view, 1);
    if (camera.clears)
        painter->Fill({float(view.left), float(view.top), float(view.Width()), float(view.Height())},
                      camera.clearColor.WithAlpha(1));

    // A clip is cut by its outer one, which must come earlier in the list since it is read from
    // the vector being filled. With a view of 0 to 100, an outer clip of 20 to 60 and an inner one
    // of 40 to 90, 40 to 60 remains.
    std::vector<PixelArea> clips;
    for (const DrawList::Clip& clip : list.Clips())
        clips.push_back(AreaOf(toPicture * clip.toWorld, clip.rect)
                            .Within(clip.outer < 0 ? view : clips[size_t(clip.outer)]));

    std::vector<const ColorGrading*> gradings; // the one of the lowest layer last
    for (auto& component : camera.GetObject().Components())
        if (auto* grading = component->As<ColorGrading>(); grading && grading->IsEnabled())
            gradings.push_back(grading);
    // Falling limits put the lowest at the back, where pop_back takes it first. A grading with
    // limit 2 recolours what layers 0 and 1 have painted, just before the first item of layer 2 or
    // above; this needs items in rising order of layer.
    std::stable_sort(gradings.begin(), gradings.end(),
                     [](auto* a, auto* b) { return a->Limit() > b->Limit(); });

    for (const DrawList::Item& item : list.Items()) {
        for (; !gradings.empty() && item.state.layer >= gradings.back()->Limit(); gradings.pop_back())
            Recolour(*gradings.back(), view);
        Graphic* graphic = item.graphic.Get();
        if (!graphic || item.state.alpha <= 0 || !(camera.layers >> (graphic->GetObject().layer & 31) & 1))
            continue;
        const PixelArea& clip = item.state.clip < 0 ? view : clips[size_t(item.state.clip)];
        const Matrix place = toPicture * graphic->GetObject().ToWorld();
        if (AreaOf(place, graphic->Bounds()).Within(clip).IsEmpty())
            continue;
        painter->SetPlace(place, clip, item.state.alpha);
        try {
            graphic->Draw(*painter);
        } catch (...) {
            LogCaught(*graphic, "Draw");
        }
    }

    // Gradings whose limit no item reached still apply to all that was painted.
    for (; !gradings.empty(); gradings.pop_back())
        Recolour(*gradings.back(), view);
}

void Screen::Recolour(const ColorGrading& grading, const PixelArea& view) {
    painter->SetPlace({}, view, 1);
    // A missing lookup counts as the neutral matrix: with no blendLookup, a blend of 0.25 takes
    // the first a quarter of the way back to unchanged colours.
    const ColorMatrix first = grading.lookup ? grading.lookup->mix : ColorMatrix();
    const ColorMatrix second = grading.blendLookup ? grading.blendLookup->mix : ColorMatrix();
    if (const ColorMatrix mix = Lerp(first, second, Clamp(grading.blend, 0, 1)); mix != ColorMatrix())
        painter->ChangeColors(mix);
}

/// Things are drawn most sharply once they have stood still for a picture.
const Pixels& Screen::DrawSettled() {
    Draw();
    return Draw();
}

bool Screen::SavePng(const std::string& file) {
    return WritePng(file, DrawSettled());
}

} // namespace orbrush
