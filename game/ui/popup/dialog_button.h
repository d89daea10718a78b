#pragma once

#include "game/ui/input/button.h"

#include <functional>
#include <string>

namespace orbrush {

class ZibText;

/// A button of a dialog: answers with what is written on it.
class ZibDialogButton : public ZibButtonInteractable {
public:
    Ref<ZibText> myText;

    void Set(const std::string& text, std::function<void(const std::string&)> whenClicked);
    void OnClick() override;
    static void Describe(Members& members);

private:
    std::function<void(const std::string&)> onClick;
};

} // namespace orbrush
