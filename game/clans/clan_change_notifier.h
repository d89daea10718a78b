#pragma once

#include "engine/app/application.h"
#include "engine/object/signal.h"

namespace orbrush {

struct ClanInfo;
struct ClanPlayer;

/// What happens to the player's clan. Screens listen as long as they live:
///
///     ClanChangeNotifier::ClanLeft().Add(this, &ChatUI::DeletePreviousChat);
struct ClanChangeNotifier {
    /// What belongs to the new clan is here. Who has asked a closed one hears it too, and is Pending there.
    static Signal<>& ClanJoined() { return News().joined; }
    /// Also when the player was removed, or the clan has ended.
    static Signal<>& ClanLeft() { return News().left; }
    static Signal<const ClanPlayer&>& RoleChangeInClan() { return News().roleChanged; }
    static Signal<const ClanPlayer&>& KickPlayerInClan() { return News().kicked; }
    static Signal<const ClanInfo&>& ClanInfoUpdate() { return News().infoChanged; }

private:
    struct Notices {
        Signal<> joined, left;
        Signal<const ClanPlayer&> roleChanged, kicked;
        Signal<const ClanInfo&> infoChanged;
    };
    static Notices& News() { return App().Service<Notices>(); }
};

} // namespace orbrush
