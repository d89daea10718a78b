#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// The digits in a letter prove that a session can read an address's mail.
class Codes {
public:
    /// "Username", in small letters. Refuses what is no address.
    static std::string AddressOf(const Call& call);

    /// Sends none while it is too soon for another and the last one can still be used.
    static void Send(const Call& call, const std::string& email);
    /// Whether the code is right. Its reply must not be undone, or wrong ones wouldn't count.
    static bool Check(const Call& call, const std::string& email, const std::string& code);
    /// What a wrong one is answered, and any after too many of them.
    static Reply WrongCode(const Call& call, const std::string& email);

    /// For an hour the session may ask about the address.
    static void Prove(const Call& call, const std::string& email);
    /// Also by a login of the account.
    static bool IsProved(const Call& call, const std::string& email);
};

} // namespace orbrush::service
