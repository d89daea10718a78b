#include "game/players/medals.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/services/social/game_service_manager.h"
#include "game/services/social/game_services_ids.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<AchievementMedal> MEDAL("AchievementMedal");
const ComponentName<MedalGrid> GRID("MedalGrid");
} // namespace

void AchievementMedal::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, AchievementMedal, picture, level, done);
}

void MedalGrid::Describe(Members& m) {
    Component::Describe(m);
    m.Add("medal", &MedalGrid::medal).Required();
}

void MedalGrid::Show(int64_t highestLevel) {
    Object& grid = GetObject();
    for (size_t i = grid.ChildCount(); i-- > 1;) // of an earlier time
        grid.Child(i).Destroy();
    for (const GameServiceManager::World& world : GameServiceManager::WORLDS) {
        Object& copy = *medal->GetObject().Copy(&grid);
        const Ref<AchievementMedal> mine = copy.Get<AchievementMedal>();
        const bool isReached = highestLevel >= world.AchievementValue;
        mine->picture->sprite = App().pictures->Find(
            "medals/" + ZibGameServicesIdWrapper::Instance().GetAchievementId(world.AchievementId));
        if (isReached)
            mine->picture->material = {};
        mine->level->Set(TextStrings::Get(rowIds::ID_LEVEL) + " " + std::to_string(world.AchievementValue));
        mine->done->SetActive(isReached);
        copy.SetActive(true);
    }
}

} // namespace orbrush
