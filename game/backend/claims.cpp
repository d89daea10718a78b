#include "game/backend/claims.h"

#include "engine/motion/tween.h"
#include "game/backend/service_call.h"
#include "game/backend/zibas.h"

#include <algorithm>
#include <memory>

namespace orbrush {
namespace {

struct ClaimRequest : APIRequest {
    std::vector<std::string> Names;
    static void Describe(Members& m) {
        APIRequest::Describe(m);
        m.Add("Names", &ClaimRequest::Names);
    }
};

struct ClaimResponse : APIResponse<ClaimResponse> {
    std::vector<std::string> Mine;
    static void Describe(Members& m) {
        APIResponse::Describe(m);
        m.Add("Mine", &ClaimResponse::Mine);
    }
};

} // namespace

void Claims::Ask(const std::string& name, std::function<void(bool isOurs)> done) {
    constexpr float PATIENCE = 3; // seconds
    if (!Zibas::IsAuthConnected() || !Zibas::IsConnected())
        return done(true);
    const auto answer = std::make_shared<std::function<void(bool)>>(std::move(done));
    const auto tell = [answer](bool isOurs) { // once
        if (const auto waiting = std::exchange(*answer, nullptr))
            waiting(isOurs);
    };
    ClaimRequest request;
    request.Names = {name};
    const Ref<ZibasAPI> api = ZibasAPI::Instance();
    api->StartRoutine(CallService<ClaimResponse>(ZibasAPI::CLAIM, request, [=](const auto& answer) {
        tell(!answer || std::ranges::count(answer->Mine, name) > 0);
    }));
    Tween(api).After(PATIENCE, [tell] { tell(true); }).SetRealTime();
}

} // namespace orbrush
