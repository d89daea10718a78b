#pragma once

#include "engine/base/color.h"
#include "engine/draw/paint_list.h"
#include "engine/draw/picture.h"

#include <chrono>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace orbrush {

struct Material;
class FittedPictures;
class StillPictures;
class TexturedPictures;

/// How a picture is laid down.
struct Brush {
    Color color;
    const Material* material = nullptr;
    bool keepBorders = false;      // stretch only what lies between them
    bool snap = true;              // to whole pixels, which keeps it crisp; off for parts of a moving figure
    std::optional<Rect> part = {}; // show no more than this
    const void* subject = nullptr; // what it shows, where that has another picture in each size
    const void* figure = nullptr;  // what it is a part of, so that none lags behind the others
};

/// Puts pictures and shapes on the game's picture. Places are in the space of the object that draws itself,
/// y upwards. Nothing is painted before Finish(): what was covered altogether by then is never painted.
class Painter {
public:
    Painter();
    ~Painter();

    /// Pictures have other sizes than before.
    void ForgetSizes();
    /// Unless it paints anew it doesn't halt for what takes long to make; that comes with a later picture.
    void Begin(Pixels& target, PaintList::How how = PaintList::How::Anew);
    void Finish();
    /// Whether a calm picture may be left out. Ask once for each.
    bool MayRest() { return list.MayRest(); }
    void Rest() { list.Rest(); }
    /// What of the target was painted.
    const std::vector<PixelArea>& Painted() const { return list.Painted(); }
    /// Whether there still is time to make something for this picture: a text, or a panel's stretched ground.
    bool HasTime();
    /// Whether nothing was left out.
    bool IsComplete() const;
    long Frame() const { return frame; } // how many pictures were begun

    /// What follows is drawn in the space that `toPixels` leads out of, within `clip`, and that opaque.
    void SetPlace(const Matrix& toPixels, const PixelArea& clip, float alpha);
    const Matrix& ToPixels() const { return toPixels; }
    /// Goes on in another space, for the parts of what is drawn: one within the present is ToPixels() *
    /// place.
    void SetToPixels(const Matrix& newToPixels) { toPixels = newToPixels; }
    /// How many pixels a unit of the present space has.
    float PixelsPerUnit() const;

    void Draw(const Picture& picture, const Rect& where, const Brush& brush = {});
    /// The part of a picture that lies in a convex outline.
    void DrawWithin(const Picture& picture, const Rect& where, std::span<const Vec2> outline,
                    const Brush& brush = {});
    void Fill(const Rect& where, const Color& color);
    /// For convex outlines.
    void Fill(std::span<const Vec2> outline, const Color& color, const Material* material = nullptr);
    /// Changes all that is drawn so far within the clip.
    void ChangeColors(const ColorMatrix& matrix);

private:
    using Command = PaintCommand;

    Matrix PlaceOf(const Sprite& sprite, const Rect& where) const;
    bool IsInHurry() const { return how != PaintList::How::Anew; }
    bool IsReady(const Picture& picture, const Material* material);
    Picture Prepared(const Picture& original, const Rect& where, const Brush& brush);
    void DrawTexels(const Picture& picture, const Matrix& place, const PixelArea& within, const Brush& brush,
                    const Outline* shape);
    Outline WithoutCorners(const Picture& picture, const Rect& filled, const Matrix& place);
    bool Copy(const Picture& picture, const Matrix& place, const PixelArea& within, const Brush& brush);
    void AddTexels(Command command, const Picture& source, const Brush& brush);
    Ink InkOf(const Color& color, const Material* material);

    Pixels* target = nullptr;
    Matrix toPixels;
    PixelArea clip;
    float alpha = 1;
    const void* subject = nullptr; // the picture that is being drawn
    bool isStandIn = false;        // its borders are stretched, too, until it is made in its size
    long frame = 0;
    PaintList::How how = PaintList::How::Anew;
    bool isComplete = true, hasMadeSomething = false;
    std::chrono::steady_clock::time_point hurriesFrom;
    PaintList list;
    std::unique_ptr<FittedPictures> fitted;
    std::unique_ptr<StillPictures> still;
    std::unique_ptr<TexturedPictures> textured;
    std::shared_ptr<const Pixels> white;
};

} // namespace orbrush
