#include "tools/driver/script.h"

#include "engine/base/text.h"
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
#include "tools/driver/ad_commands.h"
#include "tools/driver/finder.h"
#include "tools/driver/player.h"
#include "tools/driver/store_commands.h"
#include "tools/driver/tester_commands.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <functional>
#include <map>

namespace orbrush {
namespace {

/// The words of a line; a quoted text is one word and keeps its quotes.
class Words {
public:
    explicit Words(std::string_view line) {
        while (!(line = Trim(line)).empty()) {
            size_t end = line[0] == '"' ? line.find('"', 1) : line.find(' ');
            if (end != line.npos && line[0] == '"')
                ++end;
            words.emplace_back(line.substr(0, end));
            line.remove_prefix(std::min(end, line.size()));
        }
    }
    bool HasNext() const { return next < words.size(); }
    std::string Text() {
        if (!HasNext())
            throw ScriptFailure("something is missing at the end of the line");
        return words[next++];
    }
    double Number() {
        const std::string word = Text();
        double number = 0;
        if (std::from_chars(word.data(), word.data() + word.size(), number).ptr != word.data() + word.size())
            throw ScriptFailure("\"" + word + "\" is no number");
        return number;
    }
    double Number(double otherwise) { return HasNext() ? Number() : otherwise; }
    std::string Rest() {
        std::string rest;
        while (HasNext())
            rest += (rest.empty() ? "" : " ") + Text();
        if (rest.size() > 1 && rest.front() == '"' && rest.find('"', 1) == rest.size() - 1)
            return rest.substr(1, rest.size() - 2);
        return rest;
    }

private:
    std::vector<std::string> words;
    size_t next = 0;
};

Vec2 Place(Words& words) {
    const float x = float(words.Number()), y = float(words.Number());
    return {x * App().ScreenSize().x, y * App().ScreenSize().y};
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

void Expect(Words& words) {
    const std::string thing = words.Text(), wanted = words.Rest(), shown = ShownText(Seen(thing));
    if (shown != wanted)
        throw ScriptFailure(thing + " shows \"" + shown + "\", not \"" + wanted + "\"");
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

void PrintSaves() {
    Json both;
    both.kind = Json::Kind::Object;
    both.members.push_back({"plain", StoredValues(*App().plainStore)});
    both.members.push_back({"obscured", StoredValues(*App().obscuredStore)});
    std::printf("%s\n", both.Write(true).c_str());
}

/// As if the game had stored it, to begin a script wherever one likes.
void Save(Words& words) {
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

void SavePicture(Words& words) {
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

void EndFilm(GameSession& game) {
    const std::unique_ptr<Film> film = std::move(game.film);
    if (!film || !film->End())
        throw ScriptFailure("there is no film, or it can't be written");
}

struct Command {
    const char* usage;
    std::function<void(GameSession&, Words&)> run;
};

const std::map<std::string, Command>& Commands() {
    static const std::map<std::string, Command> commands{
        {"wait",
         {"THING [SECONDS]",
          [](GameSession& game, Words& words) {
              const std::string thing = words.Text();
              WaitFor(game, words.Number(PATIENCE), thing + " did not appear",
                      [&] { return bool(FindSeen(thing)); });
          }}},
        {"gone",
         {"THING [SECONDS]",
          [](GameSession& game, Words& words) {
              const std::string thing = words.Text();
              WaitFor(game, words.Number(PATIENCE), thing + " did not go away",
                      [&] { return !FindSeen(thing); });
          }}},
        {"tap", {"THING", [](GameSession& game, Words& words) { TouchThing(game, words.Text(), TAP); }}},
        {"press",
         {"NUMBER",
          [](GameSession& game, Words& words) { PressAnything(game, size_t(std::abs(words.Number()))); }}},
        {"hold",
         {"THING SECONDS",
          [](GameSession& game, Words& words) {
              const std::string thing = words.Text();
              TouchThing(game, thing, words.Number());
          }}},
        {"touch", {"X Y", [](GameSession& game, Words& words) { TouchAt(game, Place(words), TAP); }}},
        {"level",
         {"NUMBER",
          [](GameSession& game, Words& words) {
              game.FinishStart();
              GlobalData::SetCurrentLevel(int(words.Number()));
              LevelPlayerPrefs::SetUnlock(GlobalData::Level()); // as if the player had come that far
              const std::shared_ptr<SceneLoad> load =
                  ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
              WaitFor(game, PATIENCE, "the level did not open", [&] { return load->isDone; });
          }}},
        {"shoot", {"DEGREES", [](GameSession& game, Words& words) { Shoot(game, words.Number()); }}},
        {"win", {"", [](GameSession& game, Words&) { WinLevel(game); }}},
        {"play",
         {"[DEGREES]",
          [](GameSession& game, Words& words) {
              PlayLevel(game, words.HasNext() ? std::optional(words.Number()) : std::nullopt);
          }}},
        {"drag", {"X1 Y1 X2 Y2 [SECONDS]", Drag}},
        {"wheel",
         {"X Y NOTCHES",
          [](GameSession& game, Words& words) {
              App().input.MouseMove(Place(words));
              App().input.TurnWheel({0, float(words.Number())});
              game.Run(0.5);
          }}},
        {"key", {"ESCAPE [SECONDS]", PressKey}},
        {"type",
         {"TEXT",
          [](GameSession& game, Words& words) {
              const auto fields = App().world.FindAll<InputField>();
              if (std::none_of(fields.begin(), fields.end(), [](auto& field) { return field->IsFocused(); }))
                  throw ScriptFailure("no field has the focus");
              App().input.TypeText(words.Rest());
              game.Run(2 * Clock::STEP);
          }}},
        {"resize",
         {"720x1280",
          [](GameSession& game, Words& words) {
              const std::string size = words.Text();
              PictureSize wanted;
              if (std::sscanf(size.c_str(), "%dx%d", &wanted.width, &wanted.height) != 2 ||
                  std::min(wanted.width, wanted.height) < 1)
                  throw ScriptFailure("a size is written like 720x1280");
              App().Resize(wanted);
              game.Run(0.5); // until the pictures fit
          }}},
        {"run", {"SECONDS", [](GameSession& game, Words& words) { game.Run(words.Number()); }}},
        {"background", {"SECONDS", [](GameSession& game, Words& words) { game.Background(words.Number()); }}},
        {"clock",
         {"+1d | wrong +1d",
          [](GameSession& game, Words& words) {
              const std::string span = words.Text();
              span == "wrong" ? game.SetClockWrong(ReadSpan(words.Text())) : App().PassTime(ReadSpan(span));
          }}},
        {"tester",
         {"on | off | clock +7d | clock 2026-12-24 | clock off | level NUMBER | speed NUMBER",
          [](GameSession& game, Words& words) {
              const std::string command = words.Text();
              RunTesterCommand(game, command, words.Rest());
          }}},
        {"store",
         {"on | off | country DE | repeat | restore | cancel PRODUCT",
          [](GameSession&, Words& words) {
              const std::string command = words.Text();
              RunStoreCommand(command, words.Rest());
          }}},
        {"ads",
         {"fine | noFill true | showFails true | loadSeconds 20 | rewardSeconds 0.5 ... | appOpen load | "
          "appOpen show",
          [](GameSession&, Words& words) {
              const std::string command = words.Text();
              RunAdCommand(command, words.Rest());
          }}},
        {"greet", {"all | none | MAP_STEP ...", LetGreet}},
        {"network",
         {"on | off",
          [](GameSession& game, Words& words) {
              const std::string state = words.Text();
              if (state != "on" && state != "off")
                  throw ScriptFailure("the network is on or off, not " + state);
              game.SetOnline(state == "on");
          }}},
        {"device", {"first | NAME", [](GameSession& game, Words& words) { game.GoToDevice(words.Text()); }}},
        {"service", {"", [](GameSession& game, Words&) { game.StartService(); }}},
        {"expect", {"THING TEXT", [](GameSession&, Words& words) { Expect(words); }}},
        {"picture", {"FILE.png", [](GameSession&, Words& words) { SavePicture(words); }}},
        {"film", {"FILE.png [EVERY [X Y WIDTH HEIGHT]]", StartFilm}},
        {"cut", {"", [](GameSession& game, Words&) { EndFilm(game); }}},
        {"tree", {"", [](GameSession&, Words&) { std::printf("%s", DescribeScreen(true).c_str()); }}},
        {"saves", {"", [](GameSession&, Words&) { PrintSaves(); }}},
        {"scene",
         {"NAME",
          [](GameSession& game, Words& words) {
              game.FinishStart();
              const std::shared_ptr<SceneLoad> load = App().scenes.Load(words.Rest());
              game.Run(2 * Clock::STEP);
              if (load->failed)
                  throw ScriptFailure("there is no scene " + load->name);
          }}},
        {"save",
         {"KEY NUMBER | TEXT | true | false, or of a setting True | False",
          [](GameSession&, Words& words) { Save(words); }}},
        {"boosters",
         {"KIND COUNT",
          [](GameSession&, Words& words) {
              BoostType boost{};
              std::string problem;
              if (!TypeOf<BoostType>().Parse(&boost, words.Text(), problem))
                  throw ScriptFailure(problem);
              BoostManager::Instance()->AddBoost(boost, int(words.Number()), false, ReasonLabel::Testing,
                                                 false, 0);
          }}},
        {"times",
         {"WHAT",
          [](GameSession& game, Words& words) {
              const std::string what = words.Rest();
              if (!game.watched)
                  throw ScriptFailure("only pictures in a --window are timed");
              std::printf("%s: %s\n", what.c_str(), game.watched->TakeTimes().c_str());
              std::fflush(stdout);
          }}},
        {"restart", {"", [](GameSession& game, Words&) { game.Restart(); }}},
        {"kill", {"", [](GameSession& game, Words&) { game.Kill(); }}},
    };
    return commands;
}

void RunLine(GameSession& game, std::string_view line) {
    Words words(line);
    const std::string name = words.Text();
    auto command = Commands().find(name);
    if (command == Commands().end())
        throw ScriptFailure("there is no command " + name);
    command->second.run(game, words);
    if (words.HasNext())
        throw ScriptFailure("\"" + words.Rest() + "\" is too much: " + name + " " + command->second.usage);
}

} // namespace

TimeSpan ReadSpan(const std::string& span) {
    static const std::map<char, double> UNITS{{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
    auto unit = UNITS.find(span.back());
    double count = 0;
    const char* start = span.data() + (span[0] == '+');
    if (unit == UNITS.end() ||
        std::from_chars(start, span.data() + span.size(), count).ptr != span.data() + span.size() - 1)
        throw ScriptFailure("\"" + span + "\" is no span like +1d, -2h or 30m");
    constexpr double ALL_TIME = double(DateTime::MAX_TICKS) / TimeSpan::TICKS_PER_SECOND;
    return TimeSpan::FromSeconds(std::clamp(count * unit->second, -ALL_TIME, ALL_TIME));
}

void PlayScript(GameSession& game, const std::string& file) {
    std::optional<std::string> text = ReadFile(file);
    if (!text)
        throw ScriptFailure(file + " can't be read");
    int number = 0;
    for (std::string_view line : Split(*text, '\n')) {
        ++number;
        line = Trim(line);
        if (line.empty() || line[0] == '#')
            continue;
        if (game.texts)
            game.texts->place = file + ":" + std::to_string(number);
        try {
            RunLine(game, line);
        } catch (const std::exception& failure) {
            throw ScriptFailure(file + ":" + std::to_string(number) + ": " + std::string(line) + "\n" +
                                failure.what() + ". On the screen:\n" + DescribeScreen(false));
        }
    }
}

std::string CommandHelp() {
    std::string help;
    for (auto& [name, command] : Commands())
        help += "  " + name + " " + command.usage + "\n";
    return help;
}

} // namespace orbrush
