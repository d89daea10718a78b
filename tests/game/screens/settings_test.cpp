#include "game/core/kinds/boost_type.h"
#include "game/core/store/setting.h"
#include "game/economy/unlock_manager.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/screens/help_screen.h"
#include "game/screens/language_screen.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "platform/notifications/notifications.h"
#include "tests/game/screens/flow_fixture.h"

#include <set>

namespace orbrush {
namespace {

using namespace Constants::Levels;

class SettingsScreen : public FlowTest {
protected:
    using Names = std::set<std::string>;
    Names Buttons() {
        Names seen;
        for (const char* name :
             {"HelpButton", "MoreButton", "LanguageButton", "ColorBlindButton", "AimButton", "ExitButton",
              "BackButton", "ContactButton", "FriendsButton", "RateButton", "DeletionButton"})
            if (IsSeen(std::string("Settings/") + name))
                seen.insert(name);
        return seen;
    }
    std::string TextOf(const std::string& thing) { return ShownText(*FindSeen(thing)); }
    void GoTo(int scene) {
        ZibLoading::GoTo(scene);
        ASSERT_TRUE(Arrives(scene));
    }
};

TEST_F(SettingsScreen, OfferWhatMakesSenseInEachScene) {
    Names outside{"HelpButton", "ContactButton", "FriendsButton", "MoreButton", "ExitButton"};
    Reach(3);
    Tap("SettingsButton");
    EXPECT_EQ(Buttons(), outside);
    EXPECT_EQ(TextOf("Settings/ExitButton"), "Exit");
    Tap("MoreButton");
    EXPECT_EQ(Buttons(), (Names{"LanguageButton", "ColorBlindButton", "AimButton", "RateButton",
                                "DeletionButton", "BackButton"}));
    Tap("BackButton");
    EXPECT_EQ(Buttons(), outside);
    PressBack();
    EXPECT_FALSE(IsSeen("Settings"));

    GoTo(MAP);
    Tap("SettingsButton");
    outside.erase("FriendsButton");
    EXPECT_EQ(Buttons(), outside);
    Tap("Settings/ExitButton");
    EXPECT_TRUE(Arrives(MENU));
    EXPECT_FALSE(IsSeen("Settings")) << "they don't follow the player";
}

TEST_F(SettingsScreen, SayWhatThePlayerIsRemindedOf) {
    Reach(3);
    StepSeconds(15);
    const auto reminders = [] { return App().Service<Notifications>().All().size(); };
    const ZibSetting::UserSetting& setting = ZibSetting::Instance()->userSetting;
    const size_t all = reminders(); // to come back, and of what the store plans
    EXPECT_GE(all, 3u);
    Tap("SettingsButton");
    Tap("MoreButton");
    Tap("Settings/WheelReminder");
    EXPECT_FALSE(setting.spinNotificationOn);
    EXPECT_EQ(reminders(), all);
    Tap("Settings/Notifications");
    EXPECT_FALSE(setting.notificationOn);
    EXPECT_EQ(reminders(), 0u);
    Tap("Settings/Notifications");
    StepSeconds(15);
    EXPECT_EQ(reminders(), all);
}

TEST_F(SettingsScreen, HoldALevelWhileTheyAreOpen) {
    GlobalData::Level() = 3; // it has nothing to teach
    GoTo(GAME);
    ASSERT_TRUE(WaitFor([] { return GameplayController::Instance()->IsGameTouchable(); }, 30));
    PressBack();
    EXPECT_TRUE(GameplayController::Instance()->gamePaused);
    PressBack();
    EXPECT_FALSE(GameplayController::Instance()->gamePaused);
    Tap("PauseButton");
    StepSeconds(0.5);
    EXPECT_TRUE(GameplayController::Instance()->gamePaused);
    EXPECT_EQ(Buttons(), (Names{"AimButton", "ExitButton"}));
    Tap("AimButton");
    EXPECT_TRUE(IsSeen("\"Aim, Then Tap\"")) << "what opens must not wait for the game's time";
    PressBack();
    EXPECT_FALSE(IsSeen("\"Aim, Then Tap\""));
    Tap("Settings/ExitButton");
    PressBack(); // the same as "No", and nothing for the settings behind
    EXPECT_FALSE(IsSeen("\"No\""));
    StepSeconds(0.5);
    EXPECT_TRUE(GameplayController::Instance()->gamePaused) << "the settings are still open";
    Tap("Settings/CloseButton");
    EXPECT_FALSE(GameplayController::Instance()->gamePaused);

    Tap("PauseButton");
    Tap("Settings/ExitButton");
    Tap("\"Yes\"");
    EXPECT_TRUE(Arrives(MAP));
    EXPECT_EQ(app->clock.timeScale, 1);
}

TEST_F(SettingsScreen, KeepWhatIsSwitchedOff) {
    Tap("SettingsButton");
    Tap("Music");
    RestartGame();
    EXPECT_FALSE(ZibSetting::Instance()->userSetting.musicOn);
    EXPECT_TRUE(ZibSetting::Instance()->userSetting.soundOn);
    Tap("SettingsButton");
    EXPECT_TRUE(IsSeen("Music/Off") && IsSeen("Sound/On"));
    Tap("Music");
    EXPECT_TRUE(ZibSetting::Instance()->userSetting.musicOn);
}

TEST_F(SettingsScreen, ALanguageChangesEverythingAtOnceAndStays) {
    Tap("SettingsButton");
    Tap("MoreButton");
    Tap("LanguageButton");
    EXPECT_EQ(app->world.FindAll<LanguageButton>().size(), 22);
    Tap("DE");
    EXPECT_EQ(TextOf("Home/PlayButton"), "Spielen");
    EXPECT_EQ(TextOf("Settings/BackButton"), "Zurück");
    StepSeconds(0.5);
    EXPECT_FALSE(IsSeen("LanguagePopup/Card"));

    Tap("LanguageButton");
    EXPECT_TRUE(IsSeen("DE/ChosenName") && IsSeen("EN/Name"));
    EXPECT_EQ(app->world.FindAll<LanguageButton>().size(), 22);
    RestartGame();
    EXPECT_EQ(TextOf("Home/PlayButton"), "Spielen");
}

TEST_F(SettingsScreen, TheChosenLanguageIsInSightHoweverFarBelow) {
    Tap("SettingsButton");
    Tap("MoreButton");
    for (const char* language : {"FI", "EN"}) {
        TextStrings::Instance()->Initialize(language);
        Tap("LanguageButton");
        Tap(language);
    }
}

TEST_F(SettingsScreen, HelpTellsOfBoostersOnceTheyAreOpen) {
    const int magicLevel = UnlockManager::Instance()->boostUnlockMap.at(BoostType::Magic);
    for (bool isOpen : {false, true}) {
        Reach(isOpen ? magicLevel : magicLevel - 1);
        Tap("SettingsButton");
        Tap("HelpButton");
        const Ref<HelpScreenUIContent> help = app->world.Find<HelpScreenUIContent>();
        const auto& rows = help->manager->SpawnedItems();
        ASSERT_EQ(rows.size(), 2 + 5 + 11);
        EXPECT_EQ(rows[1]->Shadow->IsActive(), isOpen);
        EXPECT_EQ(ShownText(rows[1]->GetObject()).ends_with("Level: " + std::to_string(magicLevel)), !isOpen);
        TextStrings::Instance()->Initialize("FR");
        EXPECT_EQ(ShownText(rows[0]->GetObject()), TextStrings::Get(rowIds::ID_POWERUPS));
        TextStrings::Instance()->Initialize("EN");
        PressBack();
        EXPECT_FALSE(help) << "it is made anew";
        PressBack();
    }
}

} // namespace
} // namespace orbrush
