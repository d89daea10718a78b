#include "tools/driver/commands.h"

#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/json/json.h"
#include "engine/store/obscured_store.h"
#include "engine/ui/input_field.h"
#include "game/core/scene_manager.h"
#include "game/economy/boost_manager.h"
#include "game/economy/reason_label.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "platform/back_end/service_line.h"
#include "platform/network/stand_in_world.h"
#include "tools/driver/ad_commands.h"
#include "tools/driver/finder.h"
#include "tools/driver/player.h"
#include "tools/driver/script.h"
#include "tools/driver/store_commands.h"
#include "tools/driver/tester_commands.h"
#include "tools/driver/words.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

namespace orbrush {
namespace {

// --- Fingers and keys

void WaitForThing(GameSession& game, Words& words) {
    const std::string thing = words.Text();
    WaitFor(game, words.Number(PATIENCE), thing + " did not appear", [&] { return bool(FindSeen(thing)); });
}

void WaitUntilGone(GameSession& game, Words& words) {
    const std::string thing = words.Text();
    WaitFor(game, words.Number(PATIENCE), thing + " did not go away", [&] { return !FindSeen(thing); });
}

void Tap(GameSession& game, Words& words) {
    TouchThing(game, words.Text(), TAP);
}

void Hold(GameSession& game, Words& words) {
    const std::string thing = words.Text();
    TouchThing(game, thing, words.Number());
}

void PressByNumber(GameSession& game, Words& words) {
    PressAnything(game, size_t(std::abs(words.Number())));
}

Vec2 Place(Words& words) {
    const float x = float(words.Number()), y = float(words.Number());
    return {x * App().ScreenSize().x, y * App().ScreenSize().y};
}

void TouchPlace(GameSession& game, Words& words) {
    TouchAt(game, Place(words), TAP);
}

void Drag(GameSession& game, Words& words) {
    const Vec2 from = Place(words), to = Place(words);
    const int steps = std::max(2, int(words.Number(0.3) / Clock::STEP));
    App().input.TouchDown(0, from);
    for (int step = 1; step <= steps; ++step) {
        game.Step();
        App().input.TouchMove(0, Lerp(from, to, float(step) / float(steps)));
    }
    game.Step();
    App().input.TouchUp(0, to);
    game.Run(2 * Clock::STEP);
}

void TurnWheel(GameSession& game, Words& words) {
    App().input.MouseMove(Place(words));
    App().input.TurnWheel({0, float(words.Number())});
    game.Run(0.5);
}

void PressKey(GameSession& game, Words& words) {
    static const std::map<std::string, Key> KEYS{
        {"ESCAPE", Key::Escape}, {"ENTER", Key::Enter}, {"BACKSPACE", Key::Backspace}, {"TAB", Key::Tab},
        {"LEFT", Key::Left},     {"RIGHT", Key::Right}, {"HOME", Key::Home},           {"END", Key::End}};
    const std::string name = words.Text();
    auto key = KEYS.find(name);
    if (key == KEYS.end())
        throw ScriptFailure("there is no key " + name);
    App().input.KeyDown(key->second);
    game.Run(words.Number(TAP));
    App().input.KeyUp(key->second);
    game.Run(2 * Clock::STEP);
}

void TypeText(GameSession& game, Words& words) {
    const auto fields = App().world.FindAll<InputField>();
    if (std::ranges::none_of(fields, [](auto& field) { return field->IsFocused(); }))
        throw ScriptFailure("no field has the focus");
    App().input.TypeText(words.Rest());
    game.Run(2 * Clock::STEP);
}

// --- Levels

void OpenLevel(GameSession& game, Words& words) {
    game.FinishStart();
    GlobalData::SetCurrentLevel(int(words.Number()));
    LevelPlayerPrefs::SetUnlock(GlobalData::Level()); // as if the player had come that far
    const std::shared_ptr<SceneLoad> load = ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
    WaitFor(game, PATIENCE, "the level did not open", [&] { return load->isDone; });
}

void ShootAt(GameSession& game, Words& words) {
    Shoot(game, words.Number());
}

void Play(GameSession& game, Words& words) {
    PlayLevel(game, words.HasNext() ? std::optional(words.Number()) : std::nullopt);
}

void Win(GameSession& game, Words&) {
    WinLevel(game);
}

// --- The game and its surroundings

void OpenScene(GameSession& game, Words& words) {
    game.FinishStart();
    const std::shared_ptr<SceneLoad> load = App().scenes.Load(words.Rest());
    game.Run(2 * Clock::STEP);
    if (load->failed)
        throw ScriptFailure("there is no scene " + load->name);
}

void Resize(GameSession& game, Words& words) {
    const std::optional<PictureSize> size = ReadSize(words.Text());
    if (!size)
        throw ScriptFailure("a size is written like 720x1280");
    App().Resize(*size);
    game.Run(0.5); // until the pictures fit
}

void SetNetwork(GameSession& game, Words& words) {
    const std::string state = words.Text();
    if (state != "on" && state != "off" && state != "slow")
        throw ScriptFailure("the network is on, off or slow, not " + state);
    game.SetOnline(state != "off");
    App().Service<SlowMachine>().seconds = state == "slow" ? words.Number() : 0;
}

void Run(GameSession& game, Words& words) {
    game.Run(words.Number());
}

void RunInBackground(GameSession& game, Words& words) {
    game.Background(words.Number());
}

/// Days pass, or somebody sets the clock wrong.
void MoveClock(GameSession& game, Words& words) {
    const std::string span = words.Text();
    span == "wrong" ? game.SetClockWrong(ReadSpan(words.Text())) : App().PassTime(ReadSpan(span));
}

void GoToDevice(GameSession& game, Words& words) {
    game.GoToDevice(words.Text());
}

void StartService(GameSession& game, Words&) {
    game.StartService();
}

/// The next call of that path, whatever else is asked meanwhile.
void RefuseCall(GameSession&, Words& words) {
    const std::string path = words.Text();
    const int code = int(words.Number());
    const bool isByHttp = code >= 400;
    App().Service<ServiceLine>().Post("/Test/trouble",
                                      R"({"Path": ")" + path + R"(", "Kind": ")" +
                                          (isByHttp ? "status" : "refuse") + R"(", "Code": )" +
                                          std::to_string(code) + "}",
                                      [](const HttpReply&) {});
}

void Restart(GameSession& game, Words&) {
    game.Restart();
}

void Kill(GameSession& game, Words&) {
    game.Kill();
}

/// All others keep quiet on the map: a script about one feature would stumble over them.
void LetGreet(GameSession& game, Words& words) {
    std::set<MapStep> steps;
    do {
        const std::string name = words.Text();
        if (name == "all")
            return game.LetGreet(std::nullopt);
        int step = 0;
        while (step < int(MapStep::Count) && NameOf(MapStep(step)) != name)
            ++step;
        if (step < int(MapStep::Count))
            steps.insert(MapStep(step));
        else if (name != "none")
            throw ScriptFailure("nobody greets at " + name);
    } while (words.HasNext());
    game.LetGreet(steps);
}

void ForTester(GameSession& game, Words& words) {
    const std::string command = words.Text();
    RunTesterCommand(game, command, words.Rest());
}

void ForStore(GameSession&, Words& words) {
    const std::string command = words.Text();
    RunStoreCommand(command, words.Rest());
}

void ForAds(GameSession&, Words& words) {
    const std::string command = words.Text();
    RunAdCommand(command, words.Rest());
}

// --- What is stored

void AddBoosters(GameSession&, Words& words) {
    BoostType boost{};
    std::string problem;
    if (!TypeOf<BoostType>().Parse(&boost, words.Text(), problem))
        throw ScriptFailure(problem);
    BoostManager::Instance()->AddBoost(boost, int(words.Number()), false, ReasonLabel::Testing, false, 0);
}

Json StoredValues(const PreferenceStore& store) {
    Json values;
    values.kind = Json::Kind::Object;
    for (const std::string& key : store.Keys()) {
        Json value;
        std::visit(
            [&]<class T>(const T& stored) {
                if constexpr (std::is_same_v<T, bool>) {
                    value.kind = Json::Kind::Bool;
                    value.boolean = stored;
                } else if constexpr (std::is_same_v<T, int64_t>) {
                    value.kind = Json::Kind::Integer;
                    value.integer = stored;
                } else if constexpr (std::is_same_v<T, double>) {
                    value.kind = Json::Kind::Number;
                    value.number = stored;
                } else {
                    value.kind = Json::Kind::Text;
                    value.text = stored;
                }
            },
            *store.Get(key));
        values.members.push_back({key, value});
    }
    return values;
}

void PrintSaves(GameSession&, Words&) {
    Json both;
    both.kind = Json::Kind::Object;
    both.members.push_back({"plain", StoredValues(*App().plainStore)});
    both.members.push_back({"obscured", StoredValues(*App().obscuredStore)});
    std::printf("%s\n", both.Write(true).c_str());
}

/// As if the game had stored it, to begin a script wherever one likes.
void Save(GameSession&, Words& words) {
    const std::string key = words.Text(), value = words.Rest();
    if (value == "True" || value == "False") // all such are settings
        return App().plainStore->SetText(key, value);
    if (value == "true" || value == "false")
        return App().obscuredStore->SetBool(key, value == "true");
    int64_t number = 0; // a date has that many digits
    if (std::from_chars(value.data(), value.data() + value.size(), number).ptr == value.data() + value.size())
        App().obscuredStore->SetLong(key, number);
    else
        App().obscuredStore->SetText(key, value);
}

// --- What is shown

void Expect(GameSession&, Words& words) {
    const std::string thing = words.Text(), wanted = words.Rest(), shown = ShownText(Seen(thing));
    if (shown != wanted)
        throw ScriptFailure(thing + " shows \"" + shown + "\", not \"" + wanted + "\"");
}

void PrintTree(GameSession&, Words&) {
    std::printf("%s", DescribeScreen(true).c_str());
}

void PrintTimes(GameSession& game, Words& words) {
    const std::string what = words.Rest();
    if (!game.watched)
        throw ScriptFailure("only pictures in a --window are timed");
    std::printf("%s: %s\n", what.c_str(), game.watched->TakeTimes().c_str());
    std::fflush(stdout);
}

void SavePicture(GameSession&, Words& words) {
    const std::string file = words.Rest();
    if (!App().screen->SavePng(file))
        throw ScriptFailure(file + " can't be written");
}

void StartFilm(GameSession& game, Words& words) {
    const std::string file = words.Text();
    const int every = std::max(1, int(words.Number(3)));
    Rect part{0, 0, 1, 1};
    if (words.HasNext())
        part = {float(words.Number()), float(words.Number()), float(words.Number()), float(words.Number())};
    if (part.x < 0 || part.y < 0 || part.width <= 0 || part.height <= 0 || part.x + part.width > 1.001f ||
        part.y + part.height > 1.001f)
        throw ScriptFailure("X Y WIDTH HEIGHT are parts of the screen, from 0 to 1, and end within it");
    game.film = std::make_unique<Film>(file, every, part);
}

void EndFilm(GameSession& game, Words&) {
    const std::unique_ptr<Film> film = std::move(game.film);
    if (!film || !film->End())
        throw ScriptFailure("there is no film, or it can't be written");
}

} // namespace

const std::map<std::string, Command>& Commands() {
    static const std::map<std::string, Command> COMMANDS{
        {"ads",
         {"fine | noFill true | showFails true | loadSeconds 20 | rewardSeconds 0.5 ... | appOpen load | "
          "appOpen show",
          ForAds}},
        {"background", {"SECONDS", RunInBackground}},
        {"boosters", {"KIND COUNT", AddBoosters}},
        {"clock", {"+1d | wrong +1d", MoveClock}},
        {"cut", {"", EndFilm}},
        {"device", {"first | NAME", GoToDevice}},
        {"drag", {"X1 Y1 X2 Y2 [SECONDS]", Drag}},
        {"expect", {"THING TEXT", Expect}},
        {"film", {"FILE.png [EVERY [X Y WIDTH HEIGHT]]", StartFilm}},
        {"gone", {"THING [SECONDS]", WaitUntilGone}},
        {"greet", {"all | none | MAP_STEP ...", LetGreet}},
        {"hold", {"THING SECONDS", Hold}},
        {"key", {"ESCAPE [SECONDS]", PressKey}},
        {"kill", {"", Kill}},
        {"level", {"NUMBER", OpenLevel}},
        {"network", {"on | off | slow SECONDS", SetNetwork}},
        {"picture", {"FILE.png", SavePicture}},
        {"play", {"[DEGREES]", Play}},
        {"press", {"NUMBER", PressByNumber}},
        {"refuse", {"PATH STATUS", RefuseCall}},
        {"resize", {"720x1280", Resize}},
        {"restart", {"", Restart}},
        {"run", {"SECONDS", Run}},
        {"save", {"KEY NUMBER | TEXT | true | false, or of a setting True | False", Save}},
        {"saves", {"", PrintSaves}},
        {"scene", {"NAME", OpenScene}},
        {"service", {"", StartService}},
        {"shoot", {"DEGREES", ShootAt}},
        {"store", {"on | off | country DE | repeat | restore | cancel PRODUCT", ForStore}},
        {"tap", {"THING", Tap}},
        {"tester",
         {"on | off | clock +7d | clock 2026-12-24 | clock off | level NUMBER | speed NUMBER", ForTester}},
        {"times", {"WHAT", PrintTimes}},
        {"touch", {"X Y", TouchPlace}},
        {"tree", {"", PrintTree}},
        {"type", {"TEXT", TypeText}},
        {"wait", {"THING [SECONDS]", WaitForThing}},
        {"wheel", {"X Y NOTCHES", TurnWheel}},
        {"win", {"", Win}},
    };
    return COMMANDS;
}

} // namespace orbrush
