#pragma once

#include "service/people/people.h"
#include "service/wire/call.h"

namespace orbrush::service {

/// What others see of somebody: "PlayerData", as the game knows it.
Json CardOf(const Person& person);

/// The same of a real player, as far as it makes sense. What isn't sent stays as it was.
Json CleanCard(const Json& sent, Json before = Json::object());

/// The caller has chosen another name, which others see from now on wherever they meet him.
void Rename(const Call& call, const std::string& name);

} // namespace orbrush::service
