#pragma once

#include "service/clan_life/clan_life.h"

namespace orbrush::service {

/// What somebody talks about.
struct Subject {
    std::string language, topic;
    std::string opening; // the line that is answered, if it is one of theirs
};

/// One line that nobody has said lately, or nothing when all were.
void Speak(const ClanLife& life, const Call& then, const Person& speaker, const Subject& subject, Fate fate,
           const std::string& toWhom);

} // namespace orbrush::service
