#include "game/text/profanity_filter.h"

#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

std::vector<std::string> ReadList(const std::string& name) {
    return ZibJsonConvert::ReadResource<std::vector<std::string>>("names/" + name + ".json")
        .value_or(std::vector<std::string>());
}

} // namespace

void ProfanityFilter::Init() {
    filter = WordFilter(ReadList("Profane"), ReadList("StrictProfane"));
}

std::vector<std::string> ProfanityFilter::SplitTextIntoWords(const std::string& text) {
    return WordFilter::SplitIntoWords(text);
}

bool ProfanityFilter::IsProfaneText(const std::string& text) const {
    std::string word;
    return IsProfaneText(text, word);
}

bool ProfanityFilter::IsProfaneText(const std::string& text, std::string& profaneWord) const {
    return filter.Finds(text, profaneWord);
}

bool ProfanityFilter::CensorProfaneWords(const std::string& message, std::string& censoredMessage) const {
    return filter.Hides(message, censoredMessage);
}

} // namespace orbrush
