#include "tools/driver/texts/text_judge.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text_pictures.h"
#include "engine/ui/press_check.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr float LEAST_OPACITY = 0.05f;
constexpr float COVERING = 0.9f;     // the opacity of what hides a text
constexpr float LEAST_PIXELS = 14;   // in which letters can be read
constexpr float SPARE = 0.15f;       // of its size: so much may lack before it shows
constexpr float BLANK_ABOVE = 0.35f; // of its size: so much of the first line is empty

struct Seen {
    Ref<Text> text;
    size_t place; // in the order of drawing
    Rect letters; // in pixels
    float size;   // in pixels
};

/// To one unit of its object.
float UnitsOf(const Text& text) {
    return text.GetObject().GetAbove<Canvas>() ? 1 : ART_UNITS;
}

/// As the text is laid out; its colours don't matter here.
TextStyle StyleOf(const Text& text) {
    const Vec2 rect = text.GetObject().LocalRect().Size() * UnitsOf(text);
    TextStyle style;
    style.font = text.font;
    style.language = App().Service<TextPictures>().language;
    style.size = text.size;
    style.fittedSize = text.ShownSize();
    style.characterSpacing = text.characterSpacing;
    style.lineSpacing = text.lineSpacing;
    style.rightToLeft = text.rightToLeft;
    style.markup = text.markup;
    style.wrap = text.wrap;
    if (rect != Vec2()) {
        style.width = std::max(1.0f, rect.x - text.margins.x - text.margins.width);
        style.height = std::max(1.0f, rect.y - text.margins.y - text.margins.height);
    }
    return style;
}

/// The height of the letters alone: no letter is as high as its line.
float HeightOf(const TextMetrics& metrics, const TextStyle& style) {
    return std::max(style.fittedSize / 2, metrics.height - BLANK_ABOVE * style.fittedSize);
}

bool MayBreakAnywhere(const std::string& text) {
    // The first bytes of Thai, and of Chinese, Japanese and Korean letters.
    const auto isAsian = [](unsigned char byte) { return byte == 0xE0 || (byte >= 0xE3 && byte <= 0xED); };
    return std::any_of(text.begin(), text.end(), isAsian);
}

/// How wide its longest word is, which can't be broken.
float WidestWord(const std::string& text, TextStyle style) {
    style.wrap = false;
    return MeasureText(Replace(Replace(text, " ", "\n"), "-", "-\n"), style).width;
}

bool IsCut(const Text& text, const TextStyle& style, const TextMetrics& needed) {
    if (style.width == 0)
        return false;
    const float spare = style.fittedSize * SPARE;
    const bool isWordCut =
        style.wrap && !MayBreakAnywhere(text.text) && WidestWord(text.text, style) > style.width + spare;
    return isWordCut || needed.width > style.width + spare || HeightOf(needed, style) > style.height + spare;
}

/// Where its letters stand in its rectangle.
Rect Letters(const Text& text, const TextStyle& style, const TextMetrics& metrics) {
    const Rect box = text.GetObject().LocalRect();
    const Vec2 size = Vec2{metrics.width, HeightOf(metrics, style)} / UnitsOf(text);
    const bool fromRight = text.align == TextAlign::Right || (text.rightToLeft && text.wrap);
    const float across = text.align == TextAlign::Centre ? 0.5f : fromRight ? 1.0f : 0.0f;
    const float up = text.verticalAlign == TextVerticalAlign::Middle ? 0.5f
                     : text.verticalAlign == TextVerticalAlign::Top  ? 1.0f
                                                                     : 0.0f;
    return {box.x + (box.width - size.x) * across, box.y + (box.height - size.y) * up, size.x, size.y};
}

bool IsDrawn(const DrawList::Item& item, float opacity) {
    return item.graphic && item.state.alpha * item.graphic->color.a * item.graphic->Fade() >= opacity;
}

/// Whether a picture that is drawn between two places hides a point: what lies under a pop-up is in nobody's
/// way.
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
        auto* text = dynamic_cast<Text*>(item.graphic.Get());
        if (!text || text->text.empty() || !IsDrawn(item, LEAST_OPACITY) ||
            std::find(texts.begin(), texts.end(), text) == texts.end())
            continue;
        const TextStyle style = StyleOf(*text);
        const TextMetrics metrics = MeasureText(text->text, style);
        if (metrics.missingLetters > 0)
            faults.push_back({text, "has letters that no font knows"});
        if (IsCut(*text, style, metrics))
            faults.push_back({text, "is cut"});
        if (!isAtRest(*text))
            continue;
        const Rect letters = ToPixels(*Camera::Main(), text->GetObject(), Letters(*text, style, metrics));
        const float height = style.fittedSize / UnitsOf(*text);
        const float pixels = ToPixels(*Camera::Main(), text->GetObject(), {0, 0, height, height}).height;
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
