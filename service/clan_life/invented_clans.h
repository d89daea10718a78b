#pragma once

#include "service/clans/clan.h"
#include "service/clans/member.h"

namespace orbrush::service {

// Clans in which only invented people live. Each is drawn anew whenever somebody looks, as it would be by
// then, until a real player joins: from then on what is written down counts, like for any other clan.

/// Those that aren't written down, without their helps.
std::vector<Clan> InventedClans(const Call& call);
/// None for what is no such clan, also when it is written down.
std::optional<Clan> InventedClan(const Call& call, const std::string& id);
/// The longest there first.
std::vector<Member> InventedMembers(const Call& call, const Clan& clan);
/// What they have helped this week and in all.
Helps Together(const std::vector<Member>& invented);
void WriteDown(const Call& call, Clan clan);
/// Whether he belongs to a clan that isn't written down, and so is in none that is.
bool IsInInventedClan(const Call& call, const Person& person);

/// In which the caller plays, as far as anybody here speaks it.
std::string LanguageOf(const Call& call);

} // namespace orbrush::service
