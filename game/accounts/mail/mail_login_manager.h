#pragma once

#include "engine/motion/tween.h"
#include "engine/object/notice.h"
#include "engine/object/routine.h"
#include "game/core/singleton.h"
#include "platform/accounts/code_answer.h"

#include <functional>
#include <optional>
#include <string>

namespace orbrush {

/// A log-in by e-mail that isn't complete. It is kept between runs, and forgotten when it is.
struct MailLogin {
    int loginAttempt = 0; // starts that have gone on with it
    std::string email, otp;
    std::string authToken; // the password of the account's e-mail login
    bool isNewLogin = false;
    static void Describe(Members& members);
};

/// Signs in by an address: the service sends a code there, and who knows it gets the password of that login.
class MailLoginManager : public ZibSingleton<MailLoginManager> {
public:
    static constexpr const char* mailLoginPPKey = "MailLoginKey";
    static constexpr int MOST_ATTEMPTS = 3;
    static constexpr float PATIENCE = 8; // seconds that a player waits for the service

    static constexpr Notice<> OnLoginStarted;   // the password is there
    static constexpr Notice<> OnLoginCompleted; // the account has the login
    static constexpr Notice<> OnLogout;
    /// Of who asks for codes now.
    std::function<void(CodeAnswer answer)> OnRequestComplete;

    bool IsValidLogin() const;
    std::optional<MailLogin> Pending() const;

    void SendOtpAPI(const std::string& userName);
    void ValidateOtpUserAPI(const std::string& userName, const std::string& OtpByUser);
    /// The password of an address that the player has proved. Nobody is called when there is none to be had.
    void GetSecretKeyAPI(const std::string& emailID, std::function<void(const std::string&)> callback);
    void Logout();
    void DeleteMailLoginSaveData();

    void OnStarted() override;

private:
    void Resume();
    void Tell(CodeAnswer answer) const;
    void LetWait(Routine newCall);
    void CodeRefused(CodeAnswer why, const std::string& message);
    void SaveMailLoginData() const;
    Routine CheckMailLoginCompleted();

    MailLogin mailLogin;
    RoutineHandle completionCheck;
    RoutineHandle call; // for which the player waits
    TweenHandle patience;
};

} // namespace orbrush
