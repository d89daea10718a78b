#pragma once

#include "game/core/updater.h"
#include "game/map/room/map_event_button.h"
#include "game/map/show_ad_popup.h"

#include <vector>

namespace orbrush {

class Image;
class PlaneTweener;
class ZibText;

/// A pair of scales: each won level is a weight against the chest.
class WagerScale final : public Component {
public:
    Ref<Object> beam, leftBowl, rightBowl;
    std::vector<Ref<Object>> weights;

    /// How much of the row is won.
    void Show(int won, int of);
    static void Describe(Members& members);

private:
    void Tilt(float degrees);
    float angle = 0;
};

/// The levels of the row, and the chest that they are about.
class WagerRow final : public Component {
public:
    std::vector<Ref<Object>> steps; // a level each
    Ref<Image> chest;

    void Show();

    void OnEnabled() override { Show(); }
    static void Describe(Members& members);
};

/// The wager: before the stake, between its levels, won, and lost.
class WagerEventPopup final : public ZibUpdater {
public:
    Ref<PlaneTweener> tweener;
    Ref<WagerScale> scale;
    Ref<WagerRow> row;
    Ref<ZibText> description, timer, attempts, rewardMultiplier, coolDownTimer;
    std::vector<Ref<ZibText>> eventCost; // on the slip, and on the button
    Ref<Object> payButton, playButton, m_ClaimButton, okButton, adButton, waitClock, infoButton;
    Ref<Object> slip;       // the stake
    Ref<Object> bonusCoins; // what the prize is, for who sees it for the first time

    static ShowAdPopup::Wait Open();
    void PayForEvent();
    void Play();
    void OnWatchAdButtonClick();
    void ShowInfo();
    /// There is always a way out.
    void Close();

    void OnStarted() override;
    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Show();
    void ShowButtons();
    std::string Description() const;
    void SendHalfStake();
    bool isClosing = false;
};

/// How it goes, in three sentences.
class WagerInfoPopup final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<ZibText> coinsNametext, prizeNametext, piggybankNametext; // each with a golden word

    static void Open();
    void OnEnabled() override;
    static void Describe(Members& members);
};

/// The way to it from the map.
class WagerEventBtn final : public MapEventButton {
public:
    void ZibUpdate() override;
    void OnClick() override;
    void OnStarted() override;
};

} // namespace orbrush
