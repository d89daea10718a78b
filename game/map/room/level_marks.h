#pragma once

#include "game/core/singleton.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

class SelectLevel;

/// Where a mark stands on a level's button.
enum class MarkPlace { Above, Right, Left, Below };

/// What a feature shows on levels of the map.
struct LevelMark {
    MarkPlace place = MarkPlace::Above;
    int order = 0;                 // of several on one place only the lowest is seen
    std::function<bool(int)> isOn; // whether it stands on that level
    std::string mark;              // its template
};

/// To join: the map, with a mark on a level.
/// The marks on the map's level buttons: at most one in each place, so that the way stays clear. A feature
/// joins once, when its manager begins:
///
///     LevelMarks::Join({.place = MarkPlace::Above,
///                       .order = 3,
///                       .isOn = [](int level) { return level == race.RivalsLevel(); },
///                       .mark = "race/Flag"});
///
/// The player's own pin, a treasure box and won stars go before all others.
class LevelMarks : public ZibSingletonScene<LevelMarks> {
public:
    static void Join(LevelMark mark);
    /// After a change, on whatever levels are loaded.
    static void Refresh();
    /// Whether a feature has something there, also on levels that aren't loaded.
    static bool IsOn(int level, MarkPlace place);

    void OnCreated() override;
    void OnLateStep() override;

private:
    void Dress(Ref<SelectLevel> button);
    std::vector<Ref<Object>> besidePin; // marks above a button, where the player's pin may come
};

} // namespace orbrush
