// The enemy above the board. There is no art for dragons yet: here foxes play them.

#include "engine/motion/skeleton/skeleton.h"
#include "game/level/characters/dragon_item.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/map/level_select_controller.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

constexpr EnemyTheme ALL[] = {EnemyTheme::Minion_First, EnemyTheme::Minion_Second, EnemyTheme::Minion_Third,
                              EnemyTheme::MiniBoss, EnemyTheme::Boss};

class Dragons : public LevelScene {
protected:
    Dragons() {
        Link(resources, folder.Path(), "templates");
        Link(resources + "/templates", folder / "templates", "");
        for (const EnemyTheme& theme : ALL) {
            const std::string name = TypeOf<EnemyTheme>().Format(&theme);
            folder.Write(
                "templates/Enemies/" + name + ".xml",
                R"(<template><object><DragonItem spineAnimation="Figure" startPosition="3 0" me=")" + name +
                    R"("/><object name="Figure"><Skeleton figure="fox"/></object></object></template>)");
        }
        resources = folder.Path();
        Restart();
        Open();
        Start(PLAIN_LEVEL);
        for (EnemyTheme theme : ALL) {
            DragonItemSpawner& spawner = Manager().GetObject().AddChild("Dragon").Add<DragonItemSpawner>();
            spawner.me = theme;
            Manager().dragons.push_back(&spawner);
        }
    }
    static void Link(const std::filesystem::path& from, const std::filesystem::path& to,
                     const std::string& without) {
        std::filesystem::create_directory(to);
        for (const auto& entry : std::filesystem::directory_iterator(from))
            if (entry.path().filename() != without)
                std::filesystem::create_symlink(entry.path(), to / entry.path().filename());
    }
    LevelCharacterManager& Manager() { return *LevelCharacterManager::Instance(); }
    /// Who is there after the choice: one at most.
    EnemyTheme Pick(int level, bool isSecondAttack = false) {
        GlobalData::Level() = level;
        LevelSelectController::IsSecondWitchAttack() = isSecondAttack;
        Manager().PickDragon();
        Step();
        const auto count = std::ranges::count_if(
            Manager().dragons, [](const Ref<DragonItemSpawner>& each) { return bool(each->item); });
        EXPECT_EQ(count, Manager().selectedDragon ? 1 : 0) << level;
        return Manager().selectedDragon ? Manager().selectedDragon->me : EnemyTheme::None;
    }

    TemporaryFolder folder;
};

TEST_F(Dragons, EachLevelHasItsOwnAndNoOther) {
    EXPECT_EQ(Pick(PLAIN_LEVEL), EnemyTheme::None);
    EXPECT_EQ(Pick(48), EnemyTheme::Minion_Second);
    EXPECT_EQ(Pick(100), EnemyTheme::MiniBoss);
    EXPECT_EQ(Pick(100, true), EnemyTheme::Boss);
    Manager().dragons.pop_back();
    EXPECT_NE(Pick(100, true), EnemyTheme::None) << "better another one than nobody";
    EXPECT_TRUE(log.Saw("No dragon is unlocked"));
}

TEST_F(Dragons, TheFirstOfTwoMakesRoomForTheSecond) {
    Pick(100);
    const Ref<DragonItem> dragon = Manager().selectedDragon;
    const auto distance = [&] { return dragon->GetObject().LocalPosition().x; };
    GameplayAnimReporter::Instance()->GameStarting();
    StepSeconds(6);
    EXPECT_EQ(distance(), 0) << "it has flown in";
    dragon->BirdLanded(true);
    StepSeconds(0.9);
    EXPECT_EQ(distance(), 0);
    StepSeconds(3);
    EXPECT_EQ(distance(), 3);
}

} // namespace
} // namespace orbrush
