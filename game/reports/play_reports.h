#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Joins the reports to the game: leaves word how to ask for its facts, and hears how levels go.
class PlayReports : public ZibSingleton<PlayReports> {
public:
    void Init() override;

private:
    static void TellFacts();
    void HearOfLevels();
};

} // namespace orbrush
