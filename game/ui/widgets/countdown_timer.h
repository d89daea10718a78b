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
    /// It stays as it is, and nobody is called.
    void Stop() { isCountdownActive = false; }
    /// Hides, then calls.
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
