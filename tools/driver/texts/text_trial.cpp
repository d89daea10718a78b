/*
 * Puts the texts of a screen into one language after another, lays them out anew and notes what
 * JudgeTexts objects to. Try finds the rows first, then writes, lays out and judges for each
 * language, and at last restores the English words. What it finds gathers in `faults` over many
 * calls, merged by path, row and problem, until Faults turns it into lines. Faults that the limits
 * file allows are dropped before they are noted.
 */
#include "tools/driver/texts/text_trial.h"

#include "engine/app/application.h"
#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "engine/draw/text_pictures.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tools/driver/texts/shown_row.h"
#include "tools/driver/texts/text_judge.h"

#include <algorithm>

namespace orbrush {
namespace {

// A text whose row is known, with its exact English words, which are put back rather than said
// anew.
struct Spoken {
    Ref<Text> text;
    std::string english;
    ShownRow row;

    void Write(const std::string& words) const {
        if (const Ref<ZibText> writer = text->GetObject().Get<ZibText>())
            writer->Set(words); // some places grow with their text
        else
            text->text = words;
    }
};

// The strings and the pictures of letters each hold the language, and measuring uses the latter,
// so both must change together.
void Speak(const std::string& language) {
    TextStrings::Instance()->LanguageCode = language;
    App().Service<TextPictures>().language = language;
    App().clock.realTime += Clock::STEP / 1000; // groups of texts share a size for one moment
}

} // namespace

TextTrial::TextTrial() {
    const std::string file = ProjectFolder() + "/tools/texts/limits.txt";
    const std::string text = ReadFile(file).value_or("");
    for (std::string_view line : Split(text, '\n'))
        if (line = Trim(line); !line.empty() && line[0] != '#') {
            // The first space parts the path from the problem: "Card/Title is cut" allows "is cut"
            // for Card/Title.
            const size_t gap = std::min(line.find(' '), line.size() - 1);
            limits.push_back({std::string(line.substr(0, gap)), std::string(line.substr(gap + 1))});
        }
}

void TextTrial::Try(const std::vector<Ref<Text>>& texts, const std::function<bool(const Text&)>& isAtRest,
                    const std::function<std::string(const std::string& row)>& place) {
    // This must come before the first Speak, since rows are recognised by their English words.
    std::vector<Spoken> all;
    for (const Ref<Text>& text : texts)
        if (const auto row = FindShownRow(*text))
            all.push_back({text, text->text, *row});
    for (std::string_view code : LANGUAGE_CODES) {
        const std::string language(code);
        Speak(language);
        for (const Spoken& spoken : all)
            spoken.Write(spoken.row.Say());
        // Sizes and positions have to follow the new words before they are judged.
        App().layout.Step();
        // Texts without a row are judged as well, because a translated neighbour may run into
        // them.
        for (const TextFault& fault : JudgeTexts(texts, isAtRest)) {
            const std::string path = fault.text->GetObject().Path();
            // Only the end of the path and the start of the problem are compared, so a limit of
            // "runs into" covers whatever the text runs into.
            if (std::any_of(limits.begin(), limits.end(), [&](const Limit& limit) {
                    return path.ends_with(limit.path) && fault.problem.starts_with(limit.problem);
                }))
                continue;
            std::string row;
            for (const Spoken& spoken : all)
                if (spoken.text == fault.text)
                    row = spoken.row.Name();
            if (row.empty() && language != "EN" && fault.problem == "is cut")
                continue; // what somebody says isn't written anew, so its bubble keeps the English size
            // The entry is made only after the checks above, so that what they skip leaves no
            // empty fault behind.
            Found& found = faults[path + " " + row + " " + fault.problem];
            if (found.languages.contains("EN"))
                continue; // it is no matter of language
            if (found.place.empty())
                found.place = place(row);
            found.languages.insert(language);
            // Length is in bytes, so letters outside ASCII weigh more than one.
            if (fault.text->text.size() > found.longest.size())
                found.longest = fault.text->text;
        }
    }
    // The layout is restored too; otherwise TextWatch would take the leftover positions for
    // movement at its next look.
    Speak("EN");
    for (const Spoken& spoken : all)
        spoken.Write(spoken.english);
    App().layout.Step();
}

std::set<std::string> TextTrial::Faults() const {
    std::set<std::string> lines;
    for (const auto& [fault, found] : faults) {
        std::string line = found.place + ": " + fault + " in";
        for (const std::string& language : found.languages)
            line += " " + language;
        lines.insert(line + ": " + found.longest);
    }
    return lines;
}

} // namespace orbrush
