#pragma once

#include "engine/object/component.h"

#include <functional>

namespace orbrush {

class Image;
class Text;

/// Counts seconds of game time down, with a ring that empties once in each.
class CountdownTimer final : public Component {
public:
    Ref<Image> fillImage; // with a fillFrom; may be missing
    Ref<Text> timeText;

    void StartTimer(float newTotalTime, std::function<void()> newOnComplete);
    /// Stands still from now on, and calls nobody.
    void Stop() { isCountdownActive = false; }
    /// Hides its object, then calls whom StartTimer named.
    void Timeout();

    void OnStep() override;
    static void Describe(Members& members);

private:
    float totalTime = 0;
    double timeStart = 0;
    bool isCountdownActive = false;
    std::function<void()> onComplete;
};

} // namespace orbrush
