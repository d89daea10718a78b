#include "game/themes/filling_figure.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<FillingFigure> FILLING_FIGURE("FillingFigure");

constexpr float WAVE_HEIGHT = 6, WAVE_LENGTH = 150, FOAM = 7; // units
constexpr float WAVES_A_SECOND = 0.45f;
constexpr float STRIP = 2; // the wave is drawn in strips so broad

} // namespace

void FillingFigure::Describe(Members& m) {
    Graphic::Describe(m);
    ORBRUSH_MEMBERS(m, FillingFigure, sprite, fill, dark, foam);
}

void FillingFigure::OnStep() {
    seconds += App().clock.RealStep();
}

/// As large as fits, upon the lower edge.
Rect FillingFigure::PictureRect() const {
    const Rect room = GetObject().LocalRect();
    const Vec2 own = sprite->Size();
    const Vec2 size = own * std::min(room.width / own.x, room.height / own.y);
    return {room.Center().x - size.x / 2, room.y, size.x, size.y};
}

void FillingFigure::Draw(Painter& painter) {
    if (!sprite)
        return;
    const Rect where = PictureRect();
    const auto drawUpTo = [&](float x, float width, float height, const Material* material) {
        painter.Draw(sprite, where,
                     {.color = color, .material = material, .part = Rect{x, where.y, width, height}});
    };
    drawUpTo(where.x, where.width, where.height, dark.Get());
    if (fill <= 0)
        return;
    const float level = where.height * Clamp(fill, 0, 1);
    for (float x = where.x; x < where.x + where.width; x += STRIP) {
        const float phase = 2 * PI * (x / WAVE_LENGTH + seconds * WAVES_A_SECOND);
        const float height = level + WAVE_HEIGHT * (std::sin(phase) + 0.4f * std::sin(2.3f * phase));
        drawUpTo(x, STRIP, height + FOAM, foam.Get());
        drawUpTo(x, STRIP, height, nullptr);
    }
}

} // namespace orbrush
