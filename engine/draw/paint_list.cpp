#include "engine/draw/paint_list.h"

#include <algorithm>
#include <atomic>
#include <thread>
#include <utility>

namespace orbrush {
namespace {

constexpr int TILE_WIDTH = 80, TILE_HEIGHT = 40;
constexpr int MOST_HELPERS = 3;
constexpr int64_t WORTH_HELP = 6'000'000; // a few milliseconds; less is done before others have begun

constexpr float SLOW = 3, HARDLY_SEEN = 0.5f; // units since it was painted

} // namespace

void PaintList::Begin() {
    now.commands.clear();
    now.matrices.clear();
}

void PaintList::Add(PaintCommand command) {
    if (!command.clip.IsEmpty() &&
        (command.ink.red || command.ink.green || command.ink.blue || command.ink.alpha))
        now.commands.push_back(std::move(command));
}

/// How many things lie below a pop-up's shade.
size_t PaintList::FindShade() const {
    for (size_t i = now.commands.size(); i-- > 0;) {
        const PaintCommand& command = now.commands[i];
        if (command.kind == PaintCommand::Area && command.ink.alpha > 128 &&
            command.clip.Covers({0, 0, size.width, size.height}))
            return i;
    }
    return 0;
}

/// Every second picture shows only what is fast.
bool PaintList::MayRest() {
    if (!isSlow || !isSecond)
        return false;
    isSecond = false;
    Rest();
    return true;
}

/// What is as slow moves by more pixels in a larger picture.
float PaintList::Unit() const {
    return std::max(1.0f, PixelsPerUnit(size));
}

/// What a command was in the last picture; null when it is new. They are asked for in their order, in which
/// others may have come and gone.
const PaintCommand* PaintList::FindPainted(const PaintCommand& command, Search& search) const {
    constexpr size_t LOOK_AHEAD = 8;
    const auto begin = last.commands.begin() + std::ptrdiff_t(search.next),
               end = last.commands.begin() +
                     std::ptrdiff_t(std::min(last.commands.size(), search.next + search.missed + LOOK_AHEAD));
    const float near = 2 * SLOW * Unit();
    const auto isSame = [&](const PaintCommand& other) { return command.IsSameThing(other); };
    const auto isNear = [&](const PaintCommand& other) {
        return isSame(other) && command.WayFrom(other) <= near;
    };
    auto found = std::find_if(begin, end, isNear); // of many flakes, the one that it was
    if (found != end) {
        search = {size_t(found - last.commands.begin()) + 1, 0};
        return &*found;
    }
    ++search.missed;
    if (command.WayFromNothing() > near) // else it comes into sight just now
        found = std::find_if(begin, end, isSame);
    return found == end ? nullptr : &*found;
}

/// Leaves things where they were painted last. All that can be seen to move does so in every second picture,
/// so that the ones in between have less to paint, and each in even steps. A figure does so as a whole: it
/// would come apart at its joints.
void PaintList::HoldSlowMoves() {
    isSecond = !isSecond; // what is slow had two pictures' time
    const float hardlySeen = HARDLY_SEEN * Unit(), slow = SLOW * Unit();
    isSlow = isSlow || !isSecond;
    const size_t dimmed = FindShade();
    Search search;
    std::vector<Move> moves; // of one thing, or of all parts of a figure
    for (size_t first = 0; first < now.commands.size(); first += moves.size()) {
        const void* figure = now.commands[first].figure;
        float farthest = 0;
        moves.clear();
        for (size_t i = first;
             i == first || (figure && i < now.commands.size() && now.commands[i].figure == figure); ++i) {
            const PaintCommand* painted = FindPainted(now.commands[i], search);
            const float way = painted ? now.commands[i].WayFrom(*painted) : now.commands[i].WayFromNothing();
            moves.push_back({painted, way});
            farthest = std::max(farthest, way);
        }
        const bool isDimmed = first < dimmed;
        isSlow = isSlow && (isDimmed || farthest <= (isSecond ? 2 * slow : slow));
        const bool mayRest = farthest <= hardlySeen || (!isSecond && (isDimmed || farthest <= slow));
        for (size_t i = 0; i < moves.size(); ++i)
            if (moves[i].painted && (mayRest || moves[i].way <= hardlySeen))
                HoldBack(now.commands[first + i], *moves[i].painted);
    }
}

void PaintList::HoldBack(PaintCommand& command, const PaintCommand& painted) const {
    const uint64_t look = command.Look();
    if (!command.ShowsTheSame(painted) || (isSecond && painted.heldBack == look))
        return; // it is another picture, or has come to rest and must stand where it belongs
    const ColorMatrix* matrix = command.ink.matrix;
    command = painted;
    command.ink.matrix = matrix;
    command.heldBack = look;
}

void PaintList::Paint(Pixels& target, How how) {
    painted.clear();
    const bool followsPhoto = std::exchange(mayBePhoto, how == How::Anew);
    if (std::exchange(canvas, target.data.data()) != target.data.data())
        how = How::Anew;
    if (how == How::Anew)
        MakeTiles(target);
    if (how == How::Calmly)
        HoldSlowMoves();
    else
        isSlow = false, isSecond = true;
    FillTiles();
    std::vector<PaintTile*> wanted;
    for (PaintTile& tile : tiles)
        if (tile.HasChanged()) {
            wanted.push_back(&tile);
            for (const PixelArea& area : tile.Changed())
                AddPainted(area);
        }
    PaintTiles(target, wanted);
    if (followsPhoto)
        painted = {{0, 0, target.width, target.height}};
    std::swap(now, last);
}

/// Neighbours in a row are shown together, which is quicker.
void PaintList::AddPainted(const PixelArea& area) {
    if (!painted.empty() && painted.back().right == area.left && painted.back().top == area.top &&
        painted.back().bottom == area.bottom)
        painted.back().right = area.right;
    else
        painted.push_back(area);
}

void PaintList::MakeTiles(const Pixels& target) {
    size = {target.width, target.height};
    columns = (target.width + TILE_WIDTH - 1) / TILE_WIDTH;
    rows = (target.height + TILE_HEIGHT - 1) / TILE_HEIGHT;
    tiles.clear();
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            tiles.emplace_back(
                PixelArea{x * TILE_WIDTH, y * TILE_HEIGHT, (x + 1) * TILE_WIDTH, (y + 1) * TILE_HEIGHT}
                    .Within({0, 0, target.width, target.height}));
}

void PaintList::FillTiles() {
    for (PaintTile& tile : tiles)
        tile.Begin();
    for (const PaintCommand& command : now.commands) {
        const uint64_t look = command.Look();
        const PixelArea& clip = command.clip;
        for (int y = clip.top / TILE_HEIGHT; y < rows && y * TILE_HEIGHT < clip.bottom; ++y)
            for (int x = clip.left / TILE_WIDTH; x < columns && x * TILE_WIDTH < clip.right; ++x)
                if (PaintTile& tile = tiles[size_t(y * columns + x)]; command.Meets(tile.Area()))
                    tile.Add(command, look);
    }
}

/// Whoever has done one takes the next.
void PaintList::PaintTiles(Pixels& target, const std::vector<PaintTile*>& wanted) {
    int64_t work = 0;
    for (const PaintTile* tile : wanted)
        work += tile->Work();
    std::atomic<size_t> next = 0;
    const auto paint = [&] {
        for (size_t tile; (tile = next++) < wanted.size();)
            wanted[tile]->Paint(target);
    };
    if (work < WORTH_HELP)
        return paint();
    if (!helpers)
        helpers = std::make_unique<Helpers>(
            std::clamp(int(std::thread::hardware_concurrency()) - 1, 0, MOST_HELPERS));
    helpers->Share(paint);
}

} // namespace orbrush
