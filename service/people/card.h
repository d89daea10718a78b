#pragma once

#include "service/people/people.h"
#include "service/wire/json.h"

namespace orbrush::service {

/// What others see of somebody: "PlayerData", as the game knows it.
Json CardOf(const Person& person);

/// The same of a real player, as far as it makes sense. What isn't sent stays as it was.
Json CleanCard(const Json& sent, Json before = Json::object());

} // namespace orbrush::service
