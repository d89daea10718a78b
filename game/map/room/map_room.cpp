#include "game/map/room/map_room.h"

#include "engine/draw/canvas.h"
#include "engine/motion/curve.h"
#include "game/map/room/fold_card.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_calls.h"
#include "game/map/side_map.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/touch/touch_input.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {

const ComponentName<MapRoom> MAP_ROOM("MapRoom");

constexpr float SLIDE_TIME = 0.35f;
constexpr float BESIDE = 140; // from a place to one beyond the screen's edge

struct JoinedButtons {
    std::vector<MapButton> buttons;
};

/// While the clouds of loading are before the map, all can still find its place unnoticed.
bool IsMapSeen() {
    return !ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden();
}

/// The others don't call.
std::optional<MapCall> CallOf(MapGroup group) {
    switch (group) {
    case MapGroup::Own:
        return MapCall::Own;
    case MapGroup::Slot:
        return MapCall::Slot;
    case MapGroup::Portrait:
        return MapCall::Profile;
    default:
        return {};
    }
}

} // namespace

void MoveSeat(const Object& button, Object& parent, Vec2 place, Vec2 from, bool slide) {
    Object& seat = *button.GetParent();
    const bool isNew = seat.GetParent() != &parent;
    if (isNew) {
        seat.SetParent(&parent, false);
        seat.SetAnchoredPosition(from);
    }
    App().tweens.Cancel(seat);
    if (slide)
        Tween(seat)
            .MoveAnchored(place, SLIDE_TIME)
            .SetEase(Ease::OutCubic)
            .SetRealTime()
            .SetDelay(isNew ? SLIDE_TIME : 0);
    else
        seat.SetAnchoredPosition(place);
}

void MapRoom::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, MapRoom, leftRail, rightRail, slot, corner, portrait, plainPortrait, waiting,
                     card);
    members.Add("away", &MapRoom::away);
}

void MapRoom::Join(MapButton button) {
    App().Service<JoinedButtons>().buttons.push_back(std::move(button));
}

void MapRoom::OnStarted() {
    for (const MapButton& joined : App().Service<JoinedButtons>().buttons) {
        Object& seat = waiting->AddChild("Seat");
        seat.SetLayout({.sizeDelta = {}});
        if (const Ref<Object> button = App().templates.Make(joined.button, &seat))
            standings.push_back({joined, button, button->Get<MapButtonState>()});
    }
    OfferCalls();
    StartRoutine(KeepOrder());
}

/// The buttons first decide for themselves whether they are to be seen at all.
Routine MapRoom::KeepOrder() {
    co_await NextFrame();
    co_await NextFrame();
    ShowAndHide();
    GivePlaces(false);
    for (;;) {
        co_await NextFrame();
        ShowAndHide();
        // Nothing moves under a finger, or on the card while the player chooses from it.
        if (HasAnyoneComeOrGone() && !ZibTouchInput::IsTouch() && !card->IsOpen())
            GivePlaces(IsMapSeen());
    }
}

void MapRoom::ShowAndHide() {
    for (const Standing& each : standings)
        if (each.joined.isLive && each.object)
            Guarded(each.joined.button, [&] { each.object->SetActive(each.joined.isLive()); });
}

bool MapRoom::HasAnyoneComeOrGone() const {
    return std::any_of(standings.begin(), standings.end(),
                       [](const Standing& each) { return each.IsActive() != each.isThere; });
}

bool MapRoom::Standing::HasSomethingToTake() const {
    return IsActive() && state && state->HasSomethingToTake();
}

MapCandidate MapRoom::CandidateFor(const Standing& standing) const {
    const MapButton& joined = standing.joined;
    DateTime end{DateTime::MAX_TICKS};
    if (joined.end)
        Guarded("the end of " + joined.button, [&] { end = joined.end(); });
    // What has only just loaded doesn't push aside what the player may be about to press.
    constexpr int BEHIND_ALL = 1000;
    const int order =
        standing.isLate && joined.group == MapGroup::Last ? joined.order + BEHIND_ALL : joined.order;
    return {joined.group, order, joined.givesWay, end, standing.HasSomethingToTake()};
}

void MapRoom::GivePlaces(bool slide) {
    std::vector<Standing*> present;
    std::vector<MapCandidate> candidates;
    for (Standing& each : standings) {
        const bool wasThere = std::exchange(each.isThere, each.IsActive());
        each.isLate = each.isThere && (wasThere ? each.isLate : slide);
        if (each.isThere) {
            present.push_back(&each);
            candidates.push_back(CandidateFor(each));
        }
    }
    const MapSeats seats = MapSeats::Of(candidates);

    std::vector<bool> isSeated(present.size());
    const auto stand = [&](size_t number, Object& parent, Vec2 place, Vec2 from) {
        isSeated[number] = true;
        MoveSeat(*present[number]->object, parent, place, place + from, slide);
    };
    const auto fill = [&](const std::vector<size_t>& numbers, Object& rail, float beside) {
        for (size_t i = 0; i < numbers.size(); ++i)
            stand(numbers[i], rail, {0, -STEP * float(i)}, {beside, 0});
    };
    fill(seats.left, *leftRail, -BESIDE);
    fill(seats.right, *rightRail, BESIDE);
    if (seats.slot)
        stand(*seats.slot, *slot, {}, {0, BESIDE});
    if (seats.corner)
        stand(*seats.corner, *corner, {}, {BESIDE, 0});
    if (seats.portrait)
        stand(*seats.portrait, *portrait, {}, {});
    plainPortrait->SetActive(!seats.portrait);

    std::vector<Ref<Object>> folded;
    for (size_t number : seats.folded) {
        folded.push_back(present[number]->object);
        isSeated[number] = true;
    }
    card->Hold(folded, {0, -STEP * float(seats.right.size())}, slide);

    for (size_t i = 0; i < present.size(); ++i)
        if (!isSeated[i])
            MoveSeat(*present[i]->object, *waiting, {}, {}, false);
    for (const Standing& each : standings)
        if (!each.isThere && each.object) // so that it comes in anew
            MoveSeat(*each.object, *waiting, {}, {}, false);
}

Ref<Object> MapRoom::SeenFor(Ref<Object> button) const {
    const std::vector<Ref<Object>>& folded = card->Buttons();
    const bool isFolded = !card->IsOpen() && std::find(folded.begin(), folded.end(), button) != folded.end();
    return isFolded ? card->foldButton : button;
}

bool MapRoom::HasEvent() const {
    return std::ranges::any_of(standings, [](const Standing& each) {
        const MapGroup group = each.joined.group;
        return each.IsActive() &&
               (group == MapGroup::Timed || group == MapGroup::Lasting || group == MapGroup::Slot);
    });
}

/// What is folded away calls through "+n".
void MapRoom::OfferCalls() {
    const Ref<MapCalls> calls = MapCalls::Instance();
    std::vector<Standing> inOrder = standings;
    std::stable_sort(inOrder.begin(), inOrder.end(),
                     [](const Standing& a, const Standing& b) { return a.joined.order < b.joined.order; });
    for (const Standing& each : inOrder) {
        const std::optional<MapCall> call = CallOf(each.joined.group);
        if (!each.state || !call)
            continue;
        calls->Offer(MapCall::LastHour, each.object,
                     [each] { return each.IsActive() && each.state->IsUrgent(); });
        calls->Offer(*call, each.object, [each] { return each.HasSomethingToTake(); });
    }
    calls->Offer(MapCall::Folded, card->foldButton, [fold = card] { return fold->HasSomethingToTake(); });
}

void MapRoom::OnStep() {
    const bool isAway = SideMap::IsShown();
    for (const Ref<CanvasGroup>& group : away) {
        group->alpha = isAway ? 0 : 1;
        group->interactable = group->blocksTouches = !isAway;
    }
}

} // namespace orbrush
