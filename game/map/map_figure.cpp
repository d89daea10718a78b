#include "game/map/map_figure.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "engine/scene/templates.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/ui/widgets/moving_queue.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<MapFigure> MAP_FIGURE("MapFigure");

constexpr float HOP_HEIGHT = 1;

Ref<SelectLevel> ButtonOf(int level) {
    return MapWorldManager::HasInstance() ? MapWorldManager::Instance()->GetLevelButton(level) : nullptr;
}

} // namespace

void MapFigure::Describe(Members& m) {
    Component::Describe(m);
    m.Add("look", &MapFigure::look).Required();
    m.Add("offset", &MapFigure::offset);
}

Ref<MapFigure> MapFigure::Make(const std::string& figure, int level) {
    const Ref<MapFigure> made =
        App().templates.Make(figure, &*LevelSelectController::Instance()->standing)->Get<MapFigure>();
    made->StandOn(level);
    return made;
}

void MapFigure::OnCreated() {
    look->SetActive(false);
}

void MapFigure::StandOn(int newLevel) {
    hopping.Stop();
    isInTheAir = false;
    level = newLevel;
}

void MapFigure::HopTo(int target, std::function<void()> onReached) {
    StandOn(level);
    hopping = StartRoutine(Hop(target, std::move(onReached)));
}

Routine MapFigure::Hop(int target, std::function<void()> onReached) {
    const int stride = std::max(1, (target - level) / 2);
    while (level < target) {
        level = std::min(level + stride, target);
        if (const Ref<SelectLevel> button = ButtonOf(level)) {
            isInTheAir = true;
            GetObject().GetOrAdd<MovingQueue>().JumpTo(HOP_TIME, HOP_HEIGHT,
                                                       button->GetObject().Position() + Vec3(offset));
            co_await Seconds(HOP_TIME + PAUSE);
            isInTheAir = false;
        }
    }
    level = target;
    if (onReached)
        onReached();
}

void MapFigure::TakePlace(Ref<SelectLevel> button) {
    if (place == button)
        return;
    if (place)
        place->FigureGoes();
    place = button;
    if (place)
        place->FigureComes();
}

/// Levels move when the window gets another shape.
void MapFigure::OnLateStep() {
    const Ref<SelectLevel> button = ButtonOf(level);
    TakePlace(button);
    look->SetActive(bool(button));
    if (button && !isInTheAir)
        GetObject().SetPosition(button->GetObject().Position() + Vec3(offset));
}

} // namespace orbrush
