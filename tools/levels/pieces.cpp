#include "tools/levels/pieces.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int PRACTICE[] = {2, 5}; // levels after its first one at which a piece returns
constexpr int REST = 15;

struct Piece {
    int level;
    const char* idea; // that shows it
    bool (*is)(int id);
};
bool Carries(int id, int content) {
    return ContentOfId(id) == content;
}
constexpr Piece PIECES[] = {
    {FIRST_BLANK, "blank curtain", [](int id) { return id == BubbleIds::IRON; }},
    {FIRST_DOUBLE, "two for one", [](int id) { return SecondColorOf(ContentOfId(id)) > 0; }},
    {FIRST_CHAIN, "cage", [](int id) { return Carries(id, BubbleSpecialIds::ChainBubble); }},
    {FIRST_CHANGING, "the right moment", [](int id) { return Carries(id, BubbleSpecialIds::CHANGING); }},
    {FIRST_MUSHROOM, "its own colour", [](int id) { return id == BubbleIds::MUSHROOM; }},
    {FIRST_SHELL, "the nail", [](int id) { return id == BubbleIds::STONE; }},
    {FIRST_MINUS, "let it fall", [](int id) { return Carries(id, BubbleSpecialIds::MINUS_ONE_BUBBLE); }},
    {FIRST_PLUS, "pantry", [](int id) { return Carries(id, BubbleSpecialIds::PLUS_ONE_BUBBLE); }},
    {FIRST_BLACK_HOLE, "the guard", [](int id) { return id == BubbleIds::BLACKHOLE; }},
    {FIRST_THUNDER, "the shaft", [](int id) { return id == BubbleIds::THUNDER; }},
    {FIRST_FROST, "digging in the frost",
     [](int id) { return Carries(id, BubbleSpecialIds::FROSTY_BUBBLE); }},
    {FIRST_BUMPER, "bumper roof", [](int id) { return id >= BumperIds::FLAT; }},
    {FIRST_BOMB, "the fuse", [](int id) { return id == BubbleIds::BOMB; }},
    {FIRST_COLUMN_THUNDER, "fell the tree", [](int id) { return id == BubbleIds::THUNDER_VERTICAL; }},
    {FIRST_BIG_BOMB, "the hard nut", [](int id) { return id == BubbleIds::BIGBOMB; }},
};

const Piece* IntroducedAt(int level) {
    const auto piece = std::ranges::find(PIECES, level, &Piece::level);
    return piece == std::end(PIECES) ? nullptr : piece;
}

const Piece* PractisedAt(int level) {
    for (int after : PRACTICE)
        if (const Piece* piece = IntroducedAt(level - after))
            return piece;
    return nullptr;
}

} // namespace

const Idea* IdeaOfPiece(int level) {
    const Piece* piece = IntroducedAt(level);
    if (!piece)
        piece = PractisedAt(level);
    return piece ? FindIdea(piece->idea) : nullptr;
}

bool BringsNewPiece(int level) {
    return IntroducedAt(level);
}

bool PractisesNewPiece(int level) {
    return PractisedAt(level);
}

bool IsNewPiece(const Idea& idea, int level) {
    return std::ranges::any_of(
        PIECES, [&](const Piece& piece) { return idea.name == piece.idea && level <= piece.level + REST; });
}

bool IsKnown(int id, int level) {
    return std::ranges::none_of(
        PIECES, [&](const Piece& piece) { return piece.is(id) && level <= piece.level + REST; });
}

bool KnowsPieces(const Canvas& canvas, int level, const Idea& idea) {
    bool knows = true;
    canvas.ForEach([&](Spot s) {
        for (const Piece& piece : PIECES)
            if (piece.is(canvas.Get(s)) && level <= piece.level + REST &&
                (level < piece.level || idea.name != piece.idea))
                knows = false;
    });
    return knows;
}

} // namespace orbrush::levels
