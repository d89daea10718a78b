#pragma once

#include "game/text/localization.h"
#include "game/ui/text/zib_text.h"

#include <string>

/// Texts that stand in a template by the names of their rows: <RowText rowId="ID_PLAY"/>.
namespace orbrush {

class RowText : public ZibText {
public:
    bool autoSetText = true; // off: code fills it
    rowIds rowId{};          // none yet
    std::string prepend, append;

    void Refresh() override;
    static void Describe(Members& members);
};

/// Shows a row with a value in place of its {0}.
class FmtRowText : public RowText {
public:
    std::string param;
    void Refresh() override;
    static void Describe(Members& members);
};

} // namespace orbrush
