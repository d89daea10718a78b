#pragma once

#include "game/clans/info/parting_pop_ups.h"

namespace orbrush {

class ZibText;

/// Asks whether the player wants to leave one clan for another.
class SwitchClanPopUp final : public PartingPopUp {
public:
    Ref<ZibText> myClanNameTxt, newClanNameTxt;

    static void ShowSwitchClanPopUp(const ClanInfo& newClanInfo);
    void Show(const ClanInfo& _newClanInfo);
    void SwitchClan();
    static void Describe(Members& members);

private:
    ClanInfo newClan;
};

} // namespace orbrush
