#pragma once

#include <string>

namespace orbrush {

/// To join: the levels, with a thing in their bubbles.
/// A thing that a feature puts into bubbles, and that the player wins with them. The feature gets the thing's
/// number when its manager begins, and finds it again in all that is told of a level:
///
///     shell = BubbleItem::Add("shells/shell");
///     LevelNews::Begins.Add([this](LevelPlay& play) { play.board.AddEventItemToBoard(shell); });
///
/// The numbers are shared out anew at each start: nothing that is saved may hold one. The things that level
/// files know have theirs for ever (BubbleSpecialIds).
class BubbleItem {
public:
    static int Add(const std::string& picture);
    /// Empty when nobody has such a thing.
    static std::string PictureOf(int item);
};

} // namespace orbrush
