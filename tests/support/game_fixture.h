#pragma once

#include "engine/app/application.h"
#include "engine/base/project_folder.h"
#include "engine/net/http_transport.h"
#include "engine/store/obscured_store.h"
#include "game/map/show_ad_popup.h"
#include "game/progress/global_data.h"
#include "platform/network/stand_in_world.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/world_fixture.h"

#include <memory>

namespace orbrush {

/// A whole application without a window, on saves of its own, stepped by hand.
class GameTest : public testing::Test {
protected:
    TemporaryFolder saves;
    LogCatcher log;
    DateTime startsAt = DateTime::Of(2026, 5, 4, 10, 0, 0, DateKind::Utc); // on the device's clock
    MachineClock machineClock{"this time", TimeSpan::FromHours(1)};
    std::string language = "English";
    std::string resources = ProjectFolder() + "/resources";
    int width = 720, height = 1280; // of the screen
    DateTime trueTime = startsAt;   // as the outside world knows it
    std::function<std::unique_ptr<HttpTransport>()> makeTransport = [this] {
        return MakeStandInWorld(
            [start = trueTime] { return start + TimeSpan::FromSeconds(App().clock.realTime); });
    };
    std::set<MapStep> greeters; // who may greet the player on the map: nobody, unless a test is about it
    std::unique_ptr<Application> app = Start();

    std::unique_ptr<Application> Start() {
        ApplicationOptions options;
        options.resources = resources;
        options.baked = ProjectFolder() + "/build/baked";
        options.saves = options.secrets = saves.Path();
        options.startsAt = startsAt;
        options.machineClock = machineClock;
        options.language = language;
        options.width = width;
        options.height = height;
        options.makeTransport = makeTransport;
        auto started = std::make_unique<Application>(options);
        ShowAdPopup::OnlyAsk(greeters);
        return started;
    }
    void LetGreet(std::set<MapStep> steps) {
        greeters = std::move(steps);
        ShowAdPopup::OnlyAsk(greeters);
    }
    void Restart() {
        app->End();
        startsAt = app->DeviceTime();
        machineClock = app->ReadMachineClock();
        trueTime = trueTime + TimeSpan::FromSeconds(app->clock.realTime);
        app.reset();
        app = Start();
    }
    /// As if the machine had lost its power: nothing can be saved on the way out.
    void Kill() {
        app->obscuredStore->Kill();
        app->plainStore->Kill();
        startsAt = app->DeviceTime();
        app.reset();
        app = Start();
    }
    void Step(int frames = 1) {
        while (frames-- > 0)
            app->Step();
    }
    void StepSeconds(double seconds) { Step(int(seconds / Clock::STEP + 0.5)); }
    Scene& OpenScene(const std::string& name = "Test") { return app->world.AddScene(name); }
};

} // namespace orbrush
