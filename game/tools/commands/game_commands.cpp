#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/scene_manager.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/app_config.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/tools/check_resources.h"
#include "game/tools/commands/commands.h"
#include "game/tools/debug_console.h"
#include "game/tools/environment_effects.h"
#include "game/tools/log_console.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/text/text_strings.h"

#include <chrono>
#include <functional>
#include <map>
#include <memory>

namespace orbrush {
namespace {

void AddToTools(TesterCommands::Command command) {
    command.page = TesterPage::Tools;
    TesterCommands::Add(std::move(command));
}

// --- The game as a whole

void ResetData() {
    const auto deleteAll = [] {
        App().plainStore->DeleteAll();
        App().obscuredStore->DeleteAll();
    };
    ZibDialog::Instance()->Show({.text = "All that this device has saved?",
                                 .title = "Delete",
                                 .buttonsText = {{"Delete", deleteAll}, "Keep"}});
}

/// Features show before their level; and since some ask for one that was won, all are open.
void SwitchTest() {
    AppConfig::TEST() = !AppConfig::TEST();
    App().plainStore->SetBool(DebugConsole::PP_TEST, AppConfig::TEST());
    LevelPlayerPrefs::SetUnlock(GlobalData::MAX_LEVEL);
}

void TellResources() {
    const std::vector<std::string> faults = CheckResources();
    for (const std::string& fault : faults)
        ZibLog::Error(fault);
    ZibToast::Instance()->ShowAtOnce("Faults: " + std::to_string(faults.size()));
}

void AddGame() {
    AddToTools({.group = "Game", .name = "Saves", .label = [] { return App().options.saves; }});
    AddToTools({.group = "Game",
                .name = "Restart",
                .run = [] { ZibSceneManager::LoadSceneAsync(Constants::Levels::PRELOADER); },
                .closesConsole = true});
    AddToTools({.group = "Game",
                .name = "Reload",
                .run = [] { ZibLoading::GoTo(App().world.ActiveScene().buildIndex); },
                .closesConsole = true});
    AddToTools({.group = "Game", // for pictures; the switch in the settings brings it back
                .name = "Hide console",
                .run = [] { DebugConsole::Instance()->CloseAllDebugOption(); },
                .closesConsole = true});
    AddToTools({.group = "Game", .name = "Resources", .run = TellResources, .closesConsole = true});
    AddToTools({.group = "Game", .name = "Reset data", .run = ResetData, .closesConsole = true});
    AddToTools({.group = "Game", .name = "Test", .run = SwitchTest, .label = [] {
                    return (AppConfig::TEST)() ? "TEST" : "REAL";
                }});
}

// --- What can be read while one plays

Ref<Object> Display(const char* name) {
    return DebugConsole::Instance()->GetObject().Find(std::string("Displays/") + name);
}

/// One kind after another, from the fair one on.
void AddWeather() {
    using Effects = EnvironmentEffects;
    const auto weather = std::make_shared<Ref<Effects>>(); // made when it is first wanted
    const auto next = [weather] {
        if (!*weather)
            *weather =
                App().templates.Make("tools/Weather", &DebugConsole::Instance()->GetObject())->Get<Effects>();
        const Effects::EffectName shown = (*weather)->Shown();
        (*weather)->ShowEffect(shown == Effects::BUBBLES ? Effects::NONE : Effects::EffectName(shown + 1));
    };
    AddToTools({.group = "Displays", .name = "Weather", .run = next, .label = [weather] {
                    return "Weather:\n" + NameOf(*weather ? (*weather)->Shown() : Effects::NONE);
                }});
}

void AddDisplays() {
    for (const char* name : {"Speed", "Memory", "Resolution"})
        AddToTools({.group = "Displays",
                    .name = name,
                    .run = [name] { Display(name)->SetActive(!Display(name)->IsActive()); },
                    .isOn = [name] { return Display(name)->IsActive(); }});
    AddToTools({.group = "Displays",
                .name = "Log",
                .run = [] { DebugConsole::Instance()->GetObject().Get<LogConsole>()->Open(); },
                .closesConsole = true});
    AddWeather();
}

// --- Words and sounds

void AddTexts() {
    constexpr std::pair<const char*, const char*> LANGUAGES[] = {
        {"English", "EN"}, {"Russian", "RU"}, {"Korean", "KO"}, {"Japanese", "JA"}};
    for (const auto& [name, code] : LANGUAGES)
        AddToTools(
            {.group = "Texts", .name = name, .run = [code] { TextStrings::Instance()->Initialize(code); }});
    AddToTools({.group = "Texts",
                .name = "Bad words",
                .run = [] { DebugConsole::Instance()->GetObject().Find("ProfanityTest")->SetActive(true); },
                .closesConsole = true});
}

void AddMusic() {
    const auto add = [](const char* name, void (BgMusicManager::*play)()) {
        AddToTools(
            {.group = "Music", .name = name, .run = [play] { (*BgMusicManager::Instance().*play)(); }});
    };
    add("Map", &BgMusicManager::PlayMapClip);
    add("Game", &BgMusicManager::PlayGameClip);
    add("Win", &BgMusicManager::PlayWinClip);
}

// --- How long it takes to save

constexpr int COUNT = 1000;

void Time(const std::string& what, const std::function<void(int i)>& save) {
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < COUNT; ++i)
        save(i);
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - begin;
    const std::string told =
        std::to_string(COUNT) + " " + what + " saved in " + std::to_string(taken.count()) + " s";
    ZibLog::Warn(told);
    ZibToast::Instance()->ShowAtOnce(told);
}

void TimeStore(PreferenceStore& store) {
    const auto key = [](int i) { return "sco" + std::to_string(i); };
    Time("numbers", [&](int i) { store.SetInt(key(i), App().random.Range(1, 100)); });
    for (int i = 0; i < COUNT; ++i)
        store.DeleteKey(key(i));
}

/// Those of the last levels, as far as nobody has won them. They are gone at the end.
void TimeScores() {
    const std::map<int, int> won = LevelPlayerPrefs::LevelScoreMap();
    const auto isFree = [&](int i) { return !won.contains(GlobalData::MAX_LEVEL - i); };
    Time("scores", [&](int i) {
        if (isFree(i))
            LevelPlayerPrefs::SetScore(GlobalData::MAX_LEVEL - i, App().random.Range(0, 100));
    });
    for (int i = 0; i < COUNT; ++i)
        if (isFree(i))
            LevelPlayerPrefs::DeleteScore(GlobalData::MAX_LEVEL - i, false);
    LevelPlayerPrefs::SaveData();
}

void AddStores() {
    AddToTools({.group = "Game",
                .name = "Time obscured store",
                .run = [] { TimeStore(*App().obscuredStore); },
                .closesConsole = true});
    AddToTools({.group = "Game",
                .name = "Time plain store",
                .run = [] { TimeStore(*App().plainStore); },
                .closesConsole = true});
    AddToTools({.group = "Game", .name = "Time scores", .run = TimeScores, .closesConsole = true});
}

} // namespace

void AddGameCommands() {
    AddGame();
    AddDisplays();
    AddTexts();
    AddMusic();
    AddStores();
}

void AddConsoleCommands() {
    AddTimeCommands();
    AddLevelCommands();
    AddPlayerCommands();
    AddReportCommands();
    AddGameCommands();
    AddWindowCommands();
}

} // namespace orbrush
