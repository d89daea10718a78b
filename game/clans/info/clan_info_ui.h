#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

namespace orbrush {

class ClanMembersUI;
class Image;
class Selectable;
class ZibText;

/// The page of one clan, whoever's it is: there one joins it, edits it and leaves it.
class ClanInfoUI final : public Component {
public:
    Ref<Image> clanIcon;
    Ref<ZibText> clanName, clanDescription, clanReqdLvl, clanActivity, clanType;
    Ref<ClanMembersUI> members;
    Ref<Selectable> joinClanBtn;
    Ref<Object> joining; // on it, until the service has answered
    Ref<Object> editClanBtn, leaveClanBtn;
    Ref<Object> RequestedBtn; // the player waits to be let in

    void Show(const ClanInfo& _clanInfo);
    void Close();
    void OnJoinClanBtnClick();
    void OnEditClanBtnClick();
    void OnLeaveClanBtnClick();

    void OnCreated() override;
    void OnEnabled() override;
    static void Describe(Members& m);

private:
    void setClanInfo(const ClanInfo& _clanInfo);
    void ShowBtns();
    Routine AwaitAnswer();
    void ShowJoining(bool isJoining);
    void OnTurnedAway(int why);
    void Hide();
    void OnLeaveClan();

    ClanInfo mClanInfo;
};

} // namespace orbrush
