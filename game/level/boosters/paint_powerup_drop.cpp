#include "game/level/boosters/paint_powerup_drop.h"

#include "engine/app/application.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/map_data.h"

namespace orbrush {
namespace {
const ComponentName<PaintPowerupDrop> PAINT_POWERUP_DROP("PaintPowerupDrop");
constexpr int COLORS = 7;
} // namespace

void PaintPowerupDrop::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, PaintPowerupDrop, dropSprites, splashSprites, speed);
}

void PaintPowerupDrop::SetColorID(int color) {
    colorID = color < 1 ? COLORS - 1 : std::min(color, COLORS) - 1;
    GetObject().Get<SpriteRenderer>()->sprite = dropSprites.at(size_t(colorID));
    bow = App().random.Range(0.5f, 1.5f) * (App().random.Range(0, 2) ? 1.0f : -1.0f);
}

void PaintPowerupDrop::Throw(BubbleRef bubble) {
    target = bubble;
    isAlive = true;
}

void PaintPowerupDrop::OnStep() {
    if (!isAlive)
        return;
    const GameplayController& level = *GameplayController::Instance();
    if (target == NO_BUBBLE || !level.Play().board.Get(target).isOnBoard)
        return GetObject().Destroy(); // it has popped in the meantime
    const Vec2 at = GetObject().Position().XY(), to = level.view->PositionOf(target), way = to - at;
    const float left = way.Length(), step = speed * App().clock.GameStep();
    if (left > step) {
        // The nearer it comes, the straighter it flies.
        const Vec2 aside = Vec2{-way.y, way.x} * (bow * std::min(left, 1.0f) * 0.6f), heading = way + aside;
        GetObject().SetPosition(Vec3(at + heading / heading.Length() * step, GetObject().Position().z));
        GetObject().SetUp(heading);
        return;
    }
    constexpr float COLOURED = 0.1f, SPLASHED = 0.3f;
    isAlive = false;
    GetObject().SetPosition(Vec3(to, GetObject().Position().z));
    GetObject().Get<SpriteRenderer>()->sprite = splashSprites.at(size_t(colorID));
    Delay(COLOURED, [this] { ApplyColor(); });
    GetObject().Destroy(SPLASHED);
}

void PaintPowerupDrop::ApplyColor() {
    BubbleBoard& board = GameplayController::Instance()->Play().board;
    const int old = board.Get(target).originalId, painted = MapData::GetReplacedBubbleId(old, ColorID());
    if (painted != old && board.Get(target).isOnBoard)
        board.SetBubbleColor(target, painted);
}

} // namespace orbrush
