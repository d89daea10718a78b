/*
 * Colours images and converts hues to colours. The SetImageColor components share one button
 * colour through a service: the first to be created draws it, later ones find it there, and each
 * colours its image at start. ImageColorSetter and IconWithCount do nothing until they are called.
 */
#include "game/spare/ui/images/image_colors.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/ui/text/zib_text.h"

#include <cmath>
#include <optional>

namespace orbrush {
namespace {

const ComponentName<SetImageColor> SET_IMAGE_COLOR("SetImageColor");
const ComponentName<ImageColorSetter> IMAGE_COLOR_SETTER("ImageColorSetter");
const ComponentName<IconWithCount> ICON_WITH_COUNT("IconWithCount");

Color Of(int r, int g, int b) {
    constexpr float MAX = SetImageColor::MAX;
    return {float(r) / MAX, float(g) / MAX, float(b) / MAX, 1};
}

// Held by the application and not by a component, so that all buttons show the same draw; empty
// until a SetImageColor is created.
struct ButtonColor {
    std::optional<Color> chosen;
};

} // namespace

// The numbers have to follow the order of the enum, which counts from 0; a value put in between
// there shifts those after it.
std::vector<IntegerType::Name> NamesOf(SetImageColor::ImageColor) {
    return {{"PlaneBackground", 0},
            {"HeaderBackground", 1},
            {"ButtonBackground", 2},
            {"ScreenshotButtonBackground", 3},
            {"HelpText", 4}};
}

SetImageColor::SetImageColor()
    : planeBackgroundColor(Of(249, 234, 224)), buttonBackgroundColorArr{Of(240, 240, 240), Of(230, 230, 230),
                                                                        Of(255, 255, 255), Of(255, 235, 10),
                                                                        Of(75, 255, 46),   Of(18, 123, 255)} {
}

void SetImageColor::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, SetImageColor, imageColor, planeBackgroundColor, buttonBackgroundColorArr);
}

void SetImageColor::OnCreated() {
    std::optional<Color>& chosen = App().Service<ButtonColor>().chosen;
    // The first component created draws from its own array, even if it does not colour a button
    // itself. Arrays of later ones then have no effect.
    if (!chosen)
        chosen = ZibRandom::pickRandom(buttonBackgroundColorArr);
}

Color SetImageColor::GetColor() const {
    switch (imageColor) {
    case PlaneBackground:
        return planeBackgroundColor;
    case ButtonBackground:
        // White only if this is asked before any SetImageColor has been created.
        return App().Service<ButtonColor>().chosen.value_or(WHITE);
    // HeaderBackground, ScreenshotButtonBackground and HelpText have no colour of their own and
    // end here.
    default:
        return WHITE;
    }
}

void SetImageColor::OnStarted() {
    GetObject().Get<Image>()->color = GetColor();
}

void ImageColorSetter::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ImageColorSetter, defaultImageColor, myImageColor, vipImageColor,
                    scorePendingTxtColor);
}

void ImageColorSetter::SetColor(bool isMe, bool isScoreUploadPending) {
    // A pending upload matters only for the player's own row; for others the flag is ignored.
    GetObject().Get<Image>()->color = !isMe                  ? defaultImageColor
                                      : isScoreUploadPending ? scorePendingTxtColor
                                                             : myImageColor;
}

void IconWithCount::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, IconWithCount, icon, text);
}

void IconWithCount::Set(const Picture& sprite, const std::string& str) {
    // Either reference may be left empty; the other part is still set.
    if (icon)
        icon->sprite = sprite;
    if (text)
        text->Set(str);
}

Color HueToColorUtility::GetColor(Vec3 hsv, float a) {
    const float s = hsv.y, v = hsv.z;
    // Without saturation the hue has no say, and the result is a grey as bright as the value.
    if (s == 0)
        return {v, v, v, a};
    // The circle of hues is cut into six sectors of 60 degrees, and f tells how far into its
    // sector the hue lies. Hue 90 with saturation and value 1 gives h = 1.5, so sector 1 and f =
    // 0.5; then p = 0 and q = 0.5, and the colour is (0.5, 1, 0).
    const float h = hsv.x / 60, sector = std::trunc(h), f = h - sector;
    const float p = v * (1 - s), q = v * (1 - s * f), t = v * (1 - s * (1 - f));
    // In each sector one part stays at v, one at p, and the third moves between them: t rises with
    // f, q falls.
    switch (int(sector)) {
    case 0:
        return {v, t, p, a};
    case 1:
        return {q, v, p, a};
    case 2:
        return {p, v, t, a};
    case 3:
        return {p, q, v, a};
    case 4:
        return {t, p, v, a};
    default:
        return {v, p, q, a};
    }
}

} // namespace orbrush
