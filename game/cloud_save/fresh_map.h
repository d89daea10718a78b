#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// When the map is open while levels arrive that were won on another device, it opens anew to show them.
class FreshMap : public ZibSingleton<FreshMap> {
public:
    void Init() override;

private:
    void MapOpened();
    bool IsNextLevelOffered() const;
    bool IsPlayerBusy() const;
    Routine ShowNews();
    int newestShown = 0;             // level
    bool isNextLevelOffered = false; // when the map opens anew, it offers the newest one
};

} // namespace orbrush
