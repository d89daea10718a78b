#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

// Operations of /CredentialAPI/, and what else an address can tell. Nothing is told to who hasn't proved it.

Reply SendCode(const Call& call);
Reply CheckCode(const Call& call);
Reply EmailPassword(const Call& call);
Reply LoginMethods(const Call& call);
/// The sheet of a provider that isn't there: whoever can read an address's mail signs in with it.
Reply SignInAtProvider(const Call& call);

} // namespace orbrush::service
