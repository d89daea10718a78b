#pragma once

#include "engine/object/component.h"

#include <string>
#include <vector>

namespace orbrush {

/// Another way to switch a tester's device on and off: three languages, chosen in the right order.
class TesterLanguages final : public Component {
public:
    void OnStarted() override;

private:
    void OnLanguageChanged();
    std::vector<std::string> languageOrder; // chosen since it was last English
};

} // namespace orbrush
