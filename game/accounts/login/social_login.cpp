#include "game/accounts/login/social_login.h"

#include "game/core/log.h"
#include "game/services/social/game_services_ids.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "platform/accounts/service_calls.h"

namespace orbrush {
namespace {

struct LeaderboardRequest {
    std::string Token, Leaderboard;
    int64_t Score = 0;
    static void Describe(Members& m) {
        m.Add("Token", &LeaderboardRequest::Token);
        m.Add("Leaderboard", &LeaderboardRequest::Leaderboard);
        m.Add("Score", &LeaderboardRequest::Score);
    }
};

struct LeaderboardReply : ServiceAnswer {
    int64_t Score = 0;
    int Rank = 0;
    std::vector<Leaderboard::Row> Table;
    static void Describe(Members& m) {
        ServiceAnswer::Describe(m);
        m.Add("Score", &LeaderboardReply::Score);
        m.Add("Rank", &LeaderboardReply::Rank);
        m.Add("Table", &LeaderboardReply::Table);
    }
};

} // namespace

void Leaderboard::Row::Describe(Members& m) {
    m.Add("Name", &Row::Name);
    m.Add("Score", &Row::Score);
    m.Add("Face", &Row::Face);
}

void SocialLogin::Initialize() {
    isSilent = IsConnected();
    if (isSilent)
        login();
}

void SocialLogin::SignIn() {
    Desk().SignIn(provider, {}, [this](const SignInDesk::Result& result) {
        if (result.Succeeded()) {
            isSilent = false;
            return login();
        }
        ZibLog::Info(std::string(provider) +
                     " sign-in: " + (result.isCancelled ? "cancelled" : result.error));
        if (!result.isCancelled)
            ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_FB_CANT_CONNECT));
    });
}

void SocialLogin::SignOut() {
    if (!IsConnected())
        return;
    Desk().SignOut(provider);
    logout();
}

void SocialLogin::AskLeaderboard(const std::string& id, int64_t score,
                                 std::function<void(const std::optional<Leaderboard>&)> done) const {
    if (!IsConnected() && score > 0)
        return done(std::nullopt);
    AskService<LeaderboardReply>(
        "/AccountAPI/leaderboard",
        LeaderboardRequest{AuthToken(), ZibGameServicesIdWrapper::Instance().GetLeaderboardId(id), score},
        [done = std::move(done)](const LeaderboardReply& reply) {
            done(reply.Succeeded() ? std::optional(Leaderboard{reply.Score, reply.Rank, reply.Table})
                                   : std::nullopt);
        });
}

} // namespace orbrush
