#include "tools/driver/texts/text_trial.h"

#include "engine/app/application.h"
#include "engine/draw/screen.h"
#include "engine/draw/text_pictures.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tools/driver/texts/shown_row.h"
#include "tools/driver/texts/text_judge.h"

#include <vector>

namespace orbrush {
namespace {

struct Spoken {
    Ref<Text> text;
    std::string english;
    ShownRow row;
    bool followsDirection;
};

void Speak(const std::string& language) {
    TextStrings::Instance()->LanguageCode = language;
    App().Service<TextPictures>().language = language;
    App().clock.realTime += Clock::STEP / 1000; // groups of texts share a size for one moment
}

} // namespace

void TextTrial::Try(const std::vector<Ref<Text>>& texts, const std::function<bool(const Text&)>& isAtRest,
                    const std::function<std::string(const std::string& row)>& place) {
    std::vector<Spoken> all;
    for (const Ref<Text>& text : texts)
        if (const auto row = FindShownRow(*text)) {
            const Ref<ZibText> writer = text->GetObject().Get<ZibText>();
            all.push_back({text, text->text, *row, writer && writer->allowRTL});
        }
    for (std::string_view code : LANGUAGE_CODES) {
        const std::string language(code);
        Speak(language);
        for (Spoken& spoken : all) {
            spoken.text->text = spoken.row.Say();
            spoken.text->rightToLeft = spoken.followsDirection && TextStrings::IsRTL();
        }
        App().layout.Step();
        for (const TextFault& fault : JudgeTexts(texts, isAtRest)) {
            std::string row;
            for (const Spoken& spoken : all)
                if (spoken.text == fault.text)
                    row = spoken.row.Name();
            Found& found = faults[fault.text->GetObject().Path() + " " + row + " " + fault.problem];
            if (found.languages.contains("EN"))
                continue; // it is no matter of language
            if (found.place.empty())
                found.place = place(row);
            found.languages.insert(language);
            if (fault.text->text.size() > found.longest.size())
                found.longest = fault.text->text;
        }
    }
    Speak("EN");
    for (Spoken& spoken : all) {
        spoken.text->text = spoken.english;
        spoken.text->rightToLeft = false;
    }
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
