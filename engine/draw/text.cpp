/*
 * Shows letters by having TextPictures make a picture of a text and its style, which is then laid
 * down like a sprite. Draw compares text, style and scale with those of the last picture and asks
 * for a new one only when the old no longer serves, or when there is time for a sharper one.
 * Fitting and measuring likewise keep their last result beside what it was made from. Sizes are
 * reckoned in canvas units and divided by Units to reach the object's space.
 */
#include "engine/draw/text.h"

#include "engine/app/application.h"
#include "engine/draw/canvas.h"
#include "engine/draw/painter.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text_carets.h"
#include "engine/draw/text_pictures.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/reflect/resource_name.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace orbrush {
namespace {

const ComponentName<Text> TEXT("Text");

/// While a text grows or shrinks, its last picture is stretched as long as that looks well.
constexpr float MOST_STRETCH = 1.6f;

/// The sizes that groups of texts share, worked out once a step.
struct FitGroups {
    struct Size {
        double at;
        float size;
    };
    std::map<uint64_t, Size> sizes;
};

/// Emoji keep their own colours. By the first byte of a letter: those from U+2000 on, where most are others,
/// and those from U+10000 on.
bool MayHoldEmoji(const std::string& text) {
    // Other signs from U+2000 on, such as a curly apostrophe, count as well. They only cost the
    // text its free tinting.
    return std::ranges::any_of(text, [](unsigned char byte) { return byte == 0xE2 || byte >= 0xF0; });
}

float Share(TextAlign align) {
    return align == TextAlign::Centre ? 0.5f : align == TextAlign::Right ? 1.0f : 0.0f;
}
float Share(TextVerticalAlign align) {
    return align == TextVerticalAlign::Middle ? 0.5f : align == TextVerticalAlign::Bottom ? 1.0f : 0.0f;
}

} // namespace

std::vector<IntegerType::Name> NamesOf(TextAlign) {
    return {{"left", 0}, {"center", 1}, {"right", 2}, {"justified", 3}};
}
std::vector<IntegerType::Name> NamesOf(TextVerticalAlign) {
    return {{"top", 0}, {"middle", 1}, {"bottom", 2}};
}
std::vector<IntegerType::Name> NamesOf(TextOverflow) {
    return {{"show", 0}, {"clip", 1}, {"ellipsis", 2}};
}

static const ResourceName FONT_NAME("font", [](const std::string& name) {
    return App().Service<TextPictures>().HasFont(name);
});

void Text::Describe(Members& members) {
    Graphic::Describe(members);
    members.Add("text", &Text::text);
    members.Add("font", &Text::font).type = &FONT_NAME;
    members.Add("size", &Text::size);
    members.Add("fontMaterial", &Text::fontMaterial);
    members.Add("align", &Text::align);
    members.Add("verticalAlign", &Text::verticalAlign);
    members.Add("characterSpacing", &Text::characterSpacing);
    members.Add("lineSpacing", &Text::lineSpacing);
    members.Add("margins", &Text::margins);
    members.Add("wrap", &Text::wrap);
    members.Add("overflow", &Text::overflow);
    members.Add("markup", &Text::markup);
    members.Add("rightToLeft", &Text::rightToLeft);
    members.Add("bestFit", &Text::bestFit);
    members.Add("minSize", &Text::minSize);
    members.Add("maxSize", &Text::maxSize);
    members.Add("fitGroup", &Text::fitGroup);
}

TextMaterial& Text::OwnMaterial() {
    // A copy, so texts that share the old material keep their look. Each call makes another one,
    // and a reference from an earlier call then no longer belongs to this text.
    fontMaterial = std::make_shared<TextMaterial>(fontMaterial ? *fontMaterial : TextMaterial());
    return *fontMaterial;
}

float Text::Units() const {
    // 0 means not yet known, for callers that come before AddTo has set it.
    if (units == 0)
        units = GetObject().GetAbove<Canvas>() ? 1 : ART_UNITS;
    return units;
}

void Text::AddTo(DrawList& list, const DrawState& state) {
    units = state.canvas ? 1 : ART_UNITS;
    Graphic::AddTo(list, state);
}

Vec2 Text::Box() const {
    const Vec2 rect = GetObject().LocalRect().Size() * Units();
    // An empty rectangle stands for no box at all. Otherwise at least 1 remains: 30 wide with
    // margins of 20 and 20 gives 1 rather than -10.
    if (rect == Vec2())
        return {};
    return {std::max(1.0f, rect.x - margins.x - margins.width),
            std::max(1.0f, rect.y - margins.y - margins.height)};
}

/// Without an outline or a shadow a white text can be coloured while it is laid down, at no cost.
bool Text::CanBeTinted() const {
    return (!fontMaterial || (fontMaterial->outline == 0 && fontMaterial->shadowColor.a == 0)) &&
           (!markup || text.find('<') == text.npos) && !MayHoldEmoji(text);
}

TextStyle Text::Style() const {
    TextStyle style = LetterStyle(*this);
    if (fontMaterial) {
        style.fill = fontMaterial->fill;
        style.outline = fontMaterial->outline;
        style.outlineColor = fontMaterial->outlineColor;
        style.shadowColor = fontMaterial->shadowColor;
        style.shadowX = fontMaterial->shadowX;
        style.shadowY = fontMaterial->shadowY;
        style.shadowSoftness = fontMaterial->shadowSoftness;
    }
    // A colour that can't be laid on later is multiplied into the fill. Alpha stays out of the
    // style, so a fade needs no new picture.
    if (!CanBeTinted())
        for (Color* corner :
             {&style.fill.topLeft, &style.fill.topRight, &style.fill.bottomLeft, &style.fill.bottomRight})
            *corner = *corner * color.WithAlpha(1);
    const Vec2 box = Box();
    style.width = box.x;
    style.height = box.y;
    return style;
}

float Text::FittingSize() const {
    TextStyle style = Style();
    if (!fitting || fitting->text != text || fitting->style != style || fitting->minSize != minSize ||
        fitting->maxSize != maxSize) {
        const float fits = BestFitSize(text, style, minSize, maxSize > 0 ? maxSize : size);
        fitting = std::make_shared<Fitting>(Fitting{text, std::move(style), minSize, maxSize, fits});
    }
    return fitting->size;
}

float Text::ShownSize() const {
    if (!bestFit)
        return size;
    if (!fitGroup)
        return FittingSize();
    FitGroups::Size& shared =
        App().Service<FitGroups>().sizes.try_emplace(fitGroup.Id(), -1, 0.0f).first->second;
    // The first text of the group to ask in a step works the size out for all of them: fitting
    // sizes of 32, 24 and 28 give 24. A new group's time of -1 makes it count as outdated.
    if (shared.at != App().clock.realTime) {
        shared = {App().clock.realTime, FittingSize()};
        for (const Ref<Text>& other : fitGroup->GetAllBelow<Text>())
            if (other->bestFit && other->fitGroup == fitGroup && other->IsActiveAndEnabled())
                shared.size = std::min(shared.size, other->FittingSize());
    }
    return shared.size;
}

Vec2 Text::PreferredSize() const {
    TextStyle style = Style();
    if (!wrap)
        style.width = 0;
    // The height is left open, since it is what is being asked for; without wrapping the width is
    // too. Both are cleared before the comparison, so the kept style matches.
    style.height = 0;
    if (!measured || measured->text != text || measured->style != style)
        measured = std::make_shared<Measured>(Measured{text, style, MeasureText(text, style)});
    const TextMetrics& metrics = measured->metrics;
    return Vec2{metrics.width + margins.x + margins.width, metrics.height + margins.y + margins.height} /
           Units();
}

Rect Text::Bounds() const {
    constexpr float ANYWHERE = 1e4f; // not known before it is drawn
    // The screen skips graphics whose bounds miss the clip. Without this huge rectangle a text
    // that was never drawn could be skipped for good.
    if (!drawn || drawnText != text)
        return {-ANYWHERE, -ANYWHERE, 2 * ANYWHERE, 2 * ANYWHERE};
    return drawnPlace;
}

bool Text::Contains(Vec2 world) const {
    const Rect rect = GetObject().LocalRect();
    return (rect.Size() == Vec2() ? drawnPlace : rect).Contains(GetObject().ToLocal(world));
}

/// Where the picture goes, in the object's space.
Rect Text::PlaceOf(const DrawnText& shown) const {
    const Rect rect = GetObject().LocalRect();
    const Vec2 size = shown.picture ? shown.picture->Size() : Vec2();
    Vec2 corner{rect.x * Units() + margins.x, (rect.y + rect.height) * Units() - margins.height};
    if (rect.Size() == Vec2()) {
        const TextMetrics metrics = MeasureText(drawnText, drawnStyle);
        corner = {-metrics.width * Share(align), metrics.height * Share(verticalAlign)};
    }
    // Goes from the top left corner to the picture's lower left one, as y points up here but down
    // in the picture. From a top at 45, an offset of 3 and a height of 20 lead to 22.
    corner = corner + Vec2{shown.corner.x, -shown.corner.y - size.y};
    return {corner.x / Units(), corner.y / Units(), size.x / Units(), size.y / Units()};
}

void Text::Draw(Painter& painter) {
    TextStyle style = Style();
    const bool isNew = !drawn || drawn->isDropped || drawnText != text;
    // Nothing is stored on this path, so the next Draw tries again.
    if (isNew && !painter.HasTime()) {
        if (drawn)
            Show(painter); // its last words, for a moment longer
        return;
    }
    style.fittedSize = bestFit ? ShownSize() : 0;
    const float scale = painter.PixelsPerUnit() / Units();
    const float rest = App().pictures->Scale();
    const bool same = !isNew && drawnStyle == style;
    if (!same || drawn->scale != scale) {
        // Settled means the same scale as in the last Draw, or within a thousandth of the scale
        // that pictures are made for.
        const bool settled = scale == lastScale || std::abs(scale - rest) < 0.001f * rest;
        // Only growth is limited: a picture made at scale 1 serves up to 1.6, and for any smaller
        // scale.
        const bool looksWell = same && scale <= drawn->scale * MOST_STRETCH;
        if (!looksWell || (settled && painter.HasTime())) {
            drawnText = text;
            drawnStyle = style;
            // While the scale still moves, the picture is made at least for the resting one. A
            // text popping up from 0.2 to a rest of 2 gets its picture at 2 and is shrunk
            // meanwhile, instead of being made again on the way.
            drawn = App().Service<TextPictures>().Get(text, style, settled ? scale : std::max(scale, rest),
                                                      painter.Frame());
            // Has to follow the two assignments above, because PlaceOf measures drawnText in
            // drawnStyle.
            drawnPlace = PlaceOf(*drawn);
        }
    }
    lastScale = scale;
    Show(painter);
}

void Text::Show(Painter& painter) const {
    // Expects drawn to be set, as Draw sees to. Where the colour is already in the fill, only its
    // alpha is applied here, or it would count twice.
    if (drawn->picture)
        painter.Draw(drawn->picture, drawnPlace,
                     {.color = CanBeTinted() ? color : WHITE.WithAlpha(color.a),
                      .material = material.Get(),
                      .snap = !smooth,
                      .subject = this});
}

} // namespace orbrush
