#include "service/accounts/credentials.h"

#include "engine/base/text.h"
#include "service/accounts/codes.h"
#include "service/accounts/logins.h"
#include "service/progress/user_data.h"
#include "service/wire/public_text.h"

namespace orbrush::service {
namespace {

bool IsNewLogin(const Call& call, const std::string& email) {
    return call
        .Run("SELECT 1 FROM logins WHERE GameId = ? AND Provider = ? AND Subject = ?",
             {call.gameId, Login::PASSWORD, email})
        .empty();
}

} // namespace

Reply SendCode(const Call& call) {
    const std::string email = Codes::AddressOf(call);
    Codes::Send(call, email);
    return {{"IsNewLogin", IsNewLogin(call, email)}};
}

Reply CheckCode(const Call& call) {
    const std::string email = Codes::AddressOf(call);
    if (!Codes::Check(call, email, call.Text("Otp")))
        return Codes::WrongCode(call, email);
    return {{"Secret", Login::PasswordOf(call, email)}};
}

Reply EmailPassword(const Call& call) {
    const std::string email = Codes::AddressOf(call);
    if (!Codes::IsProved(call, email))
        throw Refusal(Why::NotAllowed, "the address is not proved");
    return {{"Secret", Login::PasswordOf(call, email)}, {"IsNewLogin", IsNewLogin(call, email)}};
}

Reply LoginMethods(const Call& call) {
    const std::string email = ToLower(call.Text("Email"));
    const bool hasCredential = call.body.contains("Credential"); // which proves the address it is for
    Reply providers = Reply::array();
    if (hasCredential ? Login::ByCredential(call).email == email : Codes::IsProved(call, email))
        for (const auto& login :
             call.Run("SELECT Provider FROM logins WHERE GameId = ? AND Email = ? ORDER BY rowid",
                      {call.gameId, email}))
            providers.push_back(login.Text(0));
    return {{"Providers", providers}};
}

Reply SignInAtProvider(const Call& call) {
    const std::string email = Codes::AddressOf(call);
    std::string name = PublicName(call.Text("Name"));
    if (name.empty())
        name = UserData::Name(call);
    if (name.empty())
        name = Login::NAMELESS;
    const Login login = Login::At(call, call.Text("Provider"), email, name);
    if (!Codes::Check(call, email, call.Text("Otp")))
        return Codes::WrongCode(call, email);
    return {{"Token", login.Token(call.common.secrets)},
            {"Subject", login.subject},
            {"Email", login.email},
            {"Name", login.name}};
}

} // namespace orbrush::service
