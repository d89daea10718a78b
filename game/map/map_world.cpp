#include "game/map/map_world.h"

#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/economy/unlock_manager.h"
#include "game/map/gate_opening.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"

namespace orbrush {
namespace {

const ComponentName<MapWorld> MAP_WORLD("MapWorld");

} // namespace

void MapWorld::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, MapWorld, content, levels, canvases, bgPipes, gate);
}

void MapWorld::SetWorldId(int id, Object& parent) {
    minLevel = (id - 1) * MapWorldManager::WORLD_SIZE + 1;
    maxLevel = id * MapWorldManager::WORLD_SIZE;
    CheckLevelInitialized();
    for (size_t i = 0; i < levels.size(); ++i)
        levels[i]->SetLevel(minLevel + int(i));
    if (gate)
        gate->SetRegion(id - 1);
    Place(id, parent);

    if (!canvases)
        canvases = GetObject().GetBelow<Canvas>(true);
    if (canvases) {
        canvases->inWorld = true;
        canvases->camera = MapWorldManager::Instance()->eventCamera;
        canvases->order = 1;
        canvases->sortingLayer = "Default";
    }
}

void MapWorld::Place(int id, Object& parent) {
    WorldId = id;
    GetObject().name = "World_" + std::to_string(id);
    GetObject().SetParent(&parent, false);
    GetObject().SetLocalPosition({0, float(id - 1) * MapWorldManager::WORLD_Y_SIZE});
}

Ref<SelectLevel> MapWorld::GetLevel(int number) {
    CheckLevelInitialized();
    if (number < 0) {
        ZibLog::Error("Attempted to access invalid level index: " + std::to_string(number));
        return nullptr;
    }
    for (const Ref<SelectLevel>& level : levels)
        if (level->ID == number)
            return level;
    ZibLog::Error("Level [ " + std::to_string(number) + " ] is not initialized");
    for (const Ref<SelectLevel>& level : levels)
        if (level->GetObject().name.starts_with(std::to_string(number) + "."))
            return level;
    ZibLog::Error(GetObject().name + " MapWorld: Cannot find level: " + std::to_string(number));
    return nullptr;
}

void MapWorld::InitializeLevels(bool val) {
    if (content)
        content->SetActive(val);
    if (!val || initialized)
        return;
    for (size_t i = 0; i < levels.size(); ++i)
        levels[i]->SetLevel(minLevel + int(i));
    initialized = true;
}

void MapWorld::ShowLevels(bool on) {
    if (canvases)
        canvases->GetObject().SetActive(on);
    if (bgPipes)
        bgPipes->SetActive(on);
}

void MapWorld::CheckLevelInitialized() {
    if (levels.empty())
        levels = GetObject().GetAllBelow<SelectLevel>(true);
    if (int(levels.size()) != maxLevel - minLevel + 1)
        ZibLog::Error(GetObject().name + " Min =" + std::to_string(minLevel) +
                      " , Max =" + std::to_string(maxLevel) + " Buttons = " + std::to_string(levels.size()));
}

} // namespace orbrush
