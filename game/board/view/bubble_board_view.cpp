#include "game/board/view/bubble_board_view.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/smoothing.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/board/level_play.h"
#include "game/board/view/anim_positions.h"
#include "game/board/view/board_effects.h"
#include "game/board/view/bubble_holder.h"
#include "game/board/view/bubble_layer.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<BubbleBoardView> BUBBLE_BOARD_VIEW("BubbleBoardView");

constexpr float SWELL_TIME = 0.05f;                                            // before it bursts
const Curve BURNING({{0, 0.3f}, {0.12f, 1.25f}, {0.8f, 1.1f}, {2.2f, 0.55f}}); // the size of its flame
constexpr float IN_PLACE = 0.6f;                                               // from the cannon's mouth
constexpr float SCROLL_EARLY = 0.3f; // before the last one has burst
constexpr int GREAT_FALL = 9;        // bubbles
constexpr float HIGH_UP = 0.6f;      // seconds in which a falling one has most of its way before it
constexpr float HIGHLIGHT_TIME = 0.35f;
constexpr Color UNSELECTED_BUBBLE_COLOR{0.75f, 0.75f, 0.75f, 1};

} // namespace

void BubbleBoardView::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BubbleBoardView, falling, boarded, front);
    m.Add("animPositions", &BubbleBoardView::animPositions).Required();
    ORBRUSH_MEMBERS(m, BubbleBoardView, effects, waitingOffset, ground);
}

void BubbleBoardView::Show(LevelPlay& newPlay) {
    Leave();
    play = &newPlay;
    for (BubbleRef bubble : play->board.getBubbleList()) {
        Entry& entry = EntryOf(bubble);
        entry.place = Place::Cell;
        entry.lateness = float(bubble % 17) * 0.37f; // no two neighbours blink together
        Look(bubble);
    }
}

void BubbleBoardView::Leave() {
    play = nullptr;
    bubbles.clear();
    rockets.clear();
    cues.clear();
    end.reset();
    highlight = 0;
    times = {};
    FillLayers();
}

void BubbleBoardView::SetSpace(const BoardSpace& space) {
    if (!play)
        return;
    const Vec2 way = space.cannon - play->board.Space().cannon;
    play->SetSpace(space);
    for (Entry& entry : bubbles) {
        if (entry.place != Place::Cannon)
            continue;
        entry.position += way;
        if (Glide* glide = std::get_if<Glide>(&entry.motion)) {
            glide->from += way;
            glide->to += way;
        }
    }
}

BubbleBoardView::Entry& BubbleBoardView::EntryOf(BubbleRef bubble) {
    if (size_t(bubble) >= bubbles.size())
        bubbles.resize(size_t(bubble) + 64);
    return bubbles[size_t(bubble)];
}

void BubbleBoardView::Look(BubbleRef bubble) {
    const Bubble& b = play->board.Get(bubble);
    EntryOf(bubble).look = &BubbleHolder::Instance()->LookOf(b, highlight > 0 && b.ID == highlight);
}

Vec2 BubbleBoardView::WaitingPosition() const {
    return play->board.Space().cannon + waitingOffset;
}

Vec2 BubbleBoardView::PositionOf(BubbleRef bubble) const {
    return bubbles[size_t(bubble)].position;
}

bool BubbleBoardView::IsResting() const {
    return play && play->IsResting() && (play->Get().gameEnded || IsCannonReady()) && !end && IsQuiet();
}

bool BubbleBoardView::IsQuiet() const {
    return cues.empty() && rockets.empty() &&
           std::none_of(bubbles.begin(), bubbles.end(), [](const Entry& entry) {
               return entry.place == Place::Free || entry.place == Place::Flight;
           });
}

bool BubbleBoardView::HasMoreToGo() const {
    return std::ranges::any_of(cues, [](const Cue& cue) {
        return cue.event.kind == BoardEvent::Popped || cue.event.kind == BoardEvent::Fell;
    });
}

bool BubbleBoardView::IsGreatFall() const {
    if (!play)
        return false;
    const auto willFall = [](const BoardEvent& event) {
        return event.kind == BoardEvent::Fell && !event.isHidden;
    };
    const auto isHighUp = [](const Entry& entry) {
        const Fall* fall = std::get_if<Fall>(&entry.motion);
        return entry.place == Place::Free && fall && !fall->hasBounced && fall->time < HIGH_UP;
    };
    return std::ranges::count_if(play->board.events, willFall) +
               std::ranges::count_if(cues, willFall, &Cue::event) +
               std::ranges::count_if(bubbles, isHighUp) >=
           GREAT_FALL;
}

bool BubbleBoardView::IsCannonReady() const {
    if (!play || play->LoadedBubble() == NO_BUBBLE || size_t(play->LoadedBubble()) >= bubbles.size())
        return false;
    const Entry& loaded = bubbles[size_t(play->LoadedBubble())];
    // The rules are a step ahead: it may not have left the waiting place yet.
    return loaded.place == Place::Cannon && std::holds_alternative<std::monostate>(loaded.motion) &&
           (loaded.position - play->Get().cannon).Length() < IN_PLACE;
}

void BubbleBoardView::HurryCannon(float seconds) {
    if (play->LoadedBubble() == NO_BUBBLE)
        return;
    Entry& loaded = EntryOf(play->LoadedBubble());
    if (Glide* glide = std::get_if<Glide>(&loaded.motion)) {
        glide->Hurry(seconds);
    } else if (std::holds_alternative<Held>(loaded.motion)) {
        loaded.position = play->Get().cannon;
        loaded.scale = DEFAULT_SCALE;
        loaded.motion = {};
    }
}

void BubbleBoardView::GiveLoadedTo(const Ref<Object>& hand) {
    if (play->LoadedBubble() != NO_BUBBLE)
        EntryOf(play->LoadedBubble()).motion = Held{hand};
}

void BubbleBoardView::ThrowLoaded(float seconds) {
    if (play->LoadedBubble() != NO_BUBBLE &&
        std::holds_alternative<Held>(EntryOf(play->LoadedBubble()).motion))
        GlideTo(play->LoadedBubble(), play->Get().cannon, DEFAULT_SCALE, seconds, 0.8f);
}

// --- What the rules tell

void BubbleBoardView::TakeEvents() {
    const std::vector<BoardEvent> events = std::exchange(play->board.events, {});
    const double now = App().clock.gameTime;
    const std::vector<double> due = times.Of(events, now);
    for (size_t i = 0; i < events.size(); ++i) {
        if (events[i].kind == BoardEvent::Victory || events[i].kind == BoardEvent::Defeat) {
            end = events[i];
            continue;
        }
        Begin(events[i], due[i]);
        if (due[i] <= now) {
            See(events[i]);
            continue;
        }
        auto later = [](double time, const Cue& cue) { return time < cue.due; };
        cues.insert(std::upper_bound(cues.begin(), cues.end(), due[i], later), Cue{due[i], events[i]});
    }
}

/// What must be noted at once, though it is seen later.
void BubbleBoardView::Begin(const BoardEvent& event, double due) {
    if (event.kind != BoardEvent::Popped && event.kind != BoardEvent::Fell)
        return;
    Entry& entry = EntryOf(event.bubble);
    entry.isLeaving = event.kind == BoardEvent::Popped;
    entry.leavesAt = due;
}

void BubbleBoardView::See(const BoardEvent& event) {
    switch (event.kind) {
    case BoardEvent::CannonWaiting:
        EntryOf(event.bubble).scale = 0;
        EntryOf(event.bubble).position = event.position - Vec2{0, 0.2f};
        Look(event.bubble);
        GlideTo(event.bubble, WaitingPosition(), NEW_WAITING_SCALE, 0.3f);
        break;
    case BoardEvent::CannonLoaded:
        GlideTo(event.bubble, play->Get().cannon, DEFAULT_SCALE, 0.25f, 0.5f);
        break;
    case BoardEvent::CannonSwapped:
        GlideTo(event.bubble, play->Get().cannon, DEFAULT_SCALE, 0.35f, 1.2f);
        GlideTo(event.other, WaitingPosition(), WAITING_SCALE, 0.35f, -1.2f);
        break;
    case BoardEvent::ShotAttached:
        Attach(event);
        break;
    case BoardEvent::Touched:
        EntryOf(event.bubble).Touch();
        break;
    case BoardEvent::Recolored:
        if (play->board.Get(event.bubble).IsChanging())
            EntryOf(event.bubble).itemTurn += 360;
        Look(event.bubble);
        break;
    case BoardEvent::Burning:
        EntryOf(event.bubble).look = &BubbleHolder::Instance()->Burning();
        EntryOf(event.bubble).burnsSince = App().clock.gameTime;
        break;
    case BoardEvent::FreeBooster:
    case BoardEvent::BoosterPlaced:
    case BoardEvent::Thawed:
    case BoardEvent::ChainBroken:
        Look(event.bubble);
        break;
    case BoardEvent::Popped:
        Burst(event);
        break;
    case BoardEvent::Fell:
        Drop(event);
        break;
    case BoardEvent::BirdFreed:
    case BoardEvent::ItemCollected:
        EntryOf(event.bubble).place = Place::Gone; // it flies off: nothing is left to fall
        break;
    default:
        break;
    }
    if (effects)
        effects->Show(event, *this);
    Seen(event);
}

void BubbleBoardView::SeeEnd() {
    if (end)
        HideFlyingBubbles();
    const bool isWon = end && end->kind == BoardEvent::Victory; // the last ones fall to the cheers
    if (isWon ? cues.empty() && !IsGreatFall() : end && IsQuiet())
        See(*std::exchange(end, std::nullopt));
}

/// The level has ended while they were in the air: nothing moves them any more.
void BubbleBoardView::HideFlyingBubbles() {
    for (Entry& entry : bubbles)
        if (entry.place == Place::Flight)
            entry.place = Place::Gone;
}

void BubbleBoardView::Attach(const BoardEvent& event) {
    Entry& shot = EntryOf(event.bubble);
    const Vec2 way = play->board.Get(event.bubble).velocity;
    shot.shift = shot.position - event.position; // it slides on from where it was seen
    shot.shiftSpeed = way * 20;
    shot.position = event.position;
    shot.place = Place::Cell;
    shot.depth = BubbleDepth::Board;
    Shake(event.position - way * 0.6f, 2.6f, 1.35f);
}

void BubbleBoardView::Shake(Vec2 from, float strength, float reach) {
    for (Entry& entry : bubbles) {
        if (entry.place != Place::Cell)
            continue;
        const Vec2 way = entry.position - from;
        const float gap = way.Length();
        if (gap > 0.05f && gap < reach)
            entry.Kick(way * (strength * (1 - gap / reach) / gap));
    }
}

void BubbleBoardView::Burst(const BoardEvent& event) {
    Entry& entry = EntryOf(event.bubble);
    if (event.other != NO_BUBBLE && !event.isHidden) {
        entry.place = Place::Free;
        entry.depth = BubbleDepth::Front;
        entry.motion = Swallow{PositionOf(event.other), entry.position};
        return;
    }
    entry.place = Place::Gone;
    if (!event.isHidden)
        Shake(entry.position, 0.7f, 0.75f);
}

void BubbleBoardView::Drop(const BoardEvent& event) {
    Entry& entry = EntryOf(event.bubble);
    if (event.isHidden) {
        entry.place = Place::Gone;
        return;
    }
    const std::vector<Path>& paths = animPositions->DropPos();
    entry.place = Place::Free;
    entry.depth = BubbleDepth::Falling;
    entry.scale = DEFAULT_SCALE;
    Fall fall;
    fall.path = &paths[size_t(App().random.Range(0, int(paths.size())))];
    fall.from = entry.position;
    fall.ground = play->board.Space().cannon.y + ground + App().random.Range(-0.35f, 0.25f);
    fall.bounciness = App().random.Range(0.35f, 0.65f);
    entry.motion = fall;
}

void BubbleBoardView::GlideTo(BubbleRef bubble, Vec2 to, float scale, float seconds, float arc) {
    Entry& entry = EntryOf(bubble);
    entry.place = Place::Cannon;
    entry.depth = BubbleDepth::Front;
    entry.motion = Glide{entry.position, to, {0, arc}, entry.scale, scale, seconds};
}

void BubbleBoardView::ShootUp(int color, Vec2 from, std::function<void(Vec2)> callback) {
    Entry& entry = rockets.emplace_back();
    entry.look = &BubbleHolder::Instance()->LookOf(color);
    entry.place = Place::Free;
    entry.depth = BubbleDepth::Front;
    entry.position = from;
    const Vec2 way{App().random.Range(-1.8f, 1.8f), App().random.Range(3.2f, 6.2f)};
    entry.motion = Rocket{from, from + way, std::move(callback)};
}

void BubbleBoardView::PackCannon() {
    constexpr float SECONDS = 0.3f, BARELY_SEEN = 0.05f;
    for (const BubbleRef bubble : {play->WaitingBubble(), play->LoadedBubble()}) {
        if (bubble == NO_BUBBLE)
            continue;
        GlideTo(bubble, play->board.Space().cannon, BARELY_SEEN, SECONDS, 0.4f);
        EntryOf(bubble).place = Place::Free; // and then it is gone
    }
}

// --- Highlights

void BubbleBoardView::Set_Highlight(int id) {
    highlight = id;
    unlit = BubbleHolder::BACKLIGHT_COLOR;
    tintSpeed = 1000;
    for (BubbleRef bubble : play->board.getBubbleList())
        Look(bubble);
}

void BubbleBoardView::SetHighlightForTutorialLvls(int id) {
    highlight = id;
    unlit = UNSELECTED_BUBBLE_COLOR;
    tintSpeed = 1 / HIGHLIGHT_TIME;
    for (BubbleRef bubble : play->board.getBubbleList())
        Look(bubble);
}

void BubbleBoardView::Tint(float step) {
    if (tintSpeed == 0)
        return;
    const float most = tintSpeed * step;
    bool isDone = true;
    for (BubbleRef bubble : play->board.getBubbleList()) {
        Color& now = EntryOf(bubble).color;
        const Color wanted = highlight == 0 || play->board.Get(bubble).ID == highlight ? WHITE : unlit;
        now = {MoveTowards(now.r, wanted.r, most), MoveTowards(now.g, wanted.g, most),
               MoveTowards(now.b, wanted.b, most), MoveTowards(now.a, wanted.a, most)};
        isDone &= now == wanted;
    }
    if (isDone && highlight == 0)
        tintSpeed = 0;
}

// --- One step

void BubbleBoardView::OnLateStep() {
    if (!play)
        return;
    const float step = App().clock.GameStep();
    for (BubbleRef shot : play->board.FlyingBubbles()) {
        Entry& entry = EntryOf(shot);
        if (entry.place == Place::Flight)
            continue;
        entry.place = Place::Flight;
        entry.depth = BubbleDepth::Front;
        entry.scale = DEFAULT_SCALE;
        entry.motion = {};
    }
    TakeEvents();
    while (!cues.empty() && cues.front().due <= App().clock.gameTime) {
        const BoardEvent event = cues.front().event;
        cues.erase(cues.begin());
        See(event);
    }
    play->board.holdsStill = times.LastPop() - App().clock.gameTime > SCROLL_EARLY;
    Tint(step);
    for (size_t i = 0; i < bubbles.size(); ++i)
        if (bubbles[i].place != Place::Gone)
            Move(BubbleRef(i), bubbles[i], step);
    for (Entry& rocket : rockets)
        Move(NO_BUBBLE, rocket, step);
    std::erase_if(rockets, [](const Entry& rocket) { return rocket.place == Place::Gone; });
    SeeEnd();
    if (!play)
        return; // whoever heard of the end has left the level
    if (effects)
        effects->FollowShot(*this);
    FillLayers();
}

void BubbleBoardView::Move(BubbleRef bubble, Entry& entry, float step) {
    entry.Settle(step);
    if (entry.place == Place::Cell)
        Rest(bubble, entry);
    else if (entry.place == Place::Flight)
        Fly(bubble, entry);
    else if (!GoesOn(entry, step))
        EndMotion(bubble, entry);
}

void BubbleBoardView::Rest(BubbleRef bubble, Entry& entry) const {
    entry.position = play->board.PositionOf(bubble);
    entry.angle = std::abs(entry.angle) < 1 ? 0 : entry.angle * 0.6f; // as it flew
    entry.stretch = std::abs(entry.stretch - 1) < 0.03f ? 1 : 1 + (entry.stretch - 1) * 0.5f;
    if (entry.burnsSince >= 0)
        entry.scale = DEFAULT_SCALE * BURNING.At(float(App().clock.gameTime - entry.burnsSince));
    else if (entry.isLeaving && entry.leavesAt - App().clock.gameTime < SWELL_TIME)
        entry.scale = DEFAULT_SCALE * 1.12f;
}

void BubbleBoardView::Fly(BubbleRef bubble, Entry& entry) const {
    const Bubble& b = play->board.Get(bubble);
    entry.position = play->board.PositionOf(bubble);
    const float up = std::atan2(b.velocity.y, b.velocity.x) / DEGREES - 90;
    entry.angle = b.isMarkedOnFire ? up + 180 : up;
    entry.stretch = b.isMarkedOnFire ? 1 : 1 + 1.25f * b.velocity.Length() / DEFAULT_SCALE;
}

bool BubbleBoardView::GoesOn(Entry& entry, float step) {
    return std::visit(
        [&]<class Motion>(Motion& motion) {
            if constexpr (std::is_same_v<Motion, std::monostate>)
                return false;
            else
                return motion.Step(entry, step);
        },
        entry.motion);
}

void BubbleBoardView::EndMotion(BubbleRef bubble, Entry& entry) {
    if (std::holds_alternative<Held>(entry.motion))
        return GlideTo(bubble, play->Get().cannon, DEFAULT_SCALE, 0.1f);
    if (entry.place == Place::Free) {
        entry.place = Place::Gone;
        if (const Rocket* rocket = std::get_if<Rocket>(&entry.motion))
            rocket->onBurst(entry.position);
        else if (effects)
            effects->End(bubble, entry, *this);
    }
    entry.motion = {};
}

void BubbleBoardView::FillLayers() {
    BubbleLayer* layers[] = {falling.Get(), boarded.Get(), front.Get()};
    for (BubbleLayer* layer : layers)
        if (layer) {
            layer->bubbles.clear();
            layer->anchor = play ? play->board.Position() : Vec2();
        }
    auto add = [&](const Entry& entry) {
        if (BubbleLayer* layer = layers[int(entry.depth)]; layer && entry.look && entry.place != Place::Gone)
            layer->bubbles.push_back(&entry);
    };
    const int firstHidden = !play ? 0 : showsAllRows ? 1 : play->board.FirstHiddenRow();
    for (size_t i = 0; i < bubbles.size(); ++i)
        if (bubbles[i].place != Place::Cell || play->board.Get(BubbleRef(i))._positionY < firstHidden)
            add(bubbles[i]);
    for (const Entry& rocket : rockets)
        add(rocket);
}

} // namespace orbrush
