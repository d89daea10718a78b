#include "game/text/text_files.h"
#include "tools/driver/check_data.h"
#include "tools/driver/gallery.h"
#include "tools/driver/script.h"
#include "tools/driver/texts/check_texts.h"
#include "tools/driver/words.h"

#include <cstdio>
#include <filesystem>
#include <stdlib.h>

namespace {

using namespace orbrush;

constexpr const char* USAGE = R"(Plays the game without a window.

orbrush-driver [--window] [--size 720x1280] [--saves FOLDER] [--seed N] [--clock 2026-05-04T10:00:00Z] [--language DE] SCRIPT
With --window it can be watched, and its pictures are timed.
orbrush-driver --check-data        reads every scene, template, text, sound and picture, and lists all mistakes
orbrush-driver --check-texts [SCRIPT]
                                   lets every template, or what a script brings onto the screen, speak every language,
                                   and lists the texts that can't be read
orbrush-driver --listen SCRIPT     tells how loud it gets, and which sounds add up or are out of tune
orbrush-driver --gallery FOLDER    writes a picture of each page of the gallery

A SCRIPT has one command a line, # begins a comment. THING is an object's name, a path of names, or a shown text
in quotes. Places go from 0 to 1, from the lower left.
)";

struct Call {
    ApplicationOptions options;
    std::string script, gallery;
    bool checkData = false, checkTexts = false, isListening = false;

    PictureSize Size() const { return {options.width, options.height}; }
};

/// "FR" as well as "French", which is how a device reports it.
std::string DeviceLanguage(const std::string& wanted, const std::string& resources) {
    std::string known;
    for (const TextLanguage& language : ReadLanguages(resources + "/texts")) {
        if (wanted == language.code || wanted == language.systemName)
            return language.systemName;
        known += " " + language.code;
    }
    throw std::runtime_error("the game doesn't speak \"" + wanted + "\", but:" + known);
}

/// Throws with a sentence when the call makes no sense.
Call ReadCall(int count, char** words) {
    Call call;
    // Always the same day, so that what depends on the weekday plays the same.
    call.options.startsAt = DateTime::Of(2026, 5, 4, 10, 0, 0, DateKind::Utc);
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        auto value = [&]() -> std::string {
            if (++i == count)
                throw std::runtime_error(word + " needs a value");
            return words[i];
        };
        std::string problem;
        if (word == "--size") {
            const std::optional<PictureSize> size = ReadSize(value());
            if (!size)
                throw std::runtime_error("--size is written like 720x1280");
            call.options.width = size->width;
            call.options.height = size->height;
        } else if (word == "--window") {
            call.options.isInWindow = true;
            Window::RequireDisplay();
            const PictureSize size = Window::FittingSize();
            call.options.width = size.width;
            call.options.height = size.height;
        } else if (word == "--saves") {
            call.options.saves = value();
        } else if (word == "--seed") {
            call.options.seed = std::strtoull(value().c_str(), nullptr, 10);
        } else if (word == "--clock") {
            if (!ParseText(call.options.startsAt, value(), problem))
                throw std::runtime_error("--clock: " + problem);
        } else if (word == "--language") {
            call.options.language = DeviceLanguage(value(), call.options.resources);
        } else if (word == "--gallery") {
            call.gallery = value();
        } else if (word == "--check-data") {
            call.checkData = true;
        } else if (word == "--listen") {
            call.isListening = true;
        } else if (word == "--check-texts") {
            call.checkTexts = true;
            call.options.width = 720; // the squarest picture has the smallest texts
            call.options.height = 960;
        } else if (word[0] == '-' || !call.script.empty()) {
            throw std::runtime_error("\"" + word + "\" is not understood");
        } else {
            call.script = word;
        }
    }
    if (call.script.empty() && call.gallery.empty() && !call.checkData && !call.checkTexts)
        throw std::runtime_error("which script is to be played?");
    return call;
}

} // namespace

int main(int count, char** words) {
    Call call;
    try {
        call = ReadCall(count, words);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n\n%s%s", error.what(), USAGE, CommandHelp().c_str());
        return 2;
    }
    // Without a folder of its own, each run starts as a new player.
    std::string temporary = (std::filesystem::temp_directory_path() / "orbrush-play-XXXXXX").string();
    if (call.options.saves.empty())
        call.options.saves = mkdtemp(temporary.data()) ? temporary : "";

    int result = 0;
    try {
        if (call.checkData) {
            result = CheckData(call.options) ? 0 : 1;
        } else if (call.checkTexts) {
            result =
                (call.script.empty() ? CheckTexts(call.options) : CheckPlayedTexts(call.options, call.script))
                    ? 0
                    : 1;
        } else {
            GameSession game(call.options);
            if (call.options.isInWindow)
                game.watched = std::make_unique<WatchedGame>(call.Size());
            if (call.isListening)
                game.listener = std::make_unique<Listener>();
            if (!call.gallery.empty())
                PictureGallery(game, call.gallery);
            else
                PlayScript(game, call.script);
            if (call.isListening && !game.listener->Report())
                result = 1;
        }
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        result = 1;
    }
    if (call.options.saves == temporary)
        std::filesystem::remove_all(temporary);
    return result;
}
