#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"
#include "engine/draw/picture.h"
#include "engine/object/component.h"
#include "engine/reflect/type.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// Colours plain grounds and buttons; which colour buttons have is drawn anew each time the game starts.
class SetImageColor final : public Component {
public:
    enum ImageColor {
        PlaneBackground,
        HeaderBackground,
        ButtonBackground,
        ScreenshotButtonBackground,
        HelpText
    };
    static constexpr int MAX = 255;

    ImageColor imageColor = PlaneBackground;
    Color planeBackgroundColor;
    std::vector<Color> buttonBackgroundColorArr;

    Color GetColor() const;

    SetImageColor();
    void OnCreated() override;
    void OnStarted() override;
    static void Describe(Members& members);
};

std::vector<IntegerType::Name> NamesOf(SetImageColor::ImageColor);

/// The ground of a row in a leaderboard.
class ImageColorSetter final : public Component {
public:
    Color defaultImageColor, myImageColor, vipImageColor;
    Color scorePendingTxtColor; // of the player's own row until the score has been sent

    void SetColor(bool isMe, bool isScoreUploadPending);
    static void Describe(Members& members);
};

/// A picture and how many of it.
class IconWithCount final : public Component {
public:
    Ref<Image> icon;
    Ref<ZibText> text;

    void Set(const Picture& sprite, const std::string& str);
    static void Describe(Members& members);
};

class HueToColorUtility {
public:
    /// From hue in degrees, saturation and value.
    static Color GetColor(Vec3 hsv, float a);
    /// Takes the three as red, green and blue.
    static Color GetColor2(Vec3 hsv, float a) { return {hsv.x, hsv.y, hsv.z, a}; }
};

} // namespace orbrush
