#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

namespace orbrush {

class CanvasGroup;

/// Asks whether the player is serious. It stays until the service has answered, and asks it only once.
class PartingPopUp : public Component {
public:
    Ref<CanvasGroup> buttons;
    Ref<Object> wait; // over them

    /// The player has thought better of it.
    void Close();
    static void Describe(Members& members);

protected:
    void ClosePopUp();
    /// While the service is asked.
    void DisableTouch() { AllowTouch(false); }
    void EnableTouch();

private:
    void AllowTouch(bool on);
};

class LeaveClanPopUp final : public PartingPopUp {
public:
    Ref<Object> clanDeleteTextObject; // the clan ends with its last member

    void Show(int totalPlayersInClan);
    void LeaveClan();
    static void Describe(Members& members);
};

} // namespace orbrush
