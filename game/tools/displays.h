#pragma once

#include "engine/base/color.h"
#include "engine/draw/draw_part.h"

#include <chrono>

namespace orbrush {

/// How many pictures are drawn in a second: counts them as one of their parts, without a look of its own.
class FPSDisplay final : public DrawPart {
public:
    static constexpr double updateInterval = 0.5; // seconds

    /// Red below 10, yellow below 30.
    static Color ColourOf(float rate);

    void OnStep() override;
    void AddTo(DrawList&, const DrawState&) override { ++frames; }
    static void Describe(Members& members) { Component::Describe(members); }

private:
    int frames = 0;
    std::chrono::steady_clock::time_point begin = std::chrono::steady_clock::now();
};

/// The memory that is used, and that the system has given for it.
class RamDisplay final : public Component {
public:
    static constexpr int64_t BYTES_MB = 1048576;

    void OnEnabled() override { nextUpdate = 0; }
    void OnStep() override;
    static void Describe(Members& members) { Component::Describe(members); }

private:
    double nextUpdate = 0;
};

class ResolutionDisplay final : public Component {
public:
    void OnStep() override;
    static void Describe(Members& members) { Component::Describe(members); }
};

} // namespace orbrush
