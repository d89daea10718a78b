#pragma once

#include "game/services/config/remote_value.h"

#include <string>

namespace orbrush {

// What the makers hear of the membership, and the version of its screens that they have chosen.
extern const RemoteNumber SUBSCRIPTION_VERSION;

void SendSubscriptionPopupEvent(const std::string& result, int version, const std::string& category);
void SendSubscriptionRewardEvent(const std::string& result, int version);
void SendSubscriptionEvent(const std::string& buttonAction);

} // namespace orbrush
