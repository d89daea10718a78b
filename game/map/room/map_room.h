#pragma once

#include "engine/motion/tween.h"
#include "game/core/singleton.h"
#include "game/map/room/map_seats.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

class CanvasGroup;
class FoldCard;
class MapButtonState;

/// What a feature has on the map. Its template is a <map-button>, in the slot a <slot-panel>.
struct MapButton {
    std::string button; // the template: "events/WagerButton"
    MapGroup group = MapGroup::Last;
    int order = 0;                   // within the group, the lower one first
    std::function<DateTime()> end{}; // of what is timed
    int givesWay = 0;                // of the player's own things: see MapCandidate
    std::function<bool()> isLive{};  // for one that doesn't show and hide itself
};

/// To join: the map, with a button over it or over the player's portrait.
/// The places for buttons over the map: a rail of three at each side, the slot below the top bar, the lower
/// right corner, the player's portrait, and "+n" for whatever has no place. A feature joins once, when its
/// manager begins:
///
///     MapRoom::Join({.button = "endless_treasure/MapButton",
///                    .group = MapGroup::Timed,
///                    .end = [this] { return EndTime(); },
///                    .isLive = [this] { return IsLive(); }});
///
/// From then on its button is made whenever the map opens, and seen as long as isLive holds. Without that the
/// feature shows and hides the button's object as it likes: while it is active it has a place. Behind "+n" it
/// stays active, only unseen and out of reach. Places change only when the map opens, or when a button comes
/// or goes.
class MapRoom : public ZibSingletonScene<MapRoom> {
public:
    static constexpr float STEP = 128; // from disc to disc

    static void Join(MapButton button);

    Ref<Object> leftRail, rightRail, slot, corner, portrait; // the first place of each
    Ref<Object> plainPortrait;                               // makes room for a feature's
    Ref<Object> waiting;                                     // holds what isn't to be seen now
    Ref<FoldCard> card;
    std::vector<Ref<CanvasGroup>> away; // all this is, on the side map of an event

    /// Where the player sees a button: for one that is folded away that's "+n".
    Ref<Object> SeenFor(Ref<Object> button) const;
    /// Whether any of the buttons leads to an event.
    bool HasEvent() const;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    struct Standing {
        MapButton joined;
        Ref<Object> object;
        Ref<MapButtonState> state; // none when the template has none
        bool isThere = false;      // when places were given last
        bool isLate = false;       // came while the player was looking
        bool IsActive() const { return object && object->IsActive(); }
        bool HasSomethingToTake() const;
    };

    Routine KeepOrder();
    void ShowAndHide();
    bool HasAnyoneComeOrGone() const;
    void GivePlaces(bool slide);
    MapCandidate CandidateFor(const Standing& standing) const;
    void OfferCalls();

    std::vector<Standing> standings;
};

/// A button's parent is its seat, which is what moves: at once, or sliding from where it is. One that was
/// elsewhere comes in from `from`, when the others have made room.
void MoveSeat(const Object& button, Object& parent, Vec2 place, Vec2 from, bool slide);

} // namespace orbrush
