#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// What the makers set from afar: "config.json" in the service's folder, or else the one that comes with the
/// game. It also names who tests the game, and to whom a gift goes; each player hears only of himself.
///
/// Who has the service to himself is a tester as soon as a file "tester" lies beside its folder.
class GameConfig {
public:
    explicit GameConfig(const Call& call);

    Json For(const Call& call, const Json& device) const;
    bool IsTester(const Call& call, const Json& device) const;
    /// Where the players are; null when the file doesn't say.
    Json ViewerData() const { return file.value("viewerData", Json()); }

private:
    Json file;
    bool isTestersOwn = false;
};

} // namespace orbrush::service
