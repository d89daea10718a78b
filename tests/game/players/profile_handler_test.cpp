#include "game/players/profile_handler.h"

#include "game/players/customization_data.h"
#include "game/players/player_card.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

using ProfileHandlers = GameTest;

TEST_F(ProfileHandlers, JoinTheFramesOfAllDevicesAndKeepTheOwnChoice) {
    struct Case {
        const char* what;
        std::vector<int> own;
        int worn;
        ProfileServerData cloud;
        std::vector<int> all;
        int wornThen;
    };
    const int none = CustomizationData::NO_FRAME;
    const Case CASES[] = {
        {"both have some", {3, 1}, 3, {{{1, 7, 7, 2}, 7}}, {1, 2, 3, 7}, 3},
        {"a new device", {}, 0, {{{0, 5}, 5}}, {0, 5}, 5},
        {"nothing in the cloud", {4}, 4, {}, {4}, 4},
        {"a choice that isn't owned", {}, 0, {{{2}, 9}}, {2}, none},
        {"numbers that can't be", {2}, 2, {{{-1, 2000000000}, -1}}, {2}, 2},
    };
    for (const Case& each : CASES) {
        SCOPED_TRACE(each.what);
        app->obscuredStore->DeleteKey(ProfileHandler::PP_KEY);
        Restart();
        for (const int frame : each.own)
            ProfileHandler::Instance()->SetUnlockedFrame(frame);
        ProfileHandler::Instance()->SetSelectedFrame(each.worn);
        ProfileHandler::Instance()->DataRettrivedFromServer(each.cloud);
        Kill();
        EXPECT_EQ(ProfileHandler::Instance()->DataForServer().fD.uI, each.all);
        EXPECT_EQ(ProfileHandler::Instance()->GetCard().frame, each.wornThen);
    }
}

TEST_F(ProfileHandlers, FollowTheFaceOfOtherDevicesUntilOneIsChosenHere) {
    const auto faceAfter = [](int face) {
        ProfileHandler::Instance()->DataRettrivedFromServer({{}, face});
        return ProfileHandler::Instance()->GetCard().face;
    };
    Restart();
    EXPECT_EQ(faceAfter(3), 3);
    Restart();
    EXPECT_EQ(faceAfter(2), 2) << "the service may have heard late of the player's choice";
    ProfileHandler::Instance()->SetSelectedAvtar(1);
    EXPECT_EQ(faceAfter(3), 1) << "the service may not know the last choice yet";
}

TEST_F(ProfileHandlers, KeepAChosenFaceThroughAKill) {
    ProfileHandler::Instance()->SetSelectedAvtar(7);
    Kill();
    EXPECT_EQ(ProfileHandler::Instance()->GetSelectedAvtar(), 7);
    EXPECT_EQ(ProfileHandler::Instance()->GetCard().face, 7);
}

} // namespace
} // namespace orbrush
