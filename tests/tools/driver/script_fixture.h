#pragma once

#include "engine/base/project_folder.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/world_fixture.h"
#include "tools/driver/script.h"

namespace orbrush {

/// The real game on saves of its own, played by scripts.
class ScriptTest : public testing::Test {
protected:
    TemporaryFolder folder;
    LogCatcher log;
    GameSession game{Options()};

    void Run(const std::string& script) {
        folder.Write("script.txt", script);
        PlayScript(game, (folder / "script.txt").string());
    }

private:
    ApplicationOptions Options() const {
        ApplicationOptions options;
        options.resources = ProjectFolder() + "/resources";
        options.baked = ProjectFolder() + "/build/baked";
        options.saves = options.secrets = folder.Path();
        options.startsAt = DateTime::Of(2026, 5, 4, 10, 0, 0, DateKind::Utc);
        return options;
    }
};

} // namespace orbrush
