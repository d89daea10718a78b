#pragma once

#include "engine/object/notice.h"
#include "game/map/room/cancel_auto_play_button.h"

namespace orbrush {

class MapButtonState;

/// The gold piggy bank on the map: how full it is, and in its last hour the time that is left.
class GoldPiggyBankButton final : public CancelAutoPlayButton {
public:
    static constexpr Notice<> onTimerEnd;
    static void JoinMap();
    static bool IsUnlocked();
    static void OpenPopUp(); // from elsewhere on the map

    Ref<MapButtonState> state;
    Ref<Object> tutorialObj;               // points at the full free bank
    Picture emptyPiggyBank, fullPiggyBank; // not for sale yet, and for sale

    /// False when there is nothing to point at.
    bool ShowTutorial();
    Ref<Object> ShowPiggyBankUI();
    void OnClick() override;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void CheckVisibility();
    void UpdateIcon();
    void TurnHand();

    bool isCounting = false; // the last hour
};

} // namespace orbrush
