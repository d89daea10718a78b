#include "game/economy/bubble_theme_manager.h"
#include "game/level/characters/character_item.h"
#include "game/level/characters/level_character_manager.h"
#include "game/map/room/map_button_state.h"
#include "game/themes/filling_figure.h"
#include "game/themes/theme_button.h"
#include "game/themes/theme_report.h"
#include "game/themes/theme_ui.h"
#include "game/themes/total_star_button.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

BubbleThemeManager& Choices() {
    return *BubbleThemeManager::Instance();
}

TEST_F(GameTest, WhoHasChosenNobodyGetsOneAndKeepsTheChoice) {
    const auto stored = [this] { return app->obscuredStore->GetInt("CharacterTheme"); };
    EXPECT_EQ(Choices().charTheme, CharacterTheme::PlrCharacter_1);
    EXPECT_EQ(Choices().dragTheme, EnemyTheme::Random);
    EXPECT_EQ(stored(), int(CharacterTheme::PlrCharacter_1));

    app->obscuredStore->SetInt("MaxUnlockedLevel", 45); // there is a second one
    for (const int unknown : {0, 55, -1}) {
        Choices().SetTheme(CharacterTheme(unknown));
        EXPECT_EQ(stored(), int(CharacterTheme::Random)) << unknown;
    }
    Choices().SetTheme(CharacterTheme::PlrCharacter_2);
    Choices().SetTheme(EnemyTheme::Boss);
    Restart();
    EXPECT_EQ(Choices().charTheme, CharacterTheme::PlrCharacter_2);
    EXPECT_EQ(Choices().dragTheme, EnemyTheme::Boss);
}

TEST_F(LevelScene, TheChosenOnePlaysUnlessTheLevelBringsSomebodyNew) {
    Choices().SetTheme(CharacterTheme::PlrCharacter_6);
    for (const auto& [level, who] :
         {std::pair(PLAIN_LEVEL, CharacterTheme::PlrCharacter_6), {300, CharacterTheme::PlrCharacter_4}}) {
        Load(level);
        EXPECT_EQ(LevelCharacterManager::Instance()->selectedCharacter->me, who) << level;
    }
}

class ThemeScreen : public MapTest {
protected:
    void Open(int newestLevel) {
        Reach(newestLevel);
        for (const char* part : {"Sounds", "Loaders"})
            app->templates.Make("start/" + std::string(part));
        screen = app->templates.Make("themes/ThemeUI")->Get<ThemeUI>();
        screen->Show();
    }
    std::string Name() { return screen->nameText->Get(); }
    bool CanChoose() { return screen->selectObj->IsActive(); }
    bool IsChosen() { return screen->selectedObj->IsActive(); }
    bool IsLocked() { return screen->lockObj->IsActive(); }

    Ref<ThemeUI> screen;
};

TEST_F(ThemeScreen, ShowsWhoCanBeChosenAndWhoComesLater) {
    Open(250);
    EXPECT_EQ(Name(), "Random");
    EXPECT_TRUE(IsChosen());
    screen->Prev();
    EXPECT_EQ(Name(), "Nova") << "the last one is before the first one";
    EXPECT_TRUE(IsLocked());
    screen->Next();
    screen->Next();
    EXPECT_EQ(Name(), "Juniper");
    EXPECT_TRUE(CanChoose());
    screen->SelectClicked();
    EXPECT_EQ(Choices().charTheme, CharacterTheme::PlrCharacter_1);
    EXPECT_TRUE(IsChosen());
    EXPECT_FALSE(CanChoose());

    for (int i = 0; i < 3; ++i)
        screen->Next();
    EXPECT_EQ(Name(), "Mrs. Maple");
    EXPECT_EQ(screen->lockDesc->Get(), "Level 300");
    EXPECT_FLOAT_EQ(screen->lockedImg->fill, 0.5f) << "half way from level 200";
    EXPECT_FALSE(CanChoose() || IsChosen());

    screen->TabClicked(ThemeTab::BABY_BIRD);
    EXPECT_FALSE(CanChoose() || IsChosen() || IsLocked());
    screen->SelectClicked();
    EXPECT_EQ(Choices().charTheme, CharacterTheme::PlrCharacter_1);
    EXPECT_TRUE(log.Saw("Unknown tab: BABY_BIRD pressing select button"));
}

TEST_F(ThemeScreen, CallsFromTheMapWhenSomebodyNewCanBeChosen) {
    ThemeButton::JoinMap();
    app->templates.Make("start/Sounds");
    const auto callsAt = [this](int newestLevel) {
        Reach(newestLevel);
        OpenMap();
        return app->world.Find<ThemeButton>()->GetObject().Get<MapButtonState>()->HasSomethingToTake();
    };
    EXPECT_FALSE(callsAt(44));
    EXPECT_TRUE(callsAt(45));
    EXPECT_TRUE(callsAt(46));
    app->world.Find<ThemeButton>()->OnClick();
    EXPECT_FALSE(callsAt(47));
}

TEST_F(ThemeScreen, EverybodyHasANameAndIsMetAtALevelOrLater) {
    Open(1);
    for (const ThemeTab tab : {ThemeTab::CHARACTER, ThemeTab::BABY_BIRD, ThemeTab::DRAGON, ThemeTab::ANIMALS})
        for (const ThemeItem& item : ItemsOf(tab)) {
            EXPECT_NE(NameOf(item), "") << ValueOf(item);
            EXPECT_LE(UnlockLevelOf(item).value_or(0), GlobalData::MAX_LEVEL) << ValueOf(item);
        }
    EXPECT_EQ(NameOf(ItemsOf(ThemeTab::CHARACTER)[0]), "Juniper") << "nobody else to choose from at random";
    EXPECT_EQ(LevelTextOf(RescueBirdTheme::Attacking_Bird_Second), "Coming Soon");
}

TEST(TotalStars, AreThoseUpToTheEndOfTheRegion) {
    for (const auto& [level, stars] : {std::pair(1, 60), {20, 60}, {21, 120}, {45, 180}})
        EXPECT_EQ(TotalStarButton::GetStarCountForRegion(level), stars) << level;
}

TEST_F(GameTest, TheMakersHearOfLooksThatAreChosenLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { ThemeCharacterSelected("Nova"); }, R"(ThemeCharacterSelected Name="Nova")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
