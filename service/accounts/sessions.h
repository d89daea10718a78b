#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// A session is a secret that a game has drawn. It proves whose calls these are.
class Sessions {
public:
    /// What is kept of one. Refuses what nobody could have drawn by chance.
    static std::string HashOf(const std::string& session);

    /// Whose it is; empty when nobody's. Its first use ends the one that it has replaced.
    static std::string Use(const Call& call, const std::string& hash);
    /// When an account has too many, its oldest one ends.
    static void Begin(const Call& call, const std::string& hash, const std::string& account,
                      const std::string& replaces = {});
    /// An account that nobody can reach any more goes with it, and leaves its clan.
    static void End(const Call& call, const std::string& hash);
};

} // namespace orbrush::service
