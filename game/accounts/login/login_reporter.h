#pragma once

#include "game/core/singleton.h"
#include "game/economy/reason_label.h"

#include <string>

namespace orbrush {

/// Reports the first log-in by each network, and thanks the player once for the first of all.
class ZibLoginReporter : public ZibSingleton<ZibLoginReporter> {
public:
    static constexpr const char* PP_KEY_LOGIN_PRE = "ZibLoginReporter.Login"; // and the network's name
    static constexpr const char* REWARD_KEY = "ZibLoginReporter.REWARD_KEY";
    static constexpr int REWARD = 25; // coins

    void ReportFbLogin() { Report("Facebook", ReasonLabel::FBConnect); }
    void ReportGoogleLogin() { Report("Google", ReasonLabel::GoogleConnect); }
    void ReportPlayGamesLogin() { Report("PlayGames", ReasonLabel::PlayGamesConnect); }
    void ReportMailLogin() { Report("Mail", ReasonLabel::MailConnect); }
    /// Whether the reward is still to be had.
    static bool HasReward();

    void Init() override;

private:
    void Report(const std::string& network, ReasonLabel reason);
    void ReportLast();
    void ReportLogin(const std::string& network);
    void GiveConnectionReward(ReasonLabel login);
};

} // namespace orbrush
