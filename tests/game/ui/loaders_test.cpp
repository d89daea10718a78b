#include "engine/motion/skeleton/figures.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_type.h"
#include "game/core/kinds/gift_type.h"
#include "game/economy/sprite_loader.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/spare/economy/spare_sprites.h"
#include "game/ui/loaders/resource_loader.h"
#include "game/ui/loaders/spine_loader.h"
#include "game/ui/loaders/view_manager.h"
#include "tests/support/game_fixture.h"

#include <set>

namespace orbrush {
namespace {

class LoadersTest : public GameTest {
protected:
    Ref<Object> loaders = app->templates.Make("start/Loaders");
    SpriteLoader& sprites = *SpriteLoader::Instance();
    SpineLoader& spines = *SpineLoader::Instance();
};

TEST_F(LoadersTest, TheCatalogueKnowsWhatRulesMean) {
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
    for (int i = 0; i <= 10; ++i)
        EXPECT_TRUE(sprites.GetBubbleSprite(BubbleType(i))) << i;
    EXPECT_EQ(sprites.GetBubbleSprite(BubbleType::THUNDERBALL), sprites.specialbubbleSprites.thunderBall);
    EXPECT_FALSE(SpareSprites::GetSpecialBubbleSprite(BubbleType::MUSHROOM));
    EXPECT_EQ(sprites.GetBoostIconSprite(BoostType::Bomb_Board), sprites.boostIcon.bomb);
    EXPECT_FALSE(sprites.GetBoostIconSprite(BoostType::Arrow));
    EXPECT_EQ(SpareSprites::GetBoostButtonSprite(BoostType::Magic), sprites.boostButton.color);
    EXPECT_EQ(SpareSprites::GetQuestGiftIcon(GiftType::THUNDER), sprites.questBoostIcon.thunder);
    EXPECT_EQ(SpareSprites::GetQuestGiftIcon(GiftType::SNAKE), sprites.questBoostIcon.locked);
    EXPECT_TRUE(log.Saw("Unknown gift Icon : SNAKE"));
}

TEST_F(LoadersTest, LevelButtonsWearTheColourOfTheirRegion) {
    ViewManager& views = *ViewManager::Instance();
    EXPECT_EQ(views.gameViewsLoop.size(), 10);
    views.gameViewsLoop = {{"Meadow", LevelButtonTheme::Green_Button}};
    EXPECT_EQ(sprites.GetLevel(7).theme, LevelButtonTheme::Green_Button);
    EXPECT_TRUE(sprites.GetLevel(7).lockedLevel);
}

TEST_F(LoadersTest, LevelsArePlayedInTheirLandOfTheMap) {
    const ViewManager& views = *ViewManager::Instance();
    const auto placeOf = [&](int level) {
        return views.gameViewsLoop.at(size_t(views.ViewOfLevel(level))).bgSprite;
    };
    for (int level = 1; level <= 50000; level += level < 200 ? 1 : 997)
        EXPECT_FALSE(placeOf(level).empty()) << level;
    EXPECT_EQ(placeOf(1), "meadow");
    EXPECT_EQ(placeOf(40), "snow");
    EXPECT_EQ(placeOf(49), "meadow");
    EXPECT_EQ(placeOf(49999), placeOf(49999 % 96));
    EXPECT_EQ(views.ViewOfLevel(0), -1);

    std::set<std::string> ends;
    for (int world = 1; world <= 4; ++world)
        ends.insert(placeOf(24 * world));
    EXPECT_EQ(ends.size(), 4) << "the ends of worlds look alike";

    std::set<std::string> heard;
    for (int level = 1; level <= 48; ++level)
        heard.insert(views.MusicOfLevel(level));
    EXPECT_EQ(heard.size(), views.gameViewsLoop.size()) << "no track is made for nobody";
}

TEST_F(LoadersTest, CharactersDressForTheSeason) {
    EXPECT_EQ(spines.GetSkeletonData(CharacterTheme::PlrCharacter_1), "fox");
    EXPECT_EQ(spines.GetSkeletonData(CharacterTheme::None), "");
    EXPECT_EQ(spines.GetSkeletonData(CharacterTheme::Random), "");
    for (int i = 1; i <= 10; ++i)
        EXPECT_TRUE(app->Service<Figures>().Has(spines.GetSkeletonData(RescueBirdTheme(i)))) << i;
    for (int i = 1; i <= 4; ++i)
        EXPECT_TRUE(app->Service<Figures>().Has(spines.GetSkeletonData(Animals(i)))) << i;
    SeasonalPackManager::Instance()->IsChristmas = true;
    EXPECT_TRUE(app->Service<Figures>().Has(spines.GetSkeletonData(CharacterTheme::PlrCharacter_1)));
}

TEST_F(LoadersTest, ResourcesAreFoundByPath) {
    EXPECT_TRUE(ResourceLoader::GetAudio("Xmas"));
    EXPECT_TRUE(ResourceLoader::GetAudio("effects/sfxUI/open"));
    EXPECT_TRUE(ResourceLoader::GetSprite("icons/coin"));
    EXPECT_TRUE(ResourceLoader::GetObj("start/Loaders"));
    EXPECT_FALSE(ResourceLoader::GetAudio("none"));
    EXPECT_FALSE(ResourceLoader::GetSprite("none"));
    EXPECT_FALSE(ResourceLoader::GetObj("Players/none"));
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
}

} // namespace
} // namespace orbrush
