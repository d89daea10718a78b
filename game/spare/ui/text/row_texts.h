#pragma once

#include "game/text/localization.h"
#include "game/ui/text/zib_text.h"

#include <string>
#include <vector>

namespace orbrush {

/// Several rows, one after the other.
class MultiTagRowText : public ZibText {
public:
    bool autoSetText = true;
    std::vector<orbrush::rowIds> rowIds;
    bool addNewLine = false, semiColon = false; // what parts them
    std::string prepend, append;

    void Refresh() override;
    static void Describe(Members& members);
};

/// The row of the store for which the game is built.
class CrossPlatformTextUpdater : public ZibText {
public:
    rowIds rowId_Android{}, rowId_Amazon{}, rowId_iOS{};
    void Refresh() override;
    static void Describe(Members& members);
};

/// What the language calls itself.
class CurrentLanguage : public ZibText {
public:
    void Refresh() override;
};

/// Types its rows one after the other, and wipes each out again.
class AnimateRowTexts : public ZibText {
public:
    bool startRandomIndex = false;
    std::vector<orbrush::rowIds> rowIds;
    int selectedIndex = 0;

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void Type();
    void Erase();
    void ShowLetters(const std::string& whole, int from, int to, float seconds,
                     std::function<void()> onComplete);
};

} // namespace orbrush
