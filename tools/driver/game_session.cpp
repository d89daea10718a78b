#include "tools/driver/game_session.h"

#include "engine/base/crypto.h"
#include "engine/net/http_client.h"
#include "engine/store/obscured_store.h"
#include "game/map/show_ad_popup.h"
#include "game/start/start_game.h"
#include "platform/back_end/service_line.h"
#include "platform/network/stand_in_world.h"

#include <chrono>
#include <thread>

namespace orbrush {

GameSession::GameSession(ApplicationOptions wanted) : options(std::move(wanted)), firstSaves(options.saves) {
    // A script that moves the clock lets days pass, so the outside world moves with it.
    options.makeTransport = [this] {
        return MakeStandInWorld([this] { return App().DeviceTime() - deviceIsAhead; });
    };
    // Without a name the game wouldn't trust what the outside world tells. Each script has another one: who
    // goes on with older saves finds the machine started anew.
    options.machineClock.start = "script " + NewGuid();
    if (options.secrets.empty())
        options.secrets = options.saves;
    Start();
}

GameSession::~GameSession() {
    if (application)
        application->End();
}

void GameSession::Start() {
    application = std::make_unique<Application>(options);
    application->http->SetOnline(online);
    LetGreet(greeters);
    OpenService();
    StartGame(*application);
    Step();
}

void GameSession::Step() {
    watched ? watched->Step(*application) : application->Step();
    if (film)
        film->Step();
    if (texts)
        texts->Step();
    if (listener)
        listener->Step();
    if (application->IsQuitting())
        throw std::runtime_error("the game has ended itself");
}

void GameSession::FinishStart() {
    constexpr double LONGEST = 30; // seconds
    for (const double end = application->clock.realTime + LONGEST; !HasStarted(*application); Step())
        if (application->clock.realTime > end)
            throw std::runtime_error("the home screen did not open");
}

void GameSession::Run(double seconds) {
    for (double end = application->clock.realTime + seconds; application->clock.realTime < end - 1e-6;)
        Step();
}

void GameSession::Background(double seconds) {
    application->SetInBackground(true);
    Run(seconds);
    application->SetInBackground(false);
    Step();
}

void GameSession::Restart() {
    const std::string copied = application->input.Clipboard();
    application->End();
    KeepClocks();
    application.reset();
    Start();
    application->input.SetClipboard(copied); // it is the desktop's
}

void GameSession::GoToDevice(const std::string& name) {
    options.saves = name == "first" ? firstSaves : firstSaves + "/" + name;
    Restart();
}

void GameSession::Kill() {
    application->plainStore->Kill();
    application->obscuredStore->Kill();
    KeepClocks();
    application.reset();
    Start();
}

void GameSession::SetClockWrong(TimeSpan by) {
    application->ShiftDeviceTime(by - deviceIsAhead);
    deviceIsAhead = by;
}

void GameSession::KeepClocks() {
    options.startsAt = application->DeviceTime();
    options.machineClock = application->ReadMachineClock();
}

void GameSession::StartService() {
    service = std::make_unique<ServiceProgram>(
        std::vector<std::string>{"--test", "--data", firstSaves + "/service", "--secrets", options.secrets});
    for (int tries = 0; service->Address().empty(); service->Look()) {
        if (service->HasEnded() || ++tries > 10'000)
            throw std::runtime_error("the service doesn't run");
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    OpenService();
}

void GameSession::OpenService() {
    if (!service)
        return;
    ServiceLine& line = application->Service<ServiceLine>();
    line.Open(service->Address());
    line.outbox = firstSaves + "/service/outbox";
}

void GameSession::LetGreet(std::optional<std::set<MapStep>> steps) {
    greeters = std::move(steps);
    ShowAdPopup::OnlyAsk(greeters);
    ShowAdPopup::Offers().areWelcome = !greeters;
}

void GameSession::SetOnline(bool on) {
    online = on;
    application->http->SetOnline(on);
}

} // namespace orbrush
