#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

namespace orbrush {

class ZibText;

/// Asks whether the player is serious. It stays until the service has answered, and asks it only once.
class PartingPopUp : public Component {
public:
    Ref<Object> wait; // over the buttons

    /// The player has thought better of it.
    void Close();
    static void Describe(Members& members);

protected:
    void Show();
    void ClosePopUp();
    /// False when the service is asked already.
    bool DisableTouch();
    void EnableTouch();

private:
    bool touchDisabled = false;
};

class LeaveClanPopUp final : public PartingPopUp {
public:
    Ref<Object> clanDeleteTextObject; // the clan ends with its last member

    void Show(int totalPlayersInClan);
    void LeaveClan();
    static void Describe(Members& members);
};

/// From one clan into another.
class SwitchClanPopUp final : public PartingPopUp {
public:
    Ref<ZibText> myClanNameTxt, newClanNameTxt;

    void Show(const ClanInfo& _newClanInfo);
    void SwitchClan();
    static void Describe(Members& members);

private:
    ClanInfo newClan;
};

} // namespace orbrush
