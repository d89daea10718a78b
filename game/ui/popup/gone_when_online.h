#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// For a window that says there is no network: it closes by itself when there is one again.
class GoneWhenOnline final : public Component {
public:
    void OnCreated() override;

private:
    void Close();
};

} // namespace orbrush
