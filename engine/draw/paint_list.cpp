#include "engine/draw/paint_list.h"

#include <algorithm>
#include <atomic>
#include <bit>
#include <cmath>
#include <thread>
#include <utility>

namespace orbrush {
namespace {

constexpr int TILE_WIDTH = 160, TILE_HEIGHT = 80;
constexpr int MOST_HELPERS = 3;
constexpr int64_t WORTH_HELP = 6'000'000; // a few milliseconds; less is done before others have begun
constexpr int SLOW = 3;                   // pixels between two pictures

using Command = PaintList::Command;

/// A number that is another one when anything of it is different.
class Fingerprint {
public:
    template <class... T> void Add(const T&... values) { (AddOne(values), ...); }
    uint64_t Get() const { return sum; }

private:
    template <class T> void AddOne(const T& value) {
        if constexpr (std::is_same_v<T, double>)
            Mix(std::bit_cast<uint64_t>(value));
        else if constexpr (std::is_same_v<T, float>)
            Mix(std::bit_cast<uint32_t>(value));
        else if constexpr (std::is_pointer_v<T>)
            Mix(uint64_t(std::bit_cast<uintptr_t>(value)));
        else
            Mix(uint64_t(value));
    }
    void Mix(uint64_t value) {
        sum = (sum ^ value) * 0x9E3779B97F4A7C15u;
        sum ^= sum >> 32;
    }
    uint64_t sum = 0;
};

uint64_t LookOf(const Command& c) {
    Fingerprint print;
    print.Add(c.kind, c.clip.left, c.clip.top, c.clip.right, c.clip.bottom, c.ink.blue, c.ink.green,
              c.ink.red, c.ink.alpha);
    if (c.ink.matrix)
        for (const float* row : {c.ink.matrix->red, c.ink.matrix->green, c.ink.matrix->blue})
            print.Add(row[0], row[1], row[2], row[3]);
    if (c.kind == Command::Copy || c.kind == Command::Shape)
        print.Add(c.texels.first, c.texels.width, c.texels.height, c.x, c.y);
    if (c.kind == Command::Shape) {
        print.Add(c.toTexels.a, c.toTexels.b, c.toTexels.c, c.toTexels.d, c.toTexels.tx, c.toTexels.ty);
        for (int i = 0; i < c.outline.count; ++i)
            print.Add(c.outline.corners[i].x, c.outline.corners[i].y);
    }
    return print.Get();
}

/// Almost in the same place. Whether it looks otherwise doesn't matter: a sixtieth of a second later will do.
bool IsNear(const Command& a, const Command& b) {
    const PixelArea &one = a.clip, &other = b.clip;
    return std::abs(one.left - other.left) <= SLOW && std::abs(one.top - other.top) <= SLOW &&
           std::abs(one.right - other.right) <= SLOW && std::abs(one.bottom - other.bottom) <= SLOW;
}

/// How long it takes, in pixels that are merely copied.
int64_t WorkOf(const Command& command) {
    constexpr int64_t WEIGHTS[] = {1, 8, 1, 4}; // of the kinds of commands
    return WEIGHTS[command.kind] * command.clip.Width() * command.clip.Height();
}

} // namespace

void PaintList::Begin() {
    now.commands.clear();
    now.matrices.clear();
}

void PaintList::Add(Command command) {
    if (!command.clip.IsEmpty() &&
        (command.ink.red || command.ink.green || command.ink.blue || command.ink.alpha))
        now.commands.push_back(std::move(command));
}

bool PaintList::IsSlowMove() const {
    return std::ranges::equal(now.commands, last.commands,
                              [](const Command& a, const Command& b) { return IsNear(a, b); });
}

void PaintList::Paint(Pixels& target, How how) {
    painted.clear();
    if (std::exchange(canvas, target.data.data()) != target.data.data())
        how = How::Anew;
    hasRested = how == How::Calmly && !hasRested && IsSlowMove();
    if (hasRested)
        return;
    std::vector<Tile> newTiles = MakeTiles(target), wanted;
    for (size_t i = 0; i < newTiles.size(); ++i)
        if (how == How::Anew || i >= tiles.size() || tiles[i].look != newTiles[i].look ||
            tiles[i].area != newTiles[i].area)
            wanted.push_back(newTiles[i]);
    PaintTiles(target, wanted);
    for (const Tile& tile : wanted)
        painted.push_back(tile.area);
    tiles = std::move(newTiles);
    std::swap(now, last);
}

std::vector<PaintList::Tile> PaintList::MakeTiles(const Pixels& target) const {
    const int columns = (target.width + TILE_WIDTH - 1) / TILE_WIDTH;
    const int rows = (target.height + TILE_HEIGHT - 1) / TILE_HEIGHT;
    std::vector<Tile> made;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            made.push_back(
                {PixelArea{x * TILE_WIDTH, y * TILE_HEIGHT, (x + 1) * TILE_WIDTH, (y + 1) * TILE_HEIGHT}
                     .Within({0, 0, target.width, target.height})});
    std::vector<Fingerprint> looks(made.size());
    for (size_t i = 0; i < now.commands.size(); ++i) {
        const Command& command = now.commands[i];
        const uint64_t look = LookOf(command);
        for (int y = command.clip.top / TILE_HEIGHT; y < rows && y * TILE_HEIGHT < command.clip.bottom; ++y)
            for (int x = command.clip.left / TILE_WIDTH; x < columns && x * TILE_WIDTH < command.clip.right;
                 ++x) {
                const size_t at = size_t(y * columns + x);
                if (command.covers && command.clip.Covers(made[at].area)) {
                    made[at].first = i;
                    looks[at] = {};
                }
                looks[at].Add(look);
            }
    }
    for (size_t i = 0; i < made.size(); ++i)
        made[i].look = looks[i].Get();
    return made;
}

/// Whoever has done one takes the next.
void PaintList::PaintTiles(Pixels& target, const std::vector<Tile>& wanted) {
    int64_t work = 0;
    for (const Command& command : now.commands)
        work += WorkOf(command);
    work = work * int64_t(wanted.size()) / std::max<int64_t>(1, int64_t(tiles.size()));
    std::atomic<size_t> next = 0;
    const auto paint = [&] {
        for (size_t tile; (tile = next++) < wanted.size();)
            for (size_t i = wanted[tile].first; i < now.commands.size(); ++i)
                Run(now.commands[i], target, wanted[tile].area);
    };
    if (work < WORTH_HELP)
        return paint();
    if (!helpers)
        helpers = std::make_unique<Helpers>(
            std::clamp(int(std::thread::hardware_concurrency()) - 1, 0, MOST_HELPERS));
    helpers->Share(paint);
}

void PaintList::Run(const Command& command, Pixels& target, const PixelArea& within) {
    const PixelArea area = command.clip.Within(within);
    if (area.IsEmpty())
        return;
    switch (command.kind) {
    case Command::Copy:
        return CopyTexels(target, area, command.texels, command.x, command.y, command.ink);
    case Command::Shape:
        return FillOutline(target, area, command.outline, command.texels, command.toTexels, command.ink);
    case Command::Area:
        return FillArea(target, area, command.ink);
    case Command::Change:
        return ChangeColors(target, area, *command.ink.matrix);
    }
}

} // namespace orbrush
