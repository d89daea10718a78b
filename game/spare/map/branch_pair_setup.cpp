#include "game/spare/map/branch_pair_setup.h"

#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/economy/sprite_loader.h"
#include "game/map/map_world.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<BranchPairSetup> BRANCH_PAIR_SETUP("BranchPairSetup");

struct Latest {
    Ref<BranchPairSetup> setup;
};

template <class Test> Ref<SelectLevel> FindIn(const std::vector<Ref<SelectLevel>>& buttons, Test test) {
    const auto found = std::find_if(buttons.begin(), buttons.end(), test);
    return found == buttons.end() ? nullptr : *found;
}

} // namespace

void BranchPairSetup::Describe(Members& members) {
    Component::Describe(members);
    members.Add("worlds", &BranchPairSetup::worlds);
}

Ref<BranchPairSetup> BranchPairSetup::Instance() {
    return App().Service<Latest>().setup;
}

void BranchPairSetup::OnCreated() {
    App().Service<Latest>().setup = this;
}

Ref<SelectLevel> BranchPairSetup::SpawnLevelButton(int id) {
    const SpriteCatalogue::LevelButtonThemeSet& look = SpriteLoader::Instance()->GetLevel(id);
    const Ref<SelectLevel> button = look.buttonPrefab.Copy(&GetObject())->GetBelow<SelectLevel>(true);
    button->theme = look.theme;
    button->IsActive = true;
    spawnedButtons.push_back(button);
    return button;
}

Ref<SelectLevel> BranchPairSetup::GetLevelButton(int id) {
    const LevelButtonTheme theme = SpriteLoader::Instance()->GetLevel(id).theme;
    const Ref<SelectLevel> free =
        FindIn(spawnedButtons, [=](auto& button) { return !button->IsActive && button->theme == theme; });
    if (!free)
        return SpawnLevelButton(id);
    free->IsActive = true;
    return free;
}

Ref<SelectLevel> BranchPairSetup::FindSpawnedLevelButton(int levelId) const {
    return FindIn(spawnedButtons, [=](auto& button) { return button->ID == levelId; });
}

Ref<MapWorld> BranchPairSetup::GetWorld(int number) const {
    const int level = std::clamp(number, 1, MAXLEVEL);
    for (const Ref<MapWorld>& world : worlds)
        if (world->Contains(level))
            return world;
    ZibLog::Error("Cannot find MapWorld for level: " + std::to_string(level));
    return nullptr;
}

Ref<SelectLevel> BranchPairSetup::GetLevel(int number) const {
    const Ref<MapWorld> world = GetWorld(number);
    return world ? world->GetLevel(number) : nullptr;
}

} // namespace orbrush
