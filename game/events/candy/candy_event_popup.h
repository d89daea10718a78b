#pragma once

#include "game/core/updater.h"
#include "game/map/show_ad_popup.h"

namespace orbrush {

class Image;
class MapButtonState;
class PlaneTweener;
class ZibText;

/// Offers the event, tells how it stands, and hands out the full bag.
class CandyEventPopup final : public ZibUpdater {
public:
    Ref<PlaneTweener> planeTweener;
    Ref<ZibText> timer, progressText;
    Ref<Object> running; // how far it is
    Ref<Object> startBtn, playBtn, collectButton;
    Ref<Image> bag;

    static ShowAdPopup::Wait Open(bool isEventStart);
    void OnPlay();
    void GiveReward();
    void OnClose();

    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Show(bool isEventStart);
    bool isEventStartPopup = false, isAnswered = false;
};

/// The bag on the page of the events.
class CandyEventCard final : public ZibUpdater {
public:
    Ref<ZibText> timerText, progressText;

    void Open();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

/// The bag in the map's slot.
class CandyEventOverlay final : public ZibUpdater {
public:
    Ref<MapButtonState> state;

    void OnClickPanel();

    void OnStarted() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

} // namespace orbrush
