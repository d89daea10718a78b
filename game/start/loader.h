#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/core/log.h"

namespace orbrush {

/// Brings the game up behind a loading bar: the managers, the scenes with what lives as long as the game, and
/// the home screen. Stands in the first scene, lives on until home is seen, and then goes.
class Loader final : public Component {
public:
    static constexpr float BAR_WIDTH = 800; // of the fill, when all is done

    ZibLog::LoggingLevel logging = ZibLog::WARNING;
    Ref<Object> progressBarFill;

    /// Moves the bar on, from wherever it is. Nobody waits for it.
    void SetProgress(float time, float progress);

    void OnCreated() override;
    void OnStarted() override;
    static void Describe(Members& members);

private:
    Routine StartGame();
    Routine LoadData();
    Routine OpenScene(int buildIndex);
    Routine UpdateProgressBar(float duration, float value, float maxValue);

    RoutineHandle barMove;
};

} // namespace orbrush
