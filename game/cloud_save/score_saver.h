#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Sends the makers' service what the player has reached here and it doesn't know yet: whenever a level is
/// won, and after each load. Without a connection it waits for one.
class ZibasScoreSaver : public ZibSingleton<ZibasScoreSaver> {
public:
    static constexpr size_t MAX_SCORES_TO_UPLOAD = 1000; // in one call

    void UploadNow();
    void Init() override;

private:
    static constexpr int LEVELS_IN_ONE_FRAME = 200;
    Routine UploadScore();
    Routine UploadAll();
    RoutineHandle upload;
    bool isWanted = false;
};

} // namespace orbrush
