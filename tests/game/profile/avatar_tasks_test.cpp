#include "game/spare/profile/avatar_tasks.h"

#include "engine/draw/pictures.h"
#include "game/players/profile_handler.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "tests/support/game_fixture.h"

#include <filesystem>
#include <fstream>
#include <set>

namespace orbrush {
namespace {

/// In a game that has faces to earn.
class AvatarTasksTest : public GameTest {
protected:
    TemporaryFolder other;

    AvatarTasksTest() {
        namespace files = std::filesystem;
        for (const auto& entry : files::directory_iterator(resources))
            if (entry.path().filename() != "settings")
                files::create_symlink(entry.path(), other / entry.path().filename());
        files::create_directory(other / "settings");
        for (const auto& entry : files::directory_iterator(resources + "/settings"))
            if (entry.path().filename() != "EarnedAvatars.json")
                files::create_symlink(entry.path(), other / ("settings/" + entry.path().filename().string()));
        std::ofstream(other / "settings/EarnedAvatars.json") << R"({
            "StaticAvatars": [{"uniqueid": 20, "taskName": "UseBomb"}, {"uniqueid": 21, "taskName": "PassPurchase"},
                              {"uniqueid": 22, "taskName": "UseSpinWheel"}],
            "AnimatedAvatars": [{"id": "Iap_2", "uniqueid": 30}, {"id": "Iap_3", "uniqueid": 31},
                                {"id": "Iap_1", "uniqueid": 32}]})";
        resources = other.Path();
        Restart();
    }
    AvatarTasks& Tasks() { return *AvatarTasks::Instance(); }
};

TEST_F(AvatarTasksTest, EarnEachFaceOnce) {
    for (int bomb = 0; bomb < 299; ++bomb)
        Tasks().OnBoosterUsed(BoostType::Bomb);
    EXPECT_TRUE(Tasks().GetUnlockedAvatarIds().empty());
    Kill();
    Tasks().OnBoosterUsed(BoostType::Bomb);
    Tasks().PurchaseSuccess("GoldenPass");
    Tasks().PurchaseSuccess("GoldenPass");
    Tasks().PurchaseSuccess("PiggyBank"); // no face for it
    EXPECT_EQ(Tasks().GetUnlockedAvatarIds(), (std::vector<int>{20, 21}));

    for (int spin = 0; spin < 200; ++spin)
        Tasks().UseSpinWheel();
    EXPECT_EQ(Tasks().GetUnlockedAvatarIds().back(), 22) << "certain at the latest then";

    Tasks().ClearUnlockedAvatarIds();
    ProfileHandler::Instance()->SetUnlockedAvtar(20);
    Tasks().OnBoosterUsed(BoostType::Bomb);
    EXPECT_EQ(Tasks().GetCountForTask(TaskTypeToUnlockAvatar::UseBomb), 300) << "nobody counts any more";
    EXPECT_TRUE(Tasks().GetUnlockedAvatarIds().empty());
}

TEST_F(AvatarTasksTest, ComeWithAPurchaseByTheWeekday) { // it is a Monday
    app->obscuredStore->SetInt("MaxUnlockedLevel", 18);
    EXPECT_EQ(Tasks().GetAvatarIdForIAPPurchaseReward("TitanPack"), -1) << "before the tour";
    CustomizationItemUnlockManager::FinishTutorial();
    EXPECT_EQ(Tasks().GetAvatarIdForIAPPurchaseReward("TitanPack"), 31);
    EXPECT_EQ(Tasks().GetAvatarIdForIAPPurchaseReward("GemSmall"), 32);
    EXPECT_EQ(Tasks().GetAvatarIdForIAPPurchaseReward("GoldenPass"), -1);
    app->obscuredStore->SetInt("MaxUnlockedLevel", 17);
    EXPECT_EQ(Tasks().GetAvatarIdForIAPPurchaseReward("TitanPack"), -1);
}

TEST_F(GameTest, EachTaskHasAFaceOfItsOwn) {
    std::set<int> faces;
    for (const auto& [name, task] : NamesOf(TaskTypeToUnlockAvatar())) {
        const EarnedAvatar* face = AvatarsData::Instance().GetAvatarOfTask(TaskTypeToUnlockAvatar(task));
        ASSERT_EQ(face != nullptr, task != 0) << name;
        EXPECT_TRUE(!face || (faces.insert(face->uniqueid).second &&
                              app->pictures->Has("faces/earned/" + std::to_string(face->uniqueid))))
            << name;
    }
    EXPECT_EQ(AvatarsData::Instance().GetAvatarInfo("Iap_3"), AvatarsData::Instance().GetAvatarInfo(63));
}

} // namespace
} // namespace orbrush
