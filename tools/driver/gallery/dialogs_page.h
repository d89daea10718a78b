#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

class ZibText;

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
    void Tell(const std::string& label);
};

} // namespace orbrush
