#pragma once

#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

class InputField;
class Text;

/// Lets testers see what the chat's filter finds in a text. What it leaves is on the clipboard.
class ProfanityTest final : public Component {
public:
    static constexpr int discardWordsAboveLetters = 15;

    Ref<InputField> DescriptionInputField;
    Ref<Text> found;

    std::vector<std::string> foundBlockedWords, filteredWords;

    void CheckProfaneWordsFromDescription();
    void CensorProfaneWordsFromDescription();
    void filterProfaneWords(const std::string& text);
    void Close() { GetObject().SetActive(false); }
    static void Describe(Members& members);
};

} // namespace orbrush
