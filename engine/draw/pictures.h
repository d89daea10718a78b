#pragma once

#include "engine/draw/picture.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// All baked pictures by name. Their pixels are unpacked when first shown, and dropped again when long
/// unused.
class Pictures {
public:
    /// `folder` holds one folder for each scale that the art is baked at; the one that fits is taken.
    Pictures(std::string folder, float wantedScale);
    /// To a window of another size, in pixels to a unit.
    void Fit(float wantedScale);

    bool Has(std::string_view name) const;
    /// One that is missing is logged once and shown as a marked placeholder.
    Picture Find(std::string_view name) const;
    /// All below a folder, such as "bubbles", by name.
    std::vector<Picture> Folder(std::string_view folder) const;
    /// Has other threads read a folder, so that its first appearance costs no time; the folders in it wait
    /// for their own.
    void Preload(std::string_view folder) const;
    const Picture& Placeholder() const { return placeholder; }

    float Scale() const { return scale; }
    size_t Count() const { return pictures.size(); }
    /// Between frames: drops the pixels that were not shown for the longest time when they take too much
    /// room.
    void Tidy(long frame);
    /// Drops all pixels that aren't shown now, for a machine that runs short of memory.
    void DropUnused();

    /// The scales that there are, the smallest first.
    static std::vector<float> BakedScales(const std::string& folder);

private:
    void Add(std::vector<Sprite> sprites);
    void Shrink(size_t room);

    const std::string folder;
    float scale = 0;
    long lastFrame = 0;
    std::map<std::string, std::shared_ptr<Sprite>, std::less<>> pictures;
    std::vector<std::shared_ptr<Page>> pages;
    Picture placeholder;
};

} // namespace orbrush
