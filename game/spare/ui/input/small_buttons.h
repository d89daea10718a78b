#pragma once

#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

/// Leads to a page of the web.
class URL_Button : public Component {
public:
    std::string m_URL;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Open();
};

/// Marks the button that buys one more.
class PlusOneButton : public Component {};

} // namespace orbrush
