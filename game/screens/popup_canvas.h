#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// The canvas of the pop-ups that every scene shares. Its child "iPhoneXContainer" keeps them away from the
/// rounded corners of tall phones.
class PopupCanvas : public ZibSingletonSafe<PopupCanvas> {
public:
    static constexpr const char* CONTAINER = "iPhoneXContainer";
};

} // namespace orbrush
