#pragma once

#include "engine/base/word_filter.h"
#include "game/core/singleton.h"

#include <string>
#include <vector>

namespace orbrush {

/// Finds bad words in what players write: those of resources/names/Profane.json where they stand alone, those
/// of StrictProfane.json also inside of others. Capitals make no difference.
class ProfanityFilter : public ZibSingleton<ProfanityFilter> {
public:
    void Init() override;

    static std::vector<std::string> SplitTextIntoWords(const std::string& text);
    bool IsProfaneText(const std::string& text) const;
    /// Also tells the word: as it was written, or the part of it that is listed.
    bool IsProfaneText(const std::string& text, std::string& profaneWord) const;
    /// True when there was something to hide; the rest of the message stays as it was.
    bool CensorProfaneWords(const std::string& message, std::string& censoredMessage) const;

private:
    WordFilter filter;
};

} // namespace orbrush
