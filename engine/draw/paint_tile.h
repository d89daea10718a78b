#pragma once

#include "engine/draw/paint_command.h"

#include <vector>

namespace orbrush {

/// A part of the picture that is painted by itself, and only when it has changed. What lies below all that
/// moves there is kept, so that a small thing in front doesn't have everything behind it painted again.
class PaintTile {
public:
    explicit PaintTile(const PixelArea& area) : area(area) {}

    /// Where it looks different from the last picture, once HasChanged() has been asked.
    const std::vector<PixelArea>& Changed() const { return changed; }
    const PixelArea& Area() const { return area; }
    /// A new picture, which is given from the back to the front.
    void Begin();
    void Add(const PaintCommand& command, uint64_t look);
    bool HasChanged();
    int64_t Work() const;
    void Paint(Pixels& target);

private:
    struct Layer {
        uint64_t look;
        const PaintCommand* command;
    };
    struct Given {
        uint64_t look;
        bool hides; // all that came before
    };
    void FindChanged();
    void AddChanged(const PaintCommand& command);
    size_t FindSteady();
    void Keep(const Pixels& target);
    void PutBack(Pixels& target, const PixelArea& part) const;

    const PixelArea area;
    std::vector<PixelArea> changed;
    std::vector<Given> given, givenBefore;
    std::vector<Layer> layers, before; // that can be seen, from the back
    Pixels backdrop;                   // what is kept, once there is something
    size_t same = 0;                   // layers are as in the last picture
    size_t kept = 0;                   // lie in the backdrop
    size_t least = 0;                  // have stayed the same since that was looked at
    int painted = 0;                   // pixels since then
};

} // namespace orbrush
