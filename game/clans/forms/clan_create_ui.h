#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ClanForm;
class Selectable;

/// The finder's third tab: a clan of one's own, for coins.
class ClanCreateUI final : public Component {
public:
    Ref<ClanForm> form;
    Ref<Object> normalTxt, redTxt; // the price, and the price of who can't pay it
    Ref<Selectable> clanCreateButton;
    Ref<Object> wait; // on the button, until the service has answered

    void CreateClanClicked();
    /// The next time it is opened, it proposes another clan.
    void DeletePreviousResult() { isFilled = false; }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ProposeClan();
    void GemsChanged();
    void ShowSending(bool isSending);
    void OnSuccess(bool success);

    bool isFilled = false;
};

} // namespace orbrush
