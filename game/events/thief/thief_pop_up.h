#pragma once

#include "game/core/updater.h"
#include "game/map/show_ad_popup.h"

namespace orbrush {

class Image;
class MapButtonState;
class PlaneTweener;
class ZibText;

/// Where the thief waits, how long it stays, and that it got away.
class ThiefPopUp final : public ZibUpdater {
public:
    enum class View { Start, Info, Escaped };

    Ref<PlaneTweener> tweener;
    Ref<ZibText> timeLeftText, levelNumber;
    Ref<Image> thief;
    Ref<Object> playButton, closedButton;

    static ShowAdPopup::Wait Open(View view);
    void OnPlay();
    void Close();

    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Show(View newView);
    View view = View::Info;
};

/// The chase in the map's slot.
class CatchTheThiefEventOverlay final : public ZibUpdater {
public:
    Ref<MapButtonState> state;

    void OnEventInfoClick();

    void OnStarted() override { ZibUpdate(); }
    void ZibUpdate() override;
    static void Describe(Members& members);
};

} // namespace orbrush
