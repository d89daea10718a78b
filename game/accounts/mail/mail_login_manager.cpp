/*
 * Logs in by e-mail in two steps: SendOtpAPI has a code sent, and ValidateOtpUserAPI trades the
 * code for a secret, after which a routine waits until the account has the e-mail login. The
 * mailLogin record carries address, code and secret from step to step. It is saved before the code
 * is checked and again once the secret is there, so that OnStarted can resume where an earlier run
 * stopped. Calls that a player waits for go through LetWait, which lets one run at a time and
 * limits the wait.
 */
#include "game/accounts/mail/mail_login_manager.h"

#include "engine/store/obscured_store.h"
#include "game/accounts/login/fire_auth_manager.h"
#include "game/backend/service_call.h"
#include "game/ui/popup/zib_loading.h"

namespace orbrush {
namespace {

constexpr const char* OTPErrorMessage = "validateOtp: Otp is invalid"; // the service's words for a wrong code
constexpr float LOGOUT_TIME = 0.5f;                                    // seconds

struct SendOtpRequest : APIRequest {
    std::string Username;
    static void Describe(Members& m) {
        APIRequest::Describe(m);
        m.Add("Username", &SendOtpRequest::Username);
    }
};

struct SendOtpResponse : APIResponse<SendOtpResponse> {
    bool IsNewLogin = false;
    static void Describe(Members& m) {
        APIResponse::Describe(m);
        m.Add("IsNewLogin", &SendOtpResponse::IsNewLogin);
    }
};

struct ValidateOtpRequest : APIRequest {
    std::string Username, Otp;
    static void Describe(Members& m) {
        APIRequest::Describe(m);
        m.Add("Username", &ValidateOtpRequest::Username);
        m.Add("Otp", &ValidateOtpRequest::Otp);
    }
};

struct SecretResponse : APIResponse<SecretResponse> {
    std::string Secret;
    static void Describe(Members& m) {
        APIResponse::Describe(m);
        m.Add("Secret", &SecretResponse::Secret);
    }
};

// Serves any request that has a Username; other fields are left for the caller to fill in.
template <class Request> Request For(const std::string& address) {
    Request request;
    request.Username = address;
    return request;
}

} // namespace

void MailLogin::Describe(Members& m) {
    m.Add("loginAttempt", &MailLogin::loginAttempt);
    m.Add("email", &MailLogin::email);
    m.Add("otp", &MailLogin::otp);
    m.Add("authToken", &MailLogin::authToken);
    m.Add("isNewLogin", &MailLogin::isNewLogin);
}

bool MailLoginManager::IsValidLogin() const {
    // Also false while there is no auth manager yet.
    return ZibFireAuthManager::HasInstance() && ZibFireAuthManager::Instance()->IsEmailLoggedIn();
}

// --- What is kept between runs

std::optional<MailLogin> MailLoginManager::Pending() const {
    if (!App().obscuredStore->HasKey(mailLoginPPKey))
        return std::nullopt;
    return ZibJsonConvert::DeserializeObscuredPrefs<MailLogin>(mailLoginPPKey);
}

void MailLoginManager::SaveMailLoginData() const {
    ZibJsonConvert::SerializeObscuredPrefs(mailLoginPPKey, mailLogin);
}

void MailLoginManager::DeleteMailLoginSaveData() {
    App().obscuredStore->DeleteKey(mailLoginPPKey);
}

void MailLoginManager::OnStarted() {
    // With the account already signed in, a saved record is a leftover. It is deleted first so
    // that Pending finds nothing to resume.
    if (IsValidLogin())
        DeleteMailLoginSaveData();
    if (const auto pending = Pending()) {
        mailLogin = *pending;
        Resume();
    }
}

/// The game was left, or the network was gone, before the log-in was complete.
void MailLoginManager::Resume() {
    if (mailLogin.loginAttempt > MOST_ATTEMPTS)
        return DeleteMailLoginSaveData();
    // Counted and saved before anything is tried, so a start that breaks off midway counts too.
    // ValidateOtpUserAPI leaves the count alone, while SendOtpAPI begins a new record at 0.
    ++mailLogin.loginAttempt;
    SaveMailLoginData();
    // The secret is looked at first: once it is there the code has done its work, and only the
    // account's part remains.
    if (!mailLogin.authToken.empty()) {
        completionCheck = StartRoutine(CheckMailLoginCompleted());
        OnLoginStarted();
    } else if (!mailLogin.otp.empty()) {
        ValidateOtpUserAPI(mailLogin.email, mailLogin.otp);
        // After the call, not before, because LetWait sets the limit anew. Without it the request
        // would be stopped after 8 seconds even though no player is waiting.
        patience.Cancel(); // nobody waits
    }
}

// --- The two steps

void MailLoginManager::Tell(CodeAnswer answer) const {
    // Nobody may be listening, for instance when a log-in is resumed at the start.
    if (OnRequestComplete)
        OnRequestComplete(answer);
}

void MailLoginManager::SendOtpAPI(const std::string& userName) {
    mailLogin = {};
    const auto tell = [this](const auto& answer) {
        // The reply is checked before it is read, as an unreachable service leaves none.
        mailLogin.isNewLogin = answer.reply && answer->IsNewLogin;
        Tell(answer.reply ? ToCodeAnswer(answer->Status) : CodeAnswer::Unreachable);
    };
    LetWait(CallService<SendOtpResponse>(ZibasAPI::SEND_OTP, For<SendOtpRequest>(userName), tell));
}

/// A service may take a minute to fail, and calls wait until there is an account.
void MailLoginManager::LetWait(Routine newCall) {
    // The earlier call is stopped first, so its late answer can't be taken for the new one's.
    call.Stop();
    call = StartRoutine(std::move(newCall));
    patience.Cancel();
    patience = Tween(this)
                   .After(PATIENCE,
                          [this] {
                              if (!call.IsRunning())
                                  return;
                              // Stopped before telling, so that an answer in the ninth second
                              // can't tell a second time. A code that was being checked stays
                              // saved, and the next start can go on with it.
                              call.Stop();
                              Tell(CodeAnswer::Unreachable);
                          })
                   .SetRealTime();
}

void MailLoginManager::ValidateOtpUserAPI(const std::string& userName, const std::string& OtpByUser) {
    mailLogin.email = userName;
    mailLogin.otp = OtpByUser;
    // Saved before asking, so the code isn't lost if the game is left during the call.
    SaveMailLoginData();
    ValidateOtpRequest request = For<ValidateOtpRequest>(userName);
    request.Otp = OtpByUser;
    LetWait(CallService<SecretResponse>(ZibasAPI::VALIDATE_OTP, request, [this](const auto& answer) {
        if (!answer.reply)
            return Tell(CodeAnswer::Unreachable);
        // A reply can still be a refusal, and one without a secret counts as such.
        if (!answer || answer->Secret.empty())
            return CodeRefused(ToCodeAnswer(answer->Status), answer->ErrorMessage);
        mailLogin.authToken = answer->Secret;
        SaveMailLoginData();
        Tell(CodeAnswer::Done);
        // An older wait would end at the same moment and raise OnLoginCompleted twice.
        completionCheck.Stop();
        completionCheck = StartRoutine(CheckMailLoginCompleted());
        OnLoginStarted();
    }));
}

void MailLoginManager::CodeRefused(CodeAnswer why, const std::string& message) {
    // Only a wrong code or too many tries discard the record. After other refusals the code may
    // still be good, so it is kept for the next start.
    if (message == OTPErrorMessage || why == CodeAnswer::Enough)
        DeleteMailLoginSaveData(); // it won't be right at the next start either
    // A status of Done without a secret is told as Wrong, since Done would read as success.
    Tell(why == CodeAnswer::Done ? CodeAnswer::Wrong : why);
}

Routine MailLoginManager::CheckMailLoginCompleted() {
    co_await Until([this] { return IsValidLogin(); });
    // Listeners are told before the record is deleted, so they can still read it through Pending.
    OnLoginCompleted();
    DeleteMailLoginSaveData();
}

void MailLoginManager::GetSecretKeyAPI(const std::string& emailID,
                                       std::function<void(const std::string&)> callback) {
    const auto hand = [callback = std::move(callback)](const auto& answer) {
        if (answer && !answer->Secret.empty())
            callback(answer->Secret);
    };
    // Started on its own and not through LetWait, so it neither stops the call that the player
    // waits for nor has a time limit here.
    StartRoutine(CallService<SecretResponse>(ZibasAPI::GET_EMAIL_CRED, For<SendOtpRequest>(emailID), hand));
}

void MailLoginManager::Logout() {
    if (!IsValidLogin())
        return;
    ZibLoading::Instance()->Show();
    // The loading screen goes after a fixed half second, whether or not the listeners have
    // finished.
    Tween(this).After(LOGOUT_TIME, [] { ZibLoading::Instance()->Hide(); }).SetRealTime();
    mailLogin = {};
    DeleteMailLoginSaveData();
    // Here only the record is forgotten; signing out of the account is left to those who hear this
    // notice.
    OnLogout();
}

} // namespace orbrush
