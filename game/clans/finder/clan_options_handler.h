#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ButtonBgChanger;
class ClanCreateUI;
class ClanFinderTour;
class ClanPickerUI;
class ClanSearchUI;

/// The page of who has no clan: three tabs, to join one, to search one and to make one. It gives way to the
/// chat as soon as the player is a member.
class ClanOptionsHandler final : public Component {
public:
    enum PanelTypes { None = -1, Join, Search, Create };

    Ref<ButtonBgChanger> joinBtn, searchBtn, createBtn;
    Ref<ClanPickerUI> m_clanPickerUI;
    Ref<ClanSearchUI> m_clanSearchUI;
    Ref<ClanCreateUI> m_clanCreateUI;
    Ref<Object> ResponseErrorInfoPopup; // the last call was lost on its way
    Ref<ClanFinderTour> tour;

    /// On the tab on which it was left; on the first one after it was closed.
    void Show();
    void Close();
    void ShowClanPickerUI() { ShowPanel(Join); }
    void ShowClanSearchUI() { ShowPanel(Search); }
    void ShowClanCreateUI() { ShowPanel(Create); }
    /// What was listed is old.
    void RenewClans();
    /// The player needs coins, and is led back from there. What was typed stays.
    void LeaveForShop();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ShowPanel(PanelTypes panel);
    void ClearAllReferences();
    void OnClanResponse(bool success);
    void OnJoinedClan();
    void BackFromShop();

    PanelTypes selectedPanel = None;
};

} // namespace orbrush
