#include "game/tools/profanity_test.h"

#include "engine/draw/text.h"
#include "engine/text/markup.h"
#include "engine/ui/input_field.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/text/profanity_filter.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ProfanityTest> PROFANITY_TEST("ProfanityTest");

struct WordList {
    std::vector<std::string> Items;
    static void Describe(Members& m) { m.Add("Items", &WordList::Items); }
};

std::ptrdiff_t Letters(const std::string& word) {
    return std::ranges::count_if(word, [](char byte) { return (byte & 0xC0) != 0x80; });
}

std::string Joined(const std::vector<std::string>& words) {
    std::string all;
    for (const std::string& word : words)
        all += (all.empty() ? "" : ", ") + word;
    return all;
}

} // namespace

void ProfanityTest::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ProfanityTest, DescriptionInputField, found);
    m.Operation("CheckProfaneWordsFromDescription", &ProfanityTest::CheckProfaneWordsFromDescription);
    m.Operation("CensorProfaneWordsFromDescription", &ProfanityTest::CensorProfaneWordsFromDescription);
    m.Operation("Close", &ProfanityTest::Close);
}

void ProfanityTest::CheckProfaneWordsFromDescription() {
    foundBlockedWords.clear();
    filteredWords.clear();
    filterProfaneWords(DescriptionInputField->Text());
    found->SetText(WithoutMarkup("Blocked words found: " + Joined(foundBlockedWords) +
                                 "\nFiltered words: " + Joined(filteredWords)));
}

void ProfanityTest::filterProfaneWords(const std::string& text) {
    for (const std::string& word : ProfanityFilter::SplitTextIntoWords(text))
        if (ProfanityFilter::Instance()->IsProfaneText(word))
            foundBlockedWords.push_back(word);
        else if (Letters(word) <= discardWordsAboveLetters)
            filteredWords.push_back(word);
    App().input.SetClipboard(ZibJsonConvert::SerializeObjectIgnoreNull(WordList{filteredWords}, true));
    ZibLog::Error("Blocked words found: " + Joined(foundBlockedWords));
    ZibLog::Error("Filtered words: " + Joined(filteredWords));
}

void ProfanityTest::CensorProfaneWordsFromDescription() {
    std::string censored;
    if (!ProfanityFilter::Instance()->CensorProfaneWords(DescriptionInputField->Text(), censored))
        return found->SetText("There is nothing to hide.");
    DescriptionInputField->SetText(censored);
    App().input.SetClipboard(censored);
    found->SetText("Hidden, and on the clipboard.");
}

} // namespace orbrush
