#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

class ButtonBgChanger;
class MedalGrid;
class ProfileTour;

/// The player's profile: a pop-up of the map with three tabs below the player's strip.
class PlayerInfoPanel final : public Component {
public:
    enum PanelTypes { Stats, Achievements, Customization };

    Ref<ButtonBgChanger> statsBtn, achievementBtn, customizationBtn;
    Ref<Object> m_statsUI, m_achievementsUI, m_customizationUI;
    Ref<MedalGrid> medals; // of the achievements
    Ref<Object> newItemNotification;
    Ref<ProfileTour> tour; // shows the player around, once
    Ref<Object> closeButton;

    /// From anywhere on the map.
    static Ref<PlayerInfoPanel> Open();

    void ShowStats() { ShowPanel(Stats); }
    void ShowAchievements();
    void ShowCustomizationPanel() { ShowPanel(Customization); }
    /// The player needs coins, and is led back from there.
    void LeaveForShop(const std::string& source);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ShowPanel(PanelTypes panel);
    void ShowMark(bool isAnythingNew);
    void BackFromShop();
};

} // namespace orbrush
