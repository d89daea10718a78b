#pragma once

#include "engine/object/object.h"
#include "game/map/pages/panel_button.h"
#include "game/text/localization.h"

#include <functional>
#include <string>

namespace orbrush {

struct MapCard {
    std::string card; // the template
    int order = 0;    // the lower one first; within one, who joined first
    // --- Until the player gets there, a lock stands in its place and tells what it will be
    int (*opensAt)() = nullptr; // a level
    rowIds name{};
    std::string picture = {};
};

/// To join: the map, with a card on one of its pages.
/// A page of the map's screen with cards below each other, which features bring. One joins with its template
/// when its manager begins, and shows and hides its card as it likes:
///
///     MapPage::Join(MapScreen::GIFT, {"ads/VideoRewardCard"});
///
/// They stand above what the page has of its own. What is live for a time joins EventsPanelManager instead,
/// which counts it.
class MapPage final : public Component {
public:
    static void Join(MapScreen page, MapCard card);
    /// A page that isn't always there. Without it its tab is missing, and the others share the bar. Asked
    /// when the map opens.
    static void OpenWhen(MapScreen page, std::function<bool()> isOpen);
    static bool IsOpen(MapScreen page);

    MapScreen page = MapScreen::GIFT;
    Ref<Object> cards; // where they stand

    void OnStarted() override;
    static void Describe(Members& members);

private:
    static void ShowLock(const Object& lock, const MapCard& card);
};

} // namespace orbrush
