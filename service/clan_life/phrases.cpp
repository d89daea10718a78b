#include "service/clan_life/phrases.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "engine/base/word_filter.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <span>
#include <stdexcept>

namespace orbrush::service {
namespace {

constexpr const char* ENGLISH = "en";

bool Takes(std::string_view& line, std::string_view start) {
    if (!line.starts_with(start))
        return false;
    line = Trim(line.substr(start.size()));
    return true;
}

/// "evening 20-24: night bye"
Topic ReadTopic(const std::string& line) {
    const size_t colon = line.find(':');
    const std::vector<std::string> head = WordFilter::SplitIntoWords(line.substr(0, colon));
    if (colon == line.npos || head.empty())
        throw std::runtime_error("a topic needs a name and a colon");
    Topic topic{head[0]};
    for (const std::string& when : std::span(head).subspan(1)) {
        if (when == "weekend")
            topic.isForWeekends = true;
        else if (std::sscanf(when.c_str(), "%d-%d", &topic.fromHour, &topic.toHour) != 2)
            throw std::runtime_error("\"" + when + "\" is no time");
    }
    for (const std::string& word : WordFilter::SplitIntoWords(line.substr(colon + 1)))
        topic.words.push_back(InSmallLetters(Replace(word, "_", " ")));
    return topic;
}

/// "What a day... | Tell us"
Topic::Opening ReadOpening(std::string_view line) {
    std::vector<std::string> parts;
    for (const std::string_view part : Split(line, '|'))
        parts.emplace_back(Trim(part));
    return {parts[0], {parts.begin() + 1, parts.end()}};
}

void ReadLine(Phrases& phrases, std::string_view line) {
    if (line.empty())
        return;
    if (Takes(line, "hours "))
        phrases.hoursAhead = std::stoi(std::string(line));
    else if (Takes(line, "topic "))
        phrases.topics.push_back(ReadTopic(std::string(line)));
    else if (Takes(line, "= "))
        phrases.clans.emplace_back(line);
    else if (!phrases.topics.empty() && Takes(line, "- "))
        phrases.topics.back().openings.push_back(ReadOpening(line));
    else if (!phrases.topics.empty() && Takes(line, "> "))
        phrases.topics.back().answers.emplace_back(line);
    else
        throw std::runtime_error("this says nothing");
}

Phrases Read(const std::filesystem::path& file) {
    Phrases phrases{file.stem()};
    int number = 0;
    const std::string text = ReadFile(file).value();
    for (const std::string_view line : Split(text, '\n')) {
        ++number;
        try {
            ReadLine(phrases, Trim(line));
        } catch (const std::exception& error) {
            throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    return phrases;
}

std::vector<Phrases> ReadAll() {
    std::vector<Phrases> all;
    for (const auto& file : std::filesystem::directory_iterator(ProjectFolder() + "/resources/service/chat"))
        if (file.path().extension() == ".txt")
            all.push_back(Read(file.path()));
    std::ranges::sort(all, {},
                      [](const Phrases& each) { return std::pair(each.language != ENGLISH, each.language); });
    if (all.empty() || all[0].language != ENGLISH)
        throw std::runtime_error("resources/service/chat/en.txt is missing");
    return all;
}

/// In small letters, with blanks for the marks that others have between their words.
std::string AsCompared(const std::string& text) {
    std::string small = Replace(InSmallLetters(text), "’", "'");
    for (const char* mark : {"؟", "،", "؛", "¿", "¡", "…", "„", "“", "”", "«", "»", "\u00A0"})
        small = Replace(small, mark, " ");
    return small;
}

/// Thai, Korean, Chinese and Japanese words stand side by side, or take endings.
bool StandsAlone(std::string_view text, size_t begin, size_t length) {
    const auto isLetter = [&](size_t place) {
        const unsigned char byte = place < text.size() ? static_cast<unsigned char>(text[place]) : ' ';
        return byte >= 0x80 || std::isalnum(byte);
    };
    const auto first = static_cast<unsigned char>(text[begin]);
    return first == 0xE0 || first >= 0xE3 || (!isLetter(begin - 1) && !isLetter(begin + length));
}

size_t Place(std::string_view text, std::string_view word) {
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1))
        if (StandsAlone(text, at, word.size()))
            return at;
    return text.npos;
}

} // namespace

const std::vector<std::string>& Topic::AnswersTo(const std::string& opening) const {
    const auto found = std::ranges::find(openings, opening, &Opening::line);
    return found == openings.end() || found->answers.empty() ? answers : found->answers;
}

const Topic* Phrases::Find(const std::string& name) const {
    const auto found = std::ranges::find(topics, name, &Topic::name);
    return found == topics.end() ? nullptr : &*found;
}

const Topic* Phrases::About(const std::string& text, size_t shortest) const {
    const std::string small = AsCompared(text);
    const Topic* first = nullptr;
    size_t place = small.npos, length = 0;
    for (const Topic& topic : topics)
        for (const std::string& word : topic.words)
            if (const size_t at = Place(small, word); at != small.npos && word.size() >= shortest &&
                                                      (at < place || (at == place && word.size() > length))) {
                place = at;
                length = word.size();
                first = &topic;
            }
    return first;
}

const std::vector<Phrases>& Phrases::All() {
    static const std::vector<Phrases> all = ReadAll();
    return all;
}

const Phrases& Phrases::In(const std::string& language) {
    const auto found = std::ranges::find(All(), language, &Phrases::language);
    return found == All().end() ? All().front() : *found;
}

} // namespace orbrush::service
