/*
 * Reads text figures, sorts them by mood and draws them cell by cell. ReadEmblems runs first and
 * checks the file, then DrawEmblem turns each sign into a bubble through IdOf.
 */
#include "tools/levels/ideas/emblems.h"

#include "tools/levels/pieces.h"

#include <algorithm>
#include <stdexcept>

namespace orbrush::levels {
namespace {

/// What is special has the fourth colour, which figures seldom use else.
int IdOf(const Drawing& d, char sign) {
    constexpr int OWN = 3;
    switch (sign) {
    case 'a':
        return ANY_COLOR;
    case 'c':
        return ColoredId(d.Color(OWN), BubbleSpecialIds::ChainBubble);
    case 'd':
        // The second colour is an offset from DoubleBubble1: colour id 1 gives DoubleBubble1
        // itself, 2 the one after it.
        return ColoredId(d.Color(OWN), BubbleSpecialIds::DoubleBubble1 - 1 + d.Color(OWN + 1));
    case 'f':
        return ColoredId(d.Color(OWN), BubbleSpecialIds::FROSTY_BUBBLE);
    case 'g':
        return ColoredId(d.Color(OWN), BubbleSpecialIds::PLUS_ONE_BUBBLE);
    case 'i':
        return BubbleIds::IRON;
    case 'o':
        return BubbleIds::BOMB;
    case 'p':
        return BumperIds::FLAT;
    case 't':
        return BubbleIds::THUNDER;
    case 'w':
        return ColoredId(d.Color(OWN), BubbleSpecialIds::CHANGING);
    case 'x':
        return BubbleIds::BLACKHOLE;
    default:
        // Digits count from one: '1' is Color(0), '4' is Color(3), the same as OWN.
        return d.Color(sign - '1');
    }
}

} // namespace

Emblems ReadEmblems(const std::string& file) {
    Emblems emblems;
    // These extra signs must match the cases in IdOf, else a letter would be read as a digit.
    for (TextFigure& figure : ReadFigures(file, "acdfgioptwx")) {
        const auto mood =
            std::ranges::find(AllMoods(), figure.name.substr(0, figure.name.find(':')), &Mood::name);
        if (mood == AllMoods().end())
            throw std::runtime_error(file + ": \"" + figure.name + "\" doesn't begin with a mood");
        // The key is the address of the entry in AllMoods(), so a copy of a mood finds nothing.
        emblems[&*mood].push_back(std::move(figure));
    }
    for (const Mood& mood : AllMoods())
        if (!emblems.contains(&mood))
            throw std::runtime_error(file + ": there is nothing for " + mood.name);
    return emblems;
}

void DrawEmblem(Drawing& d, const TextFigure& figure, Spot moved) {
    for (int y = 0; y < int(figure.rows.size()); ++y)
        for (int x = 0; x < Canvas::Width(y); ++x)
            if (const char sign = figure.rows[size_t(y)][size_t(x)]; sign != '.') {
                const int id = IdOf(d, sign);
                // A piece that the level doesn't know yet becomes a plain bubble of the fourth
                // colour.
                d.Fill({{x + moved.x, y + moved.y}}, IsKnown(id, d.brief.level) ? id : d.Color(3));
            }
}

} // namespace orbrush::levels
