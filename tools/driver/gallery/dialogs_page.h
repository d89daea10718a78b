#pragma once

#include "engine/object/component.h"
#include "game/ui/popup/dialog_panel.h"

#include <string>

namespace orbrush {

class ZibText;
enum class rowIds;

/// A button for each dialog, toast and highlight. The last answer is written below them.
class DialogsPage : public Component {
public:
    Ref<ZibText> answer;

    void ShowMessage();
    void ShowQuestion();
    void ShowChoice();
    void ShowHost();
    void ShowExit();
    void ShowBuy();
    void ShowConfirmation();
    void ShowUpdate();
    void ShowPile(); // one dialog over the other
    void ShowToasts();

    static void Describe(Members& members);

private:
    DialogAnswer Told(rowIds id);
    void Tell(const std::string& label);
};

} // namespace orbrush
