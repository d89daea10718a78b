#include "game/text/profanity_filter.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "game/text/localization.h"
#include "tests/support/game_fixture.h"

#include <filesystem>

namespace orbrush {
namespace {

class BadWords : public GameTest {
protected:
    Ref<ProfanityFilter> filter = ProfanityFilter::Instance();
    std::string Found(const std::string& text) const {
        std::string word;
        EXPECT_EQ(filter->IsProfaneText(text, word), !word.empty());
        return word;
    }
    std::string Censored(const std::string& message) const {
        std::string censored;
        EXPECT_EQ(filter->CensorProfaneWords(message, censored), censored != message);
        return censored;
    }
};

TEST_F(BadWords, AreFoundInEveryLanguageWhateverTheirCapitals) {
    EXPECT_EQ(Found("xxFuCk99"), "fuck") << "as it is listed";
    EXPECT_EQ(Found("you\tDICK"), "DICK") << "as it was written";
    for (const char* word : {"Putain",   "HURENSOHN", "Stronzo",  "MIERDA", "Caralho", "БЛЯДЬ",   "Địt",
                             "bangsat",  "شرموطة",    "ควย",      "ZMRD",   "王八蛋",  "傻逼",    "씨발",
                             "おまんこ", "Orospu",    "klootzak", "RØVHUL", "Knulla",  "rasshøl", "KYRPÄ"})
        EXPECT_NE(Found(word), "") << word;
    EXPECT_EQ(Found(""), "");
    EXPECT_EQ(Found(" \r\n\t"), "");
}

/// Each has a bad word inside.
TEST_F(BadWords, DontSpoilHarmlessOnes) {
    for (const char* word :
         {"Scunthorpe", "Sussex", "Dickens",    "Cocktail",  "Classic",   "Therapist", "Grapes", "Salopette",
          "Panique",    "Marsch", "Tischlampe", "Amputaria", "Погребать", "Скипидар",  "Lồng",   "หีบ",
          "Adamcık",    "Götür",  "Belemmerde", "パチンコ",  "건강간식",  "Capillus"})
        EXPECT_EQ(Found(word), "") << word;
    std::set<std::string> words;
    for (const LocalizationRow& row : Localization::Instance().Rows)
        for (int column = 0; column < row.Length; ++column)
            for (std::string& word : ProfanityFilter::SplitTextIntoWords(row[column]))
                words.insert(std::move(word));
    for (const auto& file : std::filesystem::directory_iterator(ProjectFolder() + "/resources/service/chat"))
        for (std::string& word : ProfanityFilter::SplitTextIntoWords(ReadFile(file.path()).value_or("")))
            words.insert(std::move(word));
    for (const std::string& word : words)
        EXPECT_EQ(Found(word), "") << "the game itself says " << word;
}

TEST_F(BadWords, AreHiddenInMessages) {
    EXPECT_EQ(Censored("Well played, Dickens!"), "Well played, Dickens!");
    EXPECT_EQ(Censored(" oh  SHIT\nxfuckx fuckfuck "), " oh  ****\nx****x ****fuck ");
    EXPECT_EQ(Censored("fuckbitch"), "*********") << "one beside the other";
    EXPECT_EQ(Censored("shit, he said"), "shit, he said") << "a comma makes another word";
    EXPECT_EQ(Censored("ein\u00A0SCHEIßE\u00A0Ü"), "ein\u00A0*******\u00A0Ü");
    EXPECT_EQ(Censored("\xFF fuck \xC3"), "\xFF **** \xC3") << "what is no valid text stays as it is";
}

} // namespace
} // namespace orbrush
