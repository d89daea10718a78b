#include "service/accounts/logins.h"

#include "engine/base/bytes.h"
#include "engine/base/text.h"
#include "service/wire/public_text.h"

#include <algorithm>
#include <iterator>

namespace orbrush::service {
namespace {

constexpr std::string_view PROVIDERS[] = {"facebook", "google", "playgames", "apple"};

std::string Seal(const Secrets& secrets, const std::string& content) {
    return secrets.Of("login token", content);
}

} // namespace

Login Login::At(const Call& call, const std::string& provider, const std::string& email,
                const std::string& name) {
    if (std::find(std::begin(PROVIDERS), std::end(PROVIDERS), provider) == std::end(PROVIDERS))
        throw Refusal(Why::Unsound, "no such provider");
    return {provider, call.common.secrets.Of("subject of " + provider, email).substr(0, 20), email, name};
}

void Login::Name(const Call& call, const std::string& account) const {
    call.Run("UPDATE accounts SET Name = ? WHERE UserId = ? AND Name = ?", {name, account, NAMELESS});
}

std::string Login::Token(const Secrets& secrets) const {
    const std::string content = ToBase64(Write(Json{provider, email, name}));
    return content + "." + Seal(secrets, content);
}

Login Login::ByToken(const Call& call, const std::string& provider, const std::string& token) {
    const size_t dot = token.find('.');
    const std::string content = token.substr(0, dot);
    if (dot == token.npos || !Secrets::AreSame(token.substr(dot + 1), Seal(call.common.secrets, content)))
        throw Refusal(Why::NotAllowed, "Invalid login token");
    const Json parts = Json::parse(FromBase64(content));
    if (!provider.empty() && parts[0] != provider)
        throw Refusal(Why::NotAllowed, "Invalid login token");
    const std::string email = parts[1], name = parts[2];
    // Old tokens call who had told no name by what stands before the @.
    const bool isOfAddress = name == PublicName(email.substr(0, email.find('@')));
    return At(call, parts[0], email, isOfAddress ? NAMELESS : name);
}

Login Login::ByCredential(const Call& call) {
    const auto credential = call.body.find("Credential");
    if (credential == call.body.end() || !credential->is_object())
        throw Refusal(Why::Unsound, "no credential");
    const auto text = [&](const char* name) { return Call::Read(*credential, name, std::string()); };
    if (text("Provider") != PASSWORD)
        return ByToken(call, text("Provider"), text("Token"));
    const std::string email = ToLower(text("Email"));
    if (email.empty() || !Secrets::AreSame(text("Password"), PasswordOf(call, email)))
        throw Refusal(Why::WrongPassword, "wrong password");
    return {PASSWORD, email, email};
}

} // namespace orbrush::service
