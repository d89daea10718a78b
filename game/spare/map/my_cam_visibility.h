#pragma once

#include "engine/object/object.h"
#include "engine/object/signal.h"

namespace orbrush {

/// Tells when its object comes near the camera's view, and when it leaves.
class MyCamVisibility : public Component {
public:
    Signal<> VisibilityChanged;
    bool isVisbile = false;

    void Check();
    void ShowMe(bool show);
    void OnStarted() override;

private:
    bool first = true;
};

} // namespace orbrush
