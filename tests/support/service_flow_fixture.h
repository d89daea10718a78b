#pragma once

#include "platform/back_end/service_line.h"
#include "tests/game/screens/flow_fixture.h"
#include "tests/support/service_fixture.h"

#include <filesystem>

namespace orbrush {

/// The whole game with the makers' service: its calls are real, and while one is under way no time passes.
class ServiceFlowTest : public FlowTest {
protected:
    TestService service;

    ServiceFlowTest() {
        std::filesystem::copy(service.Secrets() + "/service_key.json", saves / "service_key.json");
        OpenService();
    }
    void OpenService() {
        ServiceLine& line = app->Service<ServiceLine>();
        line.Open(service.Address());
        line.outbox = service.Data() + "/outbox";
    }
    void RestartGame() {
        Restart();
        OpenService();
        StartToHome(*app);
    }
};

} // namespace orbrush
