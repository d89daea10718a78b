#include "tools/driver/gallery/map_room_page.h"

#include "engine/motion/tween.h"
#include "game/core/extensions.h"
#include "game/economy/unlock_manager.h"
#include "game/map/room/level_marks.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/text/row_ids.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<MapRoomPage> MAP_ROOM_PAGE("MapRoomPage");
const ComponentName<MapStandIn> MAP_STAND_IN("MapStandIn");

constexpr float CHANGE = 4; // seconds between coming and going

struct Day {
    std::string name;
    bool hasJoined = false;
};

DateTime InHours(double hours) {
    return App().DeviceTime() + TimeSpan::FromHours(hours);
}

void JoinMap() {
    const auto join = [](const char* name, MapGroup group, int order = 0, int givesWay = 0) {
        MapRoom::Join({"gallery_room/" + std::string(name), group, order, {}, givesWay});
    };
    // The end is worked out anew at each call, so it keeps its distance: Treasure has 37 hours
    // left whenever it is asked.
    const auto joinTimed = [](const char* name, double hours) {
        MapRoom::Join({.button = "gallery_room/" + std::string(name),
                       .group = MapGroup::Timed,
                       .end = [hours] { return InHours(hours); }});
    };
    join("Wheel", MapGroup::Own, 1, 1);
    join("Gift", MapGroup::Own, 2, 4);
    join("Quest", MapGroup::Own, 3, 3);
    join("Bank", MapGroup::Own, 4, 2);
    joinTimed("Treasure", 37);
    joinTimed("Build", 5);
    joinTimed("Pairs", 25);
    joinTimed("Visitor", 1);
    joinTimed("Neighbour", 2);
    join("Sale", MapGroup::Offer);
    join("Race", MapGroup::Lasting, 1);
    join("Pass", MapGroup::Lasting, 2);
    join("Dice", MapGroup::Lasting, 3);
    join("Product", MapGroup::Last);
    join("Candy", MapGroup::Slot);
    join("Collect", MapGroup::Slot);
    join("Next", MapGroup::Corner);
    join("Profile", MapGroup::Portrait);

    // ahead counts from the highest unlocked level at the time of asking, so the marks move with
    // the player's progress. With level 20 unlocked on the busy day, Rival is on 21 and 18, Ticket
    // on 22 and Present on 19.
    const auto mark = [](const char* name, MarkPlace place, int order, int ahead) {
        LevelMarks::Join({.place = place,
                          .order = order,
                          .isOn =
                              [ahead](int level) {
                                  return App().Service<Day>().name == "busy" &&
                                         level == UnlockManager::MaxLevelUnlocked() + ahead;
                              },
                          .mark = "gallery_room/" + std::string(name)});
    };
    mark("Rival", MarkPlace::Above, 5, 1);
    mark("Ticket", MarkPlace::Above, 4, 2);
    mark("Present", MarkPlace::Left, 1, -1);
    mark("Rival", MarkPlace::Above, 5, -2);
}

} // namespace

void MapRoomPage::Describe(Members& members) {
    Component::Describe(members);
    members.Operation("OpenMap", &MapRoomPage::OpenMap);
}

void MapRoomPage::OpenMap(std::string day) {
    MapStandIn::Prepare(day);
    App().scenes.Load("Map");
}

void MapStandIn::Describe(Members& members) {
    MapEventButton::Describe(members);
    ORBRUSH_MEMBERS(members, MapStandIn, days, ready, seconds, done, of, comesAndGoes);
}

void MapStandIn::Prepare(const std::string& day) {
    Day& today = App().Service<Day>();
    today.name = day;
    // The name changes at each call, but the joining happens once; a second JoinMap would join the
    // same buttons and marks again.
    if (!std::exchange(today.hasJoined, true))
        JoinMap();
}

void MapStandIn::OnStarted() {
    MapEventButton::OnStarted();
    // A button that does not list the day turns itself off and returns before the tween, which
    // would otherwise switch it on again.
    if (std::find(days.begin(), days.end(), App().Service<Day>().name) == days.end())
        return GetObject().SetActive(false);
    ZibUpdate();
    if (comesAndGoes) // a tween goes on while its object is off
        Tween(this).After(CHANGE, [this] { GetObject().SetActive(!GetObject().IsActive()); }).SetRepeat(-1);
}

void MapStandIn::ZibUpdate() {
    if (state->bar)
        state->ShowProgress(done, of);
    // A word to take wins over the countdown, and the countdown over the count. HEADER_CODE stands
    // for having no word.
    if (ready != rowIds::HEADER_CODE)
        return state->ShowReady(ready);
    // Goes down by one with each call: from 2 it shows 2, then 1, and after that the count, such
    // as 3/5, if of is set.
    if (seconds > 0)
        state->ShowLabel(ZibExtensions::ToZibString(TimeSpan::FromSeconds(seconds--)));
    else if (of > 0)
        state->ShowLabel(std::to_string(done) + "/" + std::to_string(of));
}

} // namespace orbrush
