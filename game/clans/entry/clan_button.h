#pragma once

#include "game/map/pages/panel_button.h"
#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class ZibText;

/// The way to the clans, on the map's event page. It wears the clan's shield and name, and a mark when mates
/// have news.
class ClanButton final : public ZibButtonInteractable {
public:
    Ref<Object> alertIcon;
    Ref<Object> waiting; // while nobody knows yet whether the player has a clan
    Ref<Image> emblem;
    Ref<Object> lock;      // while the player hasn't got far enough
    Ref<ZibText> clanName; // or from which level on there are clans
    Ref<Object> page;      // on which it stands; chat and finder lie over it

    static void JoinMap();

    void OnClick() override;
    void EnableAlertIcon(bool enable);

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void OnScreenChanged(MapScreen screen);
    void TellOfTasks();
    void ShowClan();
    Routine KeepUpToDate();
    Routine OpenWhenKnown();
    bool IsClanTabVisited = false;
};

} // namespace orbrush
