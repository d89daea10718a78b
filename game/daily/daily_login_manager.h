#pragma once

#include "game/core/singleton.h"

namespace orbrush {

class DailyLoginRewardsPopUp;
enum class MapScreen;

/// Opens the card of daily gifts whenever the player comes to the map's gift page, and leads there when one
/// is due.
class DailyLoginManager final : public ZibSingletonScene<DailyLoginManager> {
public:
    static constexpr int DAILY_LOGIN_UNLOCK_LEVEL = 14;

    Ref<DailyLoginRewardsPopUp> m_Popup;

    static void JoinMap();
    static bool IsRewardReady();
    void Show();
    void LeadThere(); // and back, when the gift was taken

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void OnChangingScreenToGift(MapScreen screen);
};

} // namespace orbrush
