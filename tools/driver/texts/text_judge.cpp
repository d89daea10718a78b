#include "tools/driver/texts/text_judge.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace orbrush {
namespace {

constexpr float LEAST_OPACITY = 0.05f;
constexpr float COVERING = 0.9f;     // the opacity of what hides a text
constexpr float LEAST_PIXELS = 14;   // in which letters can be read
constexpr float SPARE = 0.03f;       // as much of its place may lack before it shows
constexpr float BLANK_ABOVE = 0.35f; // of a line, in sizes: no letter is as high as its line

struct Seen {
    Ref<Text> text;
    size_t place; // in the order of drawing
    Rect letters; // in pixels
    float size;   // in pixels
};

/// What a text takes in a size of its own choice, in units of its object.
Vec2 Needed(Text& text, float size, bool wrap) {
    const float oldSize = std::exchange(text.size, size);
    const bool oldWrap = std::exchange(text.wrap, wrap);
    const Vec2 needed = text.PreferredSize();
    text.size = oldSize;
    text.wrap = oldWrap;
    return needed;
}

/// How wide its longest word is, which can't be broken.
float WidestWord(Text& text, float size) {
    std::string lines = text.text;
    for (const char* gap : {" ", "-"})
        lines = Replace(lines, gap, "\n");
    std::swap(lines, text.text);
    const float width = Needed(text, size, false).x;
    std::swap(lines, text.text);
    return width;
}

bool MayBreakAnywhere(const std::string& text) {
    // The first bytes of Thai, and of Chinese, Japanese and Korean letters.
    const auto isAsian = [](unsigned char byte) { return byte == 0xE0 || (byte >= 0xE3 && byte <= 0xED); };
    return std::any_of(text.begin(), text.end(), isAsian);
}

/// The height of its letters in units of its object.
float HeightOf(const Text& text, float size) {
    return text.GetObject().GetAbove<Canvas>() ? size : size / ART_UNITS;
}

bool IsCut(Text& text, float size, Vec2 needed) {
    const Vec2 box = text.GetObject().LocalRect().Size();
    if (box == Vec2())
        return false;
    const float height = HeightOf(text, size), spare = height * 0.1f;
    const bool breaksWord = text.wrap && !MayBreakAnywhere(text.text) &&
                            WidestWord(text, size) > box.x * (1 + SPARE) + spare;
    return breaksWord || (!text.wrap && needed.x > box.x * (1 + SPARE) + spare) ||
           needed.y - BLANK_ABOVE * height > box.y + spare;
}

Rect ToPixels(const Object& object, const Rect& area) {
    const Camera& camera = *Camera::Main();
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 corner : {area.Min(), area.Max(), Vec2{area.x, area.Max().y}, Vec2{area.Max().x, area.y}}) {
        const Vec2 at = camera.WorldToPixels(object.ToWorld(corner));
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect Common(const Rect& a, const Rect& b) {
    const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vec2 high{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
    return low.x < high.x && low.y < high.y ? Rect{low.x, low.y, high.x - low.x, high.y - low.y} : Rect{};
}

/// Where its letters stand in its rectangle.
Rect Letters(const Text& text, float height, Vec2 needed) {
    const Rect box = text.GetObject().LocalRect();
    needed.y = std::max(height / 2, needed.y - BLANK_ABOVE * height);
    const float across = text.align == TextAlign::Centre ? 0.5f : text.align == TextAlign::Right ? 1.0f : 0.0f;
    const float up = text.verticalAlign == TextVerticalAlign::Middle ? 0.5f
                     : text.verticalAlign == TextVerticalAlign::Top  ? 1.0f
                                                                     : 0.0f;
    return {box.x + (box.width - needed.x) * across, box.y + (box.height - needed.y) * up, needed.x, needed.y};
}

bool IsDrawn(const DrawList::Item& item, float opacity) {
    return item.graphic && item.state.alpha * item.graphic->color.a * item.graphic->Fade() >= opacity;
}

/// Whether a picture that is drawn between two places hides a point: what lies under a pop-up is in nobody's way.
bool IsHidden(const DrawList& list, size_t from, size_t to, Vec2 pixels) {
    const Vec2 world = Camera::Main()->PixelsToWorld(pixels);
    for (size_t i = from + 1; i < to; ++i) {
        const DrawList::Item& item = list.Items()[i];
        if (IsDrawn(item, COVERING) && !dynamic_cast<const Text*>(item.graphic.Get()) &&
            item.graphic->Bounds().Contains(item.graphic->GetObject().ToLocal(world)))
            return true;
    }
    return false;
}

} // namespace

std::vector<TextFault> JudgeTexts(const std::vector<Ref<Text>>& texts,
                                  const std::function<bool(const Text&)>& isAtRest) {
    std::vector<TextFault> faults;
    std::vector<Seen> resting;
    App().screen->Forget();
    const DrawList& list = App().screen->Visible();
    const Vec2 screen = App().ScreenSize();
    for (size_t i = 0; i < list.Items().size(); ++i) {
        const DrawList::Item& item = list.Items()[i];
        auto* text = const_cast<Text*>(dynamic_cast<const Text*>(item.graphic.Get()));
        if (!text || text->text.empty() || !IsDrawn(item, LEAST_OPACITY) || 
            std::find(texts.begin(), texts.end(), text) == texts.end())
            continue;
        const float size = text->ShownSize();
        const Vec2 needed = Needed(*text, size, text->wrap);
        if (IsCut(*text, size, needed))
            faults.push_back({text, "is cut"});
        if (!isAtRest(*text))
            continue;
        const float height = HeightOf(*text, size);
        const Rect letters = ToPixels(text->GetObject(), Letters(*text, height, needed));
        const float pixels = ToPixels(text->GetObject(), {0, 0, height, height}).height;
        if (!list.IsInClip(item.state.clip, Camera::Main()->PixelsToWorld(letters.Center())) ||
            !Rect{0, 0, screen.x, screen.y}.Contains(letters.Center()) ||
            IsHidden(list, i, list.Items().size(), letters.Center()))
            continue;
        if (pixels < LEAST_PIXELS)
            faults.push_back({text, "is too small to read"});
        if (item.state.clip < 0 && (letters.x < -1 || letters.Max().x > screen.x + 1))
            faults.push_back({text, "leaves the screen"});
        resting.push_back({text, i, letters, pixels});
    }
    for (size_t i = 0; i < resting.size(); ++i)
        for (size_t j = i + 1; j < resting.size(); ++j) {
            const Seen &below = resting[i], &above = resting[j];
            const Rect common = Common(below.letters, above.letters);
            const float least = 0.2f * std::min(below.size, above.size);
            if (common.width > least && common.height > least &&
                !IsHidden(list, below.place, above.place, common.Center()))
                faults.push_back({above.text, "runs into " + below.text->GetObject().Path()});
        }
    return faults;
}

} // namespace orbrush
