// Trees with the column thunder at their foot: whoever strikes there fells them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"
#include "tools/levels/ideas/sky.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int REACH = 8; // rows above the column thunder that it takes

/// Where a tree stands, or a part of a high one. In its highest row there is nothing but the trunk, so that
/// all hangs on it.
struct Place {
    int column, top, foot;
    bool isTip, isFoot; // of the whole tree
    bool isLush;        // much falls with it
    float U(int y) const { return Canvas::U({column, y}); }
    float Middle() const { return float(column) - 4.75f; }
};

/// Leaves have a colour on each side of the trunk; the next ones differ.
void Leaves(Drawing& d, const Place& tree, const Spots& spots, int n) {
    for (Spot s : spots)
        if (!d.Get(s))
            d.Fill({s}, d.Color(n + (s.x > tree.column)));
}

Spots Row(const Drawing& d, const Place& tree, int y, float half) {
    return d.Block(tree.U(y) - half, tree.U(y) + half, y, y);
}

/// Nobody cuts wood by hand.
void Wood(Drawing& d, const Spots& spots) {
    d.Key(spots, BubbleIds::IRON);
}

/// Broader downwards, and each tier broader than its beginning.
void Fir(Drawing& d, const Place& tree) {
    const int lowest = tree.foot - 1 - tree.isFoot, rows = lowest - tree.top, tier = rows > 6 ? 3 : 2;
    const float narrow = tree.isLush ? 2.2f : tree.isTip ? 0.6f : 1.8f;
    const float broad = tree.isLush ? 4.6f : tree.isFoot ? 4.0f : 2.4f;
    for (int y = tree.top + 1; y <= lowest; ++y) {
        const int down = y - tree.top - 1;
        const float grown = float(down / tier * tier) / float(std::max(rows - tier, 1));
        const float half = narrow + (broad - narrow) * grown + float(down % tier) * 1.1f;
        Leaves(d, tree, Row(d, tree, y, half), down / tier);
    }
}

/// Leaves that hang far into the board, on a trunk at the wall.
void Palm(Drawing& d, const Place& tree) {
    const float away = tree.Middle() < 0 ? 1.0f : -1.0f;
    auto leaf = [&](float reach, float hang, int n) {
        d.sketch.canvas.ForEach([&](Spot s) {
            const float along = (Canvas::U(s) - tree.Middle()) * away / reach;
            const float below = float(s.y - tree.top) - 1 - hang * along * along * along;
            const float thick = 1.5f + hang * along * along * 0.4f;
            if (along > 0 && along < 1.05f && below > -0.5f && below < thick && !d.Get(s))
                d.Fill({s}, d.Color(n + int(along * 3)));
        });
        d.Bird(Drawing::At(tree.Middle() + away * reach * 0.9f, tree.top + 1 + int(hang * 0.8f)));
        d.Bird(Drawing::At(tree.Middle() + away * reach * 0.5f, tree.top + 1));
    };
    const float hang = float(tree.foot - tree.top - 2);
    leaf(d.random.Range(7.5f, 8.8f), hang - 1, 0);
    leaf(d.random.Range(3.0f, 4.2f), hang, 1);
    leaf(-2, 2, 2);
}

/// A crown of any form on a long bare trunk.
void Crown(Drawing& d, const Place& tree) {
    const float high = float(tree.foot - tree.top) / (tree.isLush ? 2.6f : 4.0f) + 0.4f;
    const float half = tree.isLush ? 5.1f : d.random.Range(3.2f, 4.8f);
    for (Spot s : d.Form(d.Choose({Ball, Diamond, Heart, Cloud, Wedge}), tree.Middle(),
                         float(tree.top) + 1 + high, half, high))
        Leaves(d, tree, {s}, (s.y - tree.top - 1) / 2);
}

/// It hangs by its roots, and the thunder sits in the crown, far below.
void UpsideDown(Drawing& d, const Place& tree) {
    const int top = tree.foot - (tree.isLush ? 5 : 3);
    const float slope = tree.isLush ? 0.4f : d.random.Range(0.6f, 1.1f);
    for (int y = top; y <= std::min(tree.foot + 1, d.Rows() - 1); ++y)
        Leaves(d, tree, Row(d, tree, y, 4.8f - std::abs(float(y - tree.foot) + 1) * slope), (y - top) / 2);
    if (tree.isTip)
        for (int root = 1; root <= 2; ++root)
            Leaves(d, tree, Row(d, tree, tree.top + root, 2.6f - float(root)), root);
}

/// Bare branches, each with a fruit at its end.
void FruitTree(Drawing& d, const Place& tree) {
    float side = AnySide(d);
    int n = 0;
    auto branch = [&](int y) {
        const float u = tree.Middle() + side * d.random.Range(3.0f, 4.5f);
        const Spot fruit = Drawing::At(std::clamp(u, -4.0f, 4.0f), y + 1);
        Wood(d, d.Line({tree.column, y}, fruit));
        for (Spot s : Near(d, fruit, 1))
            d.Fill({s}, d.Color(n + (s.y > fruit.y)));
        std::erase(d.sketch.keys, fruit);
        d.Bird(fruit);
        side = -side;
        ++n;
    };
    for (int y = tree.top + 1; y <= tree.foot - 3; y += tree.isLush ? 3 : 2) {
        branch(y);
        if (tree.isLush)
            branch(y);
    }
}

/// The mound in which a tree stands has to be dug away first.
void Earth(Drawing& d, const Place& tree) {
    float half = tree.isLush ? d.random.Range(3.0f, 4.0f) : d.random.Range(1.5f, 3.0f);
    for (int y = tree.foot; y < d.Rows(); ++y, half -= 0.5f)
        Leaves(d, tree, Row(d, tree, y, half), 2 + y - tree.foot);
}

/// Up through the ceiling, so that nobody digs the tree out. A palm's trunk bends towards its wall.
void Trunk(Drawing& d, const Place& tree, bool isBent) {
    const int straight = isBent ? tree.top + 2 : tree.foot;
    for (int y = 0; y < straight; ++y)
        Wood(d, {{tree.column, y}});
    if (isBent) {
        const float wall = tree.Middle() < 0 ? -1.5f : 1.5f;
        const int bend = (tree.top + tree.foot) / 2 + 1;
        Wood(d, d.Line({tree.column, straight - 1}, Drawing::At(tree.Middle() + wall, bend)));
        Wood(d, d.Line(Drawing::At(tree.Middle() + wall, bend), {tree.column, tree.foot}));
    }
}

void BirdsInTrees(Drawing& d, const std::vector<Place>& trees) {
    for (int more = 0; more < 3; ++more)
        for (const Place& tree : trees)
            d.BirdIn(d.Block(tree.Middle() - 4, tree.Middle() + 4, tree.top + 1, tree.foot - 1));
}

/// High trees have a second thunder where the first one's strike ends.
Sketch OneTree(const Brief& brief, void (*draw)(Drawing&, const Place&)) {
    const bool isLush = IsForGreatFall(brief);
    Drawing d(brief, std::clamp(brief.rows, 11, isLush ? 17 : 21));
    const int foot = d.Rows() - (brief.stage >= Stage::TURNED && d.Rows() > 12 ? 3 : 2),
              next = foot - REACH - 1;
    const bool isHigh = next >= 7 && !isLush, isPalm = draw == Palm;
    const int ceiling = isHigh ? std::max(next - 6, 2) : std::max(foot - REACH, 2);
    const int column = isPalm ? 2 : d.Pick(4, 5);
    Sky(d, ceiling);
    std::vector<Place> parts{{column, isHigh ? next + 1 : ceiling, foot, !isHigh, true, isLush}};
    if (isHigh)
        parts.push_back({column, ceiling, next, true, false, false});
    for (const Place& part : parts)
        draw(d, part);
    for (const Place& part : parts)
        Trunk(d, part, isPalm && part.isFoot);
    for (const Place& part : parts)
        Charge(d, {column, part.foot}, BubbleIds::THUNDER_VERTICAL);
    Earth(d, parts[0]);
    if (isHigh)
        Leaves(d, parts[1], Row(d, parts[1], next, 1.1f), 1);
    BirdsInTrees(d, parts);
    return Settle(d, BubbleIds::THUNDER_VERTICAL);
}

/// Two thin trees on terraces, with a hammock between them.
Sketch TwoTrees(const Brief& brief) {
    Drawing d(brief, std::clamp(brief.rows, 11, 17));
    const int low = d.Rows() - 2, high = std::max(low - d.Pick(1, 5), REACH + 2);
    Sky(d, high - REACH);
    std::vector<Place> trees;
    for (int foot : {low, high}) {
        const int column = trees.empty() ? d.Pick(1, 2) : d.Pick(7, 8), ceiling = foot - REACH;
        if (trees.empty()) // on the lower terrace
            d.Fill(d.Block(-5, d.random.Range(-2.0f, 0.0f), high - REACH, ceiling - 1));
        trees.push_back({column, ceiling, foot, true, true, false});
    }
    for (const Place& tree : trees) {
        const float half = d.random.Range(1.6f, 2.2f);
        for (Spot s : d.Form(Diamond, tree.Middle(), float(tree.top) + 2.5f, half, 2.2f))
            Leaves(d, tree, {s}, (s.y - tree.top) / 2 + tree.column);
    }
    const Spot left{trees[0].column, trees[0].foot - 2}, right{trees[1].column, trees[1].foot - 2};
    const Spot middle = Drawing::At(0, std::min(left.y, right.y) + 1);
    for (Spot end : {left, right})
        for (Spot s : d.Line(middle, end))
            d.Fill({s, {s.x, s.y - 1}});
    for (const Place& tree : trees) {
        Trunk(d, tree, false);
        Charge(d, {tree.column, tree.foot}, BubbleIds::THUNDER_VERTICAL);
        Leaves(d, tree, Row(d, tree, tree.foot, 1.1f), 2);
        Leaves(d, tree, Row(d, tree, tree.foot + 1, 0.6f), 3);
    }
    d.Bird(middle);
    BirdsInTrees(d, trees);
    return Settle(d, BubbleIds::THUNDER_VERTICAL);
}

Sketch TreeStorey(const Brief& brief) {
    constexpr void (*TREES[])(Drawing&, const Place&) = {Fir, FruitTree, Crown, UpsideDown, Palm};
    // Great falls come every twelve levels, so they need a count of their own.
    const int layout = IsForGreatFall(brief) ? brief.level / 16 % 4 : LayoutOf(brief, 6);
    return layout == 5 ? TwoTrees(brief) : OneTree(brief, TREES[layout]);
}

} // namespace

Sketch DrawTree(const Brief& brief) {
    return IsForGreatFall(brief) ? TreeStorey(brief) : Storeys(brief, 21, TreeStorey);
}

} // namespace orbrush::levels
