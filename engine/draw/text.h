#pragma once

#include "engine/draw/graphic.h"
#include "engine/reflect/type.h"
#include "engine/text/text.h"

#include <memory>
#include <optional>
#include <string>

namespace orbrush {

struct DrawnText;

std::vector<IntegerType::Name> NamesOf(TextAlign);
std::vector<IntegerType::Name> NamesOf(TextVerticalAlign);
std::vector<IntegerType::Name> NamesOf(TextOverflow);

/// Letters in a rectangle of a canvas, or around a place in the world. Sizes are in units of a canvas
/// everywhere.
class Text final : public Graphic {
public:
    std::string text;
    std::string font = "display";
    float size = 40;
    MaterialRef<TextMaterial> fontMaterial; // outline, shadow and colouring
    TextAlign align = TextAlign::Centre;
    TextVerticalAlign verticalAlign = TextVerticalAlign::Middle;
    float characterSpacing = 0, lineSpacing = 0; // shares of the size
    Rect margins;                                // left, bottom, right, top
    bool wrap = true;
    TextOverflow overflow = TextOverflow::Show;
    bool markup = true; // off for what players typed
    bool rightToLeft = false;

    /// Shrinks the text, or lets it grow up to maxSize, until it fits its rectangle.
    bool bestFit = false;
    float minSize = 10, maxSize = 0; // 0: its size
    /// All texts that name one object here, and stand below it, get the largest size that fits each of them.
    Ref<Object> fitGroup;

    Text() { isHitTarget = false; }

    void SetText(std::string newText) { text = std::move(newText); }
    /// The size that it is shown in, as it stands now.
    float ShownSize() const;
    /// What it needs in its size, within its width when it breaks lines; for layouts.
    Vec2 PreferredSize() const;
    /// A look of its own, to be changed at will.
    TextMaterial& OwnMaterial();

    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    bool Contains(Vec2 world) const override;
    void AddTo(DrawList& list, const DrawState& state) override;
    static void Describe(Members& members);

private:
    TextStyle Style() const;
    Vec2 Box() const;    // in units of a canvas
    float Units() const; // of a canvas, to one of the object's space
    float FittingSize() const;
    bool CanBeTinted() const;
    Rect PlaceOf(const DrawnText& drawn) const;
    void Show(Painter& painter) const;

    struct Fitting {
        std::string text;
        TextStyle style;
        float minSize, maxSize, size;
    };
    mutable std::shared_ptr<Fitting> fitting; // the last one that was worked out
    struct Measured {
        std::string text;
        TextStyle style;
        TextMetrics metrics;
    };
    mutable std::shared_ptr<Measured> measured; // layouts ask in every frame
    mutable float units = 0;

    std::shared_ptr<const DrawnText> drawn;
    std::string drawnText;
    TextStyle drawnStyle;
    Rect drawnPlace;
    float lastScale = 0;
};

} // namespace orbrush
