#include "game/events/flip_it/flip_it_question.h"

#include "engine/draw/pictures.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

void AskAtTable(const std::string& text, rowIds answer, const std::string& icon,
                std::function<void()> onAnswer) {
    ZibDialog::Instance()->Show({.text = text,
                                 .title = TextStrings::Get(rowIds::ID_FLIPIT),
                                 .buttonsText = {{TextStrings::Get(answer), std::move(onAnswer)}},
                                 .showClose = true,
                                 .icon = App().pictures->Find(icon)});
}

} // namespace orbrush
