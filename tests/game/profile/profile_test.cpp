#include "game/profile/profile_tappable_icon.h"

#include "game/economy/item_manager.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/customization_ui.h"
#include "game/profile/player_info_panel.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

class ProfileTest : public MapTest {
protected:
    static constexpr int PRICE = 60; // of frame 1

    /// The frame's tile in the shop of a player who has been shown around.
    ProfileTappableIcon& FindFrame(int id) {
        Reach(30);
        CustomizationItemUnlockManager::Instance()->FinishTutorial();
        OpenMap();
        const Ref<PlayerInfoPanel> profile = PlayerInfoPanel::Open();
        StepSeconds(0.5);
        profile->ShowCustomizationPanel();
        profile->GetObject().GetBelow<CustomizationUI>()->ShowFrames();
        for (const Ref<ProfileTappableIcon>& tile : profile->GetObject().GetAllBelow<ProfileTappableIcon>())
            if (tile->Kind() == CustomTabs::Frames && tile->GetItemId() == id)
                return *tile;
        throw std::runtime_error("there is no such frame");
    }
};

TEST_F(ProfileTest, SellsAFrameOrKeepsTheCoinsWheneverTheGameDies) {
    ProfileTappableIcon& tile = FindFrame(1);
    ItemManager::GemsSpend.Add([this](int) { app->obscuredStore->Kill(); }); // between price and frame
    tile.OnEquipClick();
    Kill();
    EXPECT_EQ(ItemManager::Gems(), ItemManager::FIRST_GEMS);
    EXPECT_FALSE(ProfileHandler::Instance()->IsFrameUnlocked(1));

    Prepare();
    FindFrame(1).OnEquipClick();
    Kill();
    EXPECT_EQ(ItemManager::Gems(), ItemManager::FIRST_GEMS - PRICE);
    EXPECT_EQ(ProfileHandler::Instance()->GetWornFrame(), 1);
    EXPECT_FALSE(CustomizationItemUnlockManager::Instance()->IsAnyNewItemAvailable()) << "it was just seen";

    // What is owned isn't paid again, and what can't be paid isn't worn.
    Prepare();
    ProfileHandler::Instance()->SetSelectedFrame(0);
    FindFrame(1).OnEquipClick();
    FindFrame(2).OnEquipClick();
    EXPECT_EQ(ItemManager::Gems(), ItemManager::FIRST_GEMS - PRICE);
    EXPECT_EQ(ProfileHandler::Instance()->GetWornFrame(), 1);
}

TEST_F(ProfileTest, MarksWhatIsNewUntilThePlayerHasSeenIt) {
    using Marks = CustomizationItemUnlockManager;
    Marks::Instance();
    for (const int again : {5, 5, 9})
        ProfileHandler::Instance()->SetUnlockedFrame(again);
    Kill();
    EXPECT_TRUE(Marks::Instance()->IsThisNewUnlockedItem(CustomTabs::Frames, 5));
    EXPECT_FALSE(Marks::Instance()->IsNewAvatarAvailable());
    std::vector<bool> told;
    Marks::Instance()->NotifyPlayerForNewItem.Add([&](bool isAnyLeft) { told.push_back(isAnyLeft); });
    Marks::Instance()->NewItemSeen(CustomTabs::Frames, 5);
    Marks::Instance()->NewItemSeen(CustomTabs::Frames, 9);
    EXPECT_EQ(told, (std::vector<bool>{true, false}));

    ProfileHandler::Instance()->SetUnlockedFrame(2);
    const ProfileTappableIcon& tile = FindFrame(2);
    StepSeconds(0.5);
    EXPECT_TRUE(tile.IsNew()) << "as long as the list is open";
    app->world.Find<PlayerInfoPanel>()->ShowStats();
    EXPECT_FALSE(tile.IsNew());
}

} // namespace
} // namespace orbrush
