#pragma once

#include "engine/object/object.h"

namespace orbrush {

class CanvasGroup;

/// The home screen, from which the player sets out.
class HomeCanvas : public Component {
public:
    static constexpr double FRESH_SECONDS = 300; // after the first start ever

    Ref<Object> menu, bottomBar;
    Ref<CanvasGroup> loginMenu; // all that can be pressed

    /// To the map; a brand-new player goes straight into the first level.
    void Play();
    /// Its opening is over: tells of a newer version, if there is one.
    void ShowUpdateUI();
    void WatchIntro();

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
