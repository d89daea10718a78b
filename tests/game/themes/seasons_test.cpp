#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/skeleton/skeleton.h"
#include "game/core/time/easter.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/spare/themes/backgrounds.h"
#include "game/themes/christmas.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

TEST_F(GameTest, EasterBeginsTenDaysBeforeAndEndsWithItsMonday) {
    for (const auto& [date, isEaster] :
         {std::pair(DateTime::Of(2026, 3, 25, 23, 59, 58, DateKind::Utc), false),
          {DateTime::Of(2026, 3, 26, 0, 0, 1, DateKind::Utc), true},
          {DateTime::Of(2026, 4, 6, 23, 59, 58, DateKind::Utc), true},
          {DateTime::Of(2026, 4, 7, 0, 0, 2, DateKind::Utc), false},
          {DateTime::Of(2030, 4, 21, 12, 0, 0, DateKind::Utc), true},
          {DateTime::Of(2031, 4, 21, 12, 0, 0, DateKind::Utc), false},
          {DateTime::Of(2033, 4, 17, 12, 0, 0, DateKind::Utc), true},
          {DateTime::Of(2034, 4, 9, 12, 0, 0, DateKind::Utc), false}}) {
        app.reset();
        startsAt = trueTime = date;
        app = Start();
        EXPECT_EQ(EasterDetector::IsEaster(), isEaster) << FormatText(date);
    }
}

TEST_F(MapTest, AtChristmasTheMapLiesUnderSnowAndTheChosenFriendCelebrates) {
    const auto isSeen = [](const char* name) {
        const Ref<Object> found = FindObject(name);
        return found && found->IsActiveInTree();
    };
    OpenMap();
    EXPECT_FALSE(isSeen("ChristmasSpecial") || isSeen("WinterGround") || isSeen("SnowCap"));

    app->PassTime(TimeSpan::FromDays(230)); // from May
    SeasonalPackManager::Instance()->Refresh();
    BubbleThemeManager::Instance()->SetTheme(CharacterTheme::PlrCharacter_7);
    OpenMap();
    EXPECT_TRUE(isSeen("ChristmasSpecial") && isSeen("WinterGround") && isSeen("SnowCap"));
    const Ref<Skeleton> friendOfPlayer = app->world.Find<ChristmasSpecial>()->skeletonAnimation;
    EXPECT_EQ(friendOfPlayer->figure, "thistle_xmas");
    BubbleThemeManager::Instance()->SetTheme(CharacterTheme::PlrCharacter_3);
    EXPECT_EQ(friendOfPlayer->figure, "rabbit_xmas");
    EXPECT_EQ(friendOfPlayer->CurrentAnimation(), "Win");
}

TEST_F(GameTest, ASeasonBringsItsThingsOnce) {
    OpenScene();
    const Ref<Object> place = app->templates.Make("seasons/MapWorld")->FindBelow("Easter");
    for (const auto& [season, things] : {std::pair(ThemeCode::Halloween, 0u),
                                         {ThemeCode::Easter, 1u},
                                         {ThemeCode::Regular, 1u},
                                         {ThemeCode::Easter, 1u}}) {
        SeasonalPackManager::ThemeForTest() = season;
        SeasonalPackManager::Instance()->Refresh();
        SeasonalPackManager::onThemeChange(); // its offer is another one, too
        EXPECT_EQ(place->ChildCount(), things) << NameOf(season);
    }
}

TEST_F(GameTest, TheSeasonFloatsBeforeTheCloudsBetweenTwoScenes) {
    OpenScene();
    const Ref<Object> sign = app->templates.Make("start/ZibLoading")->FindBelow("Sign");
    sign->SetActive(true);
    for (const auto& [season, picture] : {std::pair(ThemeCode::Halloween, "seasons/pumpkin"),
                                          {ThemeCode::Easter, "seasons/egg_blue"},
                                          {ThemeCode::Regular, "home/bubble_red"}}) {
        SeasonalPackManager::ThemeForTest() = season;
        SeasonalPackManager::Instance()->Refresh();
        Step();
        EXPECT_EQ(sign->Find("Flake1")->Get<Image>()->sprite, app->pictures->Find(picture)) << NameOf(season);
    }
}

TEST(Backgrounds, ChangeEveryTenLevels) {
    for (const auto& [level, picture] :
         {std::pair(1, 0), {19, 0}, {20, 1}, {40, 3}, {50, 0}, {69, 0}, {70, 1}})
        EXPECT_EQ(ChangeBackground::PictureOf(level, 5), size_t(picture)) << level;
}

} // namespace
} // namespace orbrush
