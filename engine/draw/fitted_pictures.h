#pragma once

#include "engine/draw/picture.h"

#include <functional>
#include <future>
#include <list>
#include <map>
#include <tuple>

namespace orbrush {

/// Pictures in a size, or mirrored, as they stand on the screen for a while: made once with care, they are
/// then copied like any other. The ones that were not used for the longest time make room for new ones.
/// What is not made yet stays empty while `hasTime` denies it; in a hurry, large ones are made on another
/// thread.
class FittedPictures {
public:
    explicit FittedPictures(std::function<bool()> hasTime) : hasTime(std::move(hasTime)) {}

    /// The picture stretched to a size in pixels; its borders keep their own.
    Picture Stretched(const Picture& picture, int width, int height);
    /// Whether that one is being made on another thread.
    bool IsStretching(const Picture& picture, int width, int height);
    /// The picture's soft area in another size; negative sizes mirror it. None until the exact size has
    /// stayed the same since the last frame: what grows or shrinks must do so smoothly, not by whole pixels.
    Picture Resized(const Picture& picture, int width, int height, Vec2 exactSize);
    /// The picture's soft area in half its size, to draw something small from.
    Picture Halved(const Picture& picture);

    /// Whether it is drawn in the same size as the last time, or for the first time. What grows or shrinks
    /// must do so smoothly, not by whole pixels.
    bool KeepsSize(const Picture& picture, Vec2 exactSize);

    /// How much of each corner is empty, in pixels along both of its edges: much in a round picture.
    int EmptyCorners(const Picture& picture);

    void NextFrame(bool isInHurry);
    /// Whether one that this frame needs is still being made.
    bool IsWaiting() const { return isWaiting; }
    size_t Bytes() const { return bytes; }
    static constexpr size_t ROOM = 96u << 20;

private:
    enum Way { STRETCHED, RESIZED, HALVED, OWN };
    using Key = std::tuple<const Sprite*, int, int, Way>;
    struct Entry {
        Key key;
        Picture source; // keeps its address from being used anew
        Picture result;
        std::future<Picture> coming;
        Vec2 exactSize;
        int emptyCorners = -1;              // not known yet
        long askedSince = 0, lastAsked = 0; // in every frame between them, for that exact size
    };
    using Entries = std::list<Entry>; // the last used one first

    Entry& Find(const Picture& picture, int width, int height, Way way);
    using Making = std::function<Picture()>; // on any thread
    Picture Make(Entry& entry, bool isLarge, const std::function<Making()>& prepare);
    Picture Keep(Entry& entry, Picture result);
    Picture Remake(Entry& entry, PictureSize size, bool mirrorX, bool mirrorY);

    const std::function<bool()> hasTime;
    Entries entries;
    std::map<Key, Entries::iterator> byKey;
    size_t bytes = 0;
    long frame = 0;
    bool isInHurry = false, isWaiting = false;
};

} // namespace orbrush
