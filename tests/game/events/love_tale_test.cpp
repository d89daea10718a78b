#include "game/events/love_tale/love_tale_handler.h"

#include "game/map/map_world.h"
#include "tests/game/map/map_fixture.h"

#include <filesystem>

namespace orbrush {
namespace {

TEST_F(MapTest, TheLoveTaleTakesTheMapsPlace) {
    const TemporaryFolder folder;
    UseOtherScenes(folder);
    std::ofstream(folder / "scenes/Tale.xml")
        << R"(<scene index="9"><object name="Tale"><MapWorld/><LoveTaleMapUIHandler/>
                <LoveTaleMapButtonsDecorator loveTaleLevels="a|a|b|a|a|a|a|a|c"/><LoveTaleEndPositionCheckMark startPoint="low" endPoint="high"/>
                <object name="a"/><object name="b" at="0 -9"/><object name="c" at="0 9"/><object name="low" at="0 -21"/><object name="high" at="0 21"/>
              </object></scene>)";
    for (auto [level, button] : {std::pair(3, "b"), {7, "c"}}) {
        Restart();
        Prepare();
        Reach(50000);
        LoveTaleHandler::Instance()->currentLevel = level;
        LoveTaleHandler::Instance()->isLevelLoadRequested = true;
        OpenMap(0.5);
        const Ref<Object> shown =
            Worlds()->worlds.at(MapWorldManager::loveTaleLevelID)->GetObject().Find(button);
        EXPECT_NEAR(Camera::Main()->GetObject().Position().y, shown->Position().y, 0.01f) << level;
        EXPECT_EQ(Worlds()->worlds.size(), 1u);
        EXPECT_TRUE(LoveTaleHandler::Instance()->MapVisited());
        const float before = Camera::Main()->GetObject().Position().y;
        Swipe(700, 500);
        EXPECT_NE(Camera::Main()->GetObject().Position().y, before) << "it scrolls";
    }
}

} // namespace
} // namespace orbrush
