/*
 * Replaces large shapes that stay the same for some frames by plain copies painted on another
 * thread. NextFrame has to run between frames, since ages are counted by it and entries that no
 * command matched in the ending frame are dropped there.
 */
#include "engine/draw/still_pictures.h"

#include <algorithm>
#include <chrono>

namespace orbrush {
namespace {

constexpr int WORTH_KEEPING = 1 << 14; // pixels; less isn't worth the room
constexpr long UNTIL_IT_STANDS = 8;    // frames

using Command = PaintCommand;

Texels TexelsOf(const Pixels& pixels) {
    return {pixels.data.data(), pixels.width, pixels.width, pixels.height};
}

std::shared_ptr<const Pixels> PaintAlone(const Command& command) {
    const PixelArea& clip = command.clip;
    auto painted = std::make_shared<Pixels>(clip.Width(), clip.Height());
    Outline outline = command.outline;
    for (int i = 0; i < outline.count; ++i)
        outline.corners[i] -= Vec2{float(clip.left), float(clip.top)};
    // The outline moves to the clip's corner, and the matrix adds that corner back: with clip.left
    // at 300, column 0 here reads the texels of column 300.
    FillOutline(*painted, {0, 0, clip.Width(), clip.Height()}, outline, command.texels,
                command.toTexels * Matrix{1, 0, 0, 1, double(clip.left), double(clip.top)}, {});
    return painted;
}

} // namespace

void StillPictures::NextFrame() {
    std::erase_if(entries, [this](const Entry& entry) { return entry.lastSeen < frame; });
    ++frame;
}

StillPictures::Entry& StillPictures::Find(const Command& command) {
    const auto known = std::ranges::find_if(entries, [&](const Entry& entry) {
        return entry.texels == command.texels.first && entry.toTexels == command.toTexels &&
               entry.outline == command.outline && entry.clip == command.clip;
    });
    if (known != entries.end())
        return *known;
    return entries.emplace_back(
        Entry{command.texels.first, command.toTexels, command.outline, command.clip, frame, frame});
}

void StillPictures::Settle(Command& command) {
    // 128 by 128 pixels are just enough; 127 by 128 are not.
    if (command.clip.Width() * command.clip.Height() < WORTH_KEEPING)
        return;
    Entry& entry = Find(command);
    entry.lastSeen = frame;
    // Waiting for zero seconds only asks. Taking the result leaves the future invalid, so it is
    // taken once.
    if (entry.coming.valid() && entry.coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        entry.kept = entry.coming.get();
    if (entry.kept) {
        command.kind = Command::Copy;
        command.x = command.clip.left;
        command.y = command.clip.top;
        command.texels = TexelsOf(*entry.kept);
        // The command shares ownership, so its texels outlive the entry.
        command.pixels = entry.kept;
    } else if (!entry.coming.valid() && frame - entry.since >= UNTIL_IT_STANDS) {
        // The thread gets its own copy of the command. Until its picture is ready, the command
        // stays as it came and is painted in full.
        entry.coming = std::async(std::launch::async, PaintAlone, command);
    }
}

} // namespace orbrush
