#include "game/ui/text/row_text.h"

#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

const ComponentName<RowText> ROW_TEXT("RowText");
const ComponentName<FmtRowText> FMT_ROW_TEXT("FmtRowText");

} // namespace

void RowText::Describe(Members& m) {
    ZibText::Describe(m);
    ORBRUSH_MEMBERS(m, RowText, autoSetText, rowId, prepend, append);
}

void RowText::Refresh() {
    ZibText::Refresh();
    if (autoSetText && rowId != rowIds::HEADER_CODE)
        Set(prepend + TextStrings::Get(rowId) + append);
}

void FmtRowText::Describe(Members& m) {
    RowText::Describe(m);
    m.Add("param", &FmtRowText::param);
}

void FmtRowText::Refresh() {
    ZibText::Refresh();
    if (autoSetText && rowId != rowIds::HEADER_CODE)
        Set(prepend + TextStrings::GetFmt(rowId, param) + append);
}

} // namespace orbrush
