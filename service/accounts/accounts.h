#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

// Operations of /AccountAPI/: an account begins anonymous, and is found again on another device by its
// logins.

Reply BeginAnonymous(const Call& call);
Reply CurrentAccount(const Call& call);
Reply LinkLogin(const Call& call);
Reply SignIn(const Call& call);
Reply SignOut(const Call& call);

} // namespace orbrush::service
