#include "game/cloud_save/user_data_manager.h"
#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

using UserDataTest = FlowTest;

TEST_F(UserDataTest, KnowsThatSomethingWasBoughtOnAnotherDevice) {
    ZibasUserData cloud;
    cloud.IsEndlessTressurePreviousPurchase = true;
    ZibasUserDataManager::LoadedMyDataFromCloud(cloud, std::nullopt);
    EXPECT_TRUE(EndlessTreasureManager::HasBoughtBefore());
    const auto upload = ZibasUserDataManager::GetUserDataToUpload();
    ASSERT_TRUE(upload);
    EXPECT_TRUE(upload->IsEndlessTressurePreviousPurchase);
}

} // namespace
} // namespace orbrush
