#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

/// Puts the testers' windows onto their console. Each is made when it is first opened.
class WindowOpeners final : public Component {
public:
    void OnStarted() override;

private:
    void Open(const std::string& window);
};

} // namespace orbrush
