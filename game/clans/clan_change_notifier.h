#pragma once

#include "engine/app/application.h"
#include "engine/object/notice.h"

namespace orbrush {

struct ClanInfo;
struct ClanPlayer;

/// What happens to the player's clan. Screens listen as long as they live:
///
///     ClanChangeNotifier::ClanLeft.Add(this, &ChatUI::DeletePreviousChat);
struct ClanChangeNotifier {
    /// What belongs to the new clan is here. Who has asked a closed one hears it too, and is Pending there.
    static constexpr Notice<> ClanJoined;
    /// Also when the player was removed, or the clan has ended.
    static constexpr Notice<> ClanLeft;
    static constexpr Notice<const ClanPlayer&> RoleChangeInClan;
    static constexpr Notice<const ClanPlayer&> KickPlayerInClan;
    static constexpr Notice<const ClanInfo&> ClanInfoUpdate;

private:
};

} // namespace orbrush
