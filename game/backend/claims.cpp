#include "game/backend/claims.h"

#include "engine/motion/tween.h"
#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/core/net/reachability.h"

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

constexpr const char* PAID_UNASKED = "Claims.PaidUnasked"; // by this device, for each account

std::vector<std::string> PaidUnasked() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::vector<std::string>>(
        Zibas::KeyOfAccount(PAID_UNASKED));
}

void KeepPaidUnasked(const std::vector<std::string>& names) {
    ZibJsonConvert::SerializeObscuredPrefs(Zibas::KeyOfAccount(PAID_UNASKED), names);
}

void PayUnasked(const Claims::Names& names, const std::function<void(const Claims::Names&)>& done) {
    Claims::Names all = PaidUnasked();
    all.insert(all.end(), names.begin(), names.end());
    KeepPaidUnasked(all);
    done(names);
}

} // namespace

void Claims::Ask(const std::string& name, std::function<void(bool isOurs)> done) {
    AskAll({name}, [done = std::move(done)](const Names& ours) { done(!ours.empty()); });
}

void Claims::AskAll(const Names& names, std::function<void(const Names& ours)> done) {
    constexpr float PATIENCE = 3; // seconds
    if (!Zibas::IsAuthConnected())
        return done(names);
    if (ZibReachability::Instance()->IsOffline())
        return PayUnasked(names, done);
    const auto waiting = std::make_shared<std::function<void(const Names&)>>(std::move(done));
    const auto giveUp = [=] {
        if (const auto pay = std::exchange(*waiting, nullptr))
            PayUnasked(names, pay);
    };
    ClaimRequest request;
    request.Names = names;
    const Ref<ZibasAPI> api = ZibasAPI::Instance();
    api->StartRoutine(CallService<ClaimResponse>(ZibasAPI::CLAIM, request, [=](const auto& answer) {
        if (!answer)
            giveUp();
        else if (const auto tell = std::exchange(*waiting, nullptr))
            tell(answer->Mine);
    }));
    Tween(api).After(PATIENCE, giveUp).SetRealTime();
}

void Claims::TellLate() {
    Names names = PaidUnasked();
    if (names.empty() || !Zibas::IsConnected())
        return;
    names.resize(std::min(names.size(), MOST));
    ClaimRequest request;
    request.Names = names;
    ZibasAPI::Instance()->StartRoutine(CallService<ClaimResponse>(
        ZibasAPI::CLAIM, request, [names, player = Zibas::UserId()](const auto& answer) {
            if (!answer || player != Zibas::UserId())
                return;
            Names left = PaidUnasked();
            std::erase_if(left, [&](const std::string& each) { return std::ranges::count(names, each) > 0; });
            KeepPaidUnasked(left);
        }));
}

} // namespace orbrush
