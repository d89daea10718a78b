#include "game/tools/windows/test_levels.h"

#include "engine/base/log.h"
#include "engine/object/component_type.h"
#include "game/core/string_lib.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/creatures/flying_bird.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/reminders/local_notifications.h"
#include "game/services/billing/product_ids.h"
#include "game/services/constants.h"
#include "game/services/low_memory_trigger.h"
#include "game/tools/tester_levels.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<TestLevels> TEST_LEVELS("TestLevels");

using Tool = TesterCommands::Command;

std::string CaptionOf(const std::string& caption, const Tool& tool) {
    if (tool.label)
        return tool.label();
    return tool.isOn ? caption + TrueOrFalse(tool.isOn()) : caption;
}

} // namespace

void TestLevels::Show() {
    ShowInGame();
    ShowLevel();
    ShowGame();
    ShowEvents();
    ShowShop();
    ShowTime();
    ShowPlugins();
}

bool TestLevels::Leave(const std::string& caption) {
    if (!Button(caption))
        return false;
    Close();
    return true;
}

bool TestLevels::Command(const std::string& caption, const std::string& group, const std::string& name,
                         int number) {
    const auto found = std::ranges::find_if(
        TesterCommands::All(), [&](const Tool& each) { return each.group == group && each.name == name; });
    if (found == TesterCommands::All().end()) {
        LogOnce(LogLevel::Warning, "Nobody offers testers " + group + ": " + name);
        return Button(caption);
    }
    const Tool tool = *found; // it may add others
    if (!Button(CaptionOf(caption, tool)))
        return false;
    if (tool.closesConsole)
        Close();
    TesterCommands::Run(tool, number);
    return true;
}

void TestLevels::ShowInGame() {
    constexpr int MORE = 10;
    const bool isPlayed = Constants::Levels::IsGame() && GameplayController::HasInstance() &&
                          GameplayController::Instance()->HasPlay();
    const Ref<GameplayController> level = isPlayed ? GameplayController::Instance() : nullptr;
    Heading("In Game");
    Command("Finish Level", "This level", "Finish level");
    if (Button("Add 10 balls") && level)
        level->cannon->AddMoreBall(MORE, false);
    Command("Add candy", "Map slot", "+1 candy");
    Command("Reduce 5 balls", "This level", "-5");
    if (Leave("Continue Popup") && level)
        level->gameSceneController->ShowContinueMenu(true);
    Command("Reload Level", "Game", "Reload");
    if (Leave("Bird Reward ") && level)
        FlyingBird::BirdIsDead(GetObject().ToWorld({}));
    if (Leave("Chest Reward") && level)
        level->gameSceneController->GiveGift(GiftManager::Instance()->GetGameWinVideoGiftBoxReward(), true,
                                             true);
}

void TestLevels::ShowLevel() {
    Heading("Level");
    if (Button("Lock All Level"))
        TesterLevels::Instance()->LockAllLevels(GlobalData::MAX_LEVEL);
    Command("Unlock All Level", "Progress", "Open all");
    NewRow();
    Field(levels);
    Command("Unlock Till", "Progress", "Up to", NumberIn(levels));
    Command("Unlock +", "Progress", "More", NumberIn(levels));
    Command("Complete Level", "Progress", "Win it", NumberIn(levels));
}

void TestLevels::ShowGame() {
    Heading("Generic Game Related");
    Command("Refresh Quest", "Quests", "Another quest");
    Command("Complete Quest", "Quests", "Reach all tasks");
    Command("Reset DATA", "Game", "Reset data");
    Command("Show AdPopup", "Ads", "Ask first");
    Command("Reset IAP", "Player", "Reset purchases");
    Command("Speed : ", "Speed", "Speed");
    Command("RateUS Dialog", "Ways out", "Rate me");
    Command("FlipIt: ", "Flip it", "Test flipit: ");
    Command("Test Race: ", "Race", "Race Test: ");
}

void TestLevels::ShowEvents() {
    constexpr int PIGGY_COINS = 25;
    Heading("Game Mode / Events");
    Command("CR", "Rushes", "Crown rush");
    Command("KR", "Rushes", "Key rush");
    Command("Add Keys", "Rushes", "+25 keys");
    if (Button("Add 25 Coins to Piggy"))
        ItemManager::PiggyBank().addCoins(PIGGY_COINS);
    Command("Endless Treasure", "Treasure", "Version");
    Command("Golden pass test ", "Pass", "Test Golden Pass ");
    Command("Tier ", "Pass", "Tier");
}

void TestLevels::ShowShop() {
    Heading("Shop");
    Field(coins);
    Command("Add Coins", "Player", "+ coins", NumberIn(coins));
    if (Button("Spend Coins"))
        ItemManager::Instance()->TrySpendGems(NumberIn(coins), ReasonLabel::Testing, true);
    Command("Add Bonanza Coins", "Map slot", "+ bonanza coins");
    if (Leave("WelcomePack"))
        BuyDialog::Instance()->BuyItem(ProductIds::WELCOME_PACK, "", "", false, "MapAdPopup");
}

void TestLevels::ShowTime() {
    Heading("Time");
    Command("AddDay", "Waits", "AddDay");
    Command("Day Difference", "Waits", "Day Diff");
    Command("LT", "Date", "Zone");
    Command("Contact Us", "Ways out", "Mail");
}

void TestLevels::ShowPlugins() {
    Heading("Plugins");
    Command("Native RateUs", "Ways out", "Store page");
    Command("Open Console", "Displays", "Log");
    if (Button("LowMemory"))
        ZibLowMemoryTrigger::Instance()->OnLowMemory();
    constexpr int PIGGY_REMINDER = 120; // seconds
    if (Command("Notify Test", "Reports", "Notify Test"))
        LocalNotifications::Instance()->SchedulePiggyBank(PIGGY_REMINDER);
    if (Button("Big Notification"))
        LocalNotifications::Instance()->ScheduleBigBannerNotification();
    Command("Show Inter", "Ads", "A break");
    Command("DisablePremium\n", "Ads", "Disable Premium ");
}

} // namespace orbrush
