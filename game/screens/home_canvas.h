#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// The home screen.
class HomeCanvas : public Component {
public:
    /// Its opening is over: tells of a newer version, if there is one.
    void ShowUpdateUI();
};

} // namespace orbrush
