// How a shot flies, meets the board, finds its cell or bounces.

#include "game/board/bubble_board.h"

#include <algorithm>
#include <cmath>

namespace orbrush {

namespace {

constexpr int MAX_SNAP_STEPS = 200; // ten times the longest way out of a full neighbourhood
constexpr int MAX_FLIGHT_FRAMES = 3000;
constexpr float BUBBLE_WIDTH = 2 * BUBBLE_HALF;
constexpr float REACH = 0.25f; // from a shot's middle to that of a bubble that it touches

/// Of a shot that bounces off something above it; the angle is the one at which it would have flown on.
Vec2 ThrownBack(float angle, float speed) {
    return {speed * std::cos(angle), -speed * std::sin(angle)};
}

/// A shot on its way down gets there: one that is all but level would bounce from wall to wall for ever.
void LetSink(Vec2& velocity) {
    constexpr float SLOWEST = -0.02f; // world units a frame
    if (velocity.y < 0)
        velocity.y = std::min(velocity.y, SLOWEST);
}

} // namespace

BubbleRef BubbleBoard::AddShot(int id, Vec2 at) {
    BubbleRef shot = BubbleRef(bubbles.size());
    Bubble& b = bubbles.emplace_back();
    b.SetBubbleColor(id);
    b.position = at;
    return shot;
}

void BubbleBoard::Shoot(BubbleRef shot, Vec2 velocity, Vec2 touchPoint) {
    Bubble& b = bubbles[shot];
    b.position = space.cannon;
    b.velocity = velocity;
    b.TouchPoint = touchPoint;
    b.isMoving = true;
    TouchedBubbles.clear();
    ChainCount = 0;
    _flyingBubbles.push_back(shot);
}

void BubbleBoard::MoveFlyingBubbles() {
    for (BubbleRef shot : _flyingBubbles) {
        Bubble& b = bubbles[shot];
        if (StepFlight(b, b.ID == BubbleIds::FIREBALL && !TouchedBubbles.empty()))
            Raise(BoardEvent::WallBounced, shot);
    }
}

/// One frame of flight; true when it bounced off a side wall.
bool BubbleBoard::StepFlight(Flight& flight, bool ignoresWalls) const {
    bool bounced = false;
    flight.position.x += flight.velocity.x;
    if (!ignoresWalls) {
        bounced = flight.position.x < space.FarthestLeft() || flight.position.x > space.FarthestRight();
        if (bounced) {
            flight.position.x = Clamp(flight.position.x, space.FarthestLeft(), space.FarthestRight());
            flight.velocity.x = -flight.velocity.x;
            flight.lastCollidedBubble = NO_BUBBLE;
        }
    }
    flight.position.y += flight.velocity.y;
    return bounced;
}

/// The bubble that touches a shot at this point. The tolerances are half a cell, so that only the
/// bubble in the nearest cell can; one with neighbours all around is out of reach.
BubbleRef BubbleBoard::FindContact(Vec2 at) const {
    if (at.y < lowestBubblePos - REACH)
        return NO_BUBBLE;
    Cell cell = CellAt(at);
    BubbleRef bubble = GetBubbleAtGrid(cell.x, cell.y);
    if (bubble == NO_BUBBLE || bubbles[bubble].linkedBubbles.Count() >= 6)
        return NO_BUBBLE;
    Vec2 gap = WorldPosition(cell) - at;
    return std::abs(gap.y) < ROW_PITCH / 2 && std::abs(gap.x) < COLUMN_PITCH / 2 ? bubble : NO_BUBBLE;
}

/// The looser test of the aim aids: the oldest bubble within reach counts.
bool BubbleBoard::MeetAnyBubble(Vec2 at, bool aimHelper) const {
    if (at.y < lowestBubblePos - BUBBLE_WIDTH)
        return false;
    float toleranceY = aimHelper ? 0.46f : 0.21000001f;
    return std::any_of(_bubbleList.begin(), _bubbleList.end(), [&](BubbleRef bubble) {
        const Bubble& b = bubbles[bubble];
        Vec2 gap = WorldPosition({b._positionX, b._positionY}) - at;
        return b.linkedBubbles.Count() < 6 && std::abs(gap.y) < toleranceY && std::abs(gap.x) < REACH;
    });
}

Vec2 BubbleBoard::GetBubbleMeetPosition(Vec2 at, Vec2 velocity) const {
    return WorldPosition(Snap(at, velocity));
}

/// The free cell for a shot at this point: its own, or the first on its way back.
Cell BubbleBoard::Snap(Vec2& at, Vec2 velocity) const {
    Vec2 start = at;
    Vec2 step = velocity / 10;
    Vec2 local = at - position;
    int row = std::min(RoundToCell(local.y / ROW_PITCH), 0);
    Cell cell{ColumnAt(local.x, row), row};
    for (int steps = 0; GetBubbleAtGrid(cell.x, cell.y) != NO_BUBBLE; ++steps) {
        if (steps == MAX_SNAP_STEPS)
            return NearestFreeCell(start);
        at -= step;
        if (at.x <= space.FarthestLeft() || at.x >= space.FarthestRight()) {
            at.x = Clamp(at.x, space.FarthestLeft(), space.FarthestRight());
            step.x = -step.x;
        }
        cell = CellAt(at);
    }
    bool outside = cell.y > 0 || cell.x < 0 || cell.x >= ColumnsOf(cell.y);
    return outside ? NearestFreeCell(start) : cell; // a shot on its way down steps back over the top row
}

Cell BubbleBoard::NearestFreeCell(Vec2 at) const {
    Cell around = CellAt(at), best = around;
    float bestGap = 1e9f;
    for (int row = std::min(around.y + 4, 0); row >= std::min(around.y, 0) - 4; --row)
        for (int column = 0; column < ColumnsOf(row); ++column) {
            float gap = (WorldPosition({column, row}) - at).Length();
            if (gap < bestGap && GetBubbleAtGrid(column, row) == NO_BUBBLE) {
                bestGap = gap;
                best = {column, row};
            }
        }
    return best;
}

/// What happens to an ordinary shot at its place after a frame of flight. Bounces change the flight.
BubbleBoard::Meeting BubbleBoard::MeetBoard(Flight& flight, int id) const {
    if (flight.position.y < space.BotWall)
        return {Contact::Lost};
    if (flight.position.y < lowestBubblePos - BUBBLE_WIDTH)
        return {};
    BubbleRef touched = FindContact(flight.position);
    if (touched != NO_BUBBLE && touched != flight.lastCollidedBubble) {
        flight.lastCollidedBubble = touched;
        return Settle(flight);
    }
    if (flight.position.y > position.y)
        return BounceFromTop(flight, id);
    return {};
}

/// Takes the cell at the shot's place, if anything there can hold it; bumpers can't.
BubbleBoard::Meeting BubbleBoard::Settle(Flight& flight) const {
    if (flight.position.y <= space.BotWall + BUBBLE_WIDTH)
        return {Contact::Lost};
    Cell cell = Snap(flight.position, flight.velocity);
    bool holds = cell.y == 0;
    BubbleRef bumper = NO_BUBBLE;
    ForEachBubbleAround(cell, [&](BubbleRef neighbour) {
        if (!bubbles[neighbour].IsInvulnerable())
            holds = true;
        else if (bumper == NO_BUBBLE || neighbour == flight.lastCollidedBubble)
            bumper = neighbour;
    });
    if (holds)
        return {Contact::Lands, cell};
    if (bumper == NO_BUBBLE)
        return {Contact::Lost};
    flight.position = WorldPosition(cell);
    BounceFromBumper(flight, cell, bumper);
    return {flight.bumpCount > BUMP_THRESHOLD ? Contact::BumpedOut : Contact::BouncedBumper, cell, bumper};
}

BubbleBoard::Meeting BubbleBoard::BounceFromTop(Flight& flight, int id) const {
    flight.position.y = position.y;
    flight.lastCollidedBubble = FindContact(flight.position);
    int column = ColumnAt(flight.position.x - position.x, 0);
    bool beside = GetBubbleAtGrid(column - 1, 0) != NO_BUBBLE || GetBubbleAtGrid(column + 1, 0) != NO_BUBBLE;
    if ((beside && id != BubbleIds::FIREBALL) || id == BubbleIds::THUNDER)
        return Settle(flight);
    Cell cell{column, 0};
    for (int steps = 0; steps < MAX_SNAP_STEPS && GetBubbleAtGrid(cell.x, cell.y) != NO_BUBBLE; ++steps) {
        flight.position -= flight.velocity / 10;
        flight.position.x = Clamp(flight.position.x, space.FarthestLeft(), space.FarthestRight());
        cell = CellAt(flight.position);
    }
    flight.velocity = ThrownBack(std::atan2(flight.velocity.y, flight.velocity.x), space.flyingSpeed);
    LetSink(flight.velocity);
    if (id == BubbleIds::FIREBALL)
        flight.velocity = flight.velocity * 0.8f;
    return {Contact::BouncedTop, cell};
}

void BubbleBoard::BounceFromBumper(Flight& flight, Cell cell, BubbleRef bumperRef) const {
    const Bubble& bumper = bubbles[bumperRef];
    ++flight.bumpCount;
    flight.lastCollidedBubble = bumperRef;
    float turned = bumper.reboundAngle;
    int alike = 0;
    ForEachBubbleAround(cell,
                        [&](BubbleRef neighbour) { alike += bubbles[neighbour].reboundAngle == turned; });
    float angle = std::atan2(flight.velocity.y, flight.velocity.x) / DEGREES;
    flight.velocity = ThrownBack((2 * turned + angle) * DEGREES, space.flyingSpeed);
    if (alike == 1) {
        float x = flight.position.x, bumperX = WorldPosition({bumper._positionX, bumper._positionY}).x;
        bool sameRow = cell.y == bumper._positionY;
        bool back = turned == 0   ? sameRow
                    : sameRow     ? false
                    : turned < 90 ? (angle >= 0 ? x >= bumperX : x < bumperX)
                                  : (angle > 0 ? x <= bumperX : x > bumperX);
        if (back)
            flight.velocity = -flight.velocity;
    }
    LetSink(flight.velocity);
}

BubbleBoard::Landing BubbleBoard::PredictLanding(int id, Vec2 from, Vec2 velocity) const {
    Flight flight{from, velocity};
    Landing landing;
    if (id == BubbleIds::FIREBALL || id == BubbleIds::PARACHUTEBOMB)
        return landing; // they pass through the board
    landing.bounces += StepFlight(flight, false);
    return FlyOn(flight, landing, id);
}

/// From a frame's place on, which may already touch something.
BubbleBoard::Landing BubbleBoard::FlyOn(Flight flight, Landing landing, int id) const {
    for (; landing.frames < MAX_FLIGHT_FRAMES;
         ++landing.frames, landing.bounces += StepFlight(flight, false)) {
        if (flight.velocity.y > 0 && flight.position.y < lowestBubblePos - BUBBLE_WIDTH)
            continue; // on its way through free air
        Meeting meeting = MeetBoard(flight, id);
        if (meeting.contact == Contact::None)
            continue;
        if (meeting.contact == Contact::BouncedTop || meeting.contact == Contact::BouncedBumper) {
            ++landing.bounces;
            continue;
        }
        landing.lands = meeting.contact == Contact::Lands;
        landing.cell = meeting.cell;
        landing.position = landing.lands ? WorldPosition(meeting.cell) : flight.position;
        break;
    }
    return landing;
}

BubbleBoard::FreeFlight BubbleBoard::FlyFreely(Vec2 from, Vec2 velocity) const {
    FreeFlight way{velocity, {}};
    Flight flight{from, velocity};
    for (int bounces = 0; flight.position.y < space.TopWall;) {
        bounces += StepFlight(flight, false);
        way.frames.push_back({flight.position, bounces});
    }
    return way;
}

BubbleBoard::Landing BubbleBoard::PredictLanding(int id, const FreeFlight& way) const {
    if (id == BubbleIds::FIREBALL || id == BubbleIds::PARACHUTEBOMB)
        return {};
    auto frame = std::partition_point(way.frames.begin(), way.frames.end(), [this](const auto& f) {
        return f.position.y < lowestBubblePos - REACH;
    });
    while (frame != way.frames.end() - 1 && frame->position.y <= position.y &&
           FindContact(frame->position) == NO_BUBBLE)
        ++frame;
    Flight flight{frame->position, way.velocity};
    if (frame->bounces % 2)
        flight.velocity.x = -flight.velocity.x;
    Landing landing;
    landing.bounces = frame->bounces;
    landing.frames = int(frame - way.frames.begin());
    return FlyOn(flight, landing, id);
}

/// Looks at the shots in flight; the first one that meets something ends the frame's look.
void BubbleBoard::UpdateFlyingBubble() {
    for (BubbleRef shot : _flyingBubbles) {
        Bubble& b = bubbles[shot];
        if (IsHitByBubble && IsHitByBubble(b.position)) {
            b.isABirdKiller = true; // it holds on to nothing: it pops
            Raise(BoardEvent::BonusBirdHit, shot);
            return AddFlyingBubble(shot, {Contact::Lost});
        }
        if (b.ID == BubbleIds::FIREBALL)
            return UpdateFireball(shot);
        if (b.ID == BubbleIds::PARACHUTEBOMB) {
            if ((b.position - b.TouchPoint).Length() < REACH || b.position.y >= space.TopWall ||
                b.position.y < space.BotWall)
                EndFlight(shot);
            return;
        }
        Meeting meeting = MeetBoard(b, b.ID);
        switch (meeting.contact) {
        case Contact::None:
            continue;
        case Contact::Lands:
        case Contact::Lost:
            return AddFlyingBubble(shot, meeting);
        case Contact::BouncedTop:
            Raise(BoardEvent::TopBounced, shot);
            return;
        case Contact::BouncedBumper:
            Raise(BoardEvent::BumperBounced, shot).other = meeting.bumper;
            Raise(BoardEvent::Touched, meeting.bumper);
            return;
        case Contact::BumpedOut:
            b.isMoving = false;
            b.isAttached = true;
            std::erase(_flyingBubbles, shot);
            Queue(shot, PopCause::Bumped);
            needUpdateBoard = true;
            owner->ShotLanded();
            return;
        }
    }
}

/// A fireball burns what it meets and flies on until it leaves the field.
void BubbleBoard::UpdateFireball(BubbleRef shot) {
    Bubble& b = bubbles[shot];
    if (b.position.y >= space.TopWall || b.position.y <= space.BotWall ||
        b.position.x < space.LeftWall - BUBBLE_WIDTH || b.position.x > space.RightWall + BUBBLE_WIDTH)
        return EndFlight(shot);
    auto touched = std::find_if(_bubbleList.begin(), _bubbleList.end(), [&](BubbleRef other) {
        const Bubble& o = bubbles[other];
        return (WorldPosition({o._positionX, o._positionY}) - b.position).Length() < REACH &&
               std::find(TouchedBubbles.begin(), TouchedBubbles.end(), other) == TouchedBubbles.end();
    });
    if (touched == _bubbleList.end()) {
        if (b.position.y > position.y && TouchedBubbles.empty()) {
            BounceFromTop(b, b.ID);
            Raise(BoardEvent::TopBounced, shot);
        }
        return;
    }
    Bubble& other = bubbles[*touched];
    if (other.IsInvulnerable()) {
        if (b.isAttached)
            return EndFlight(shot);
        if (b.lastCollidedBubble == *touched)
            return;
        BounceFromBumper(b, CellAt(b.position), *touched);
        b.velocity = b.velocity * 0.6f;
        Raise(BoardEvent::BumperBounced, shot).other = *touched;
        if (b.bumpCount > BUMP_THRESHOLD)
            EndFlight(shot);
        return;
    }
    b.isAttached = true;
    int before = int(TouchedBubbles.size());
    other.isMarkedOnFire = true;
    other.dieDelay = float(before) * 0.025f + 2.225f;
    Raise(BoardEvent::Burning, *touched, before);
    TouchedBubbles.push_back(*touched);
}

/// A shot without a cell (fireball, parachute bomb) is done flying.
void BubbleBoard::EndFlight(BubbleRef shot) {
    std::erase(_flyingBubbles, shot);
    bubbles[shot].isMoving = false;
    _lastFlyingBubble = shot;
    needUpdateBoard = true;
    owner->ShotLanded();
}

/// Ends a flight in a cell, or nowhere: the turn that follows decides what the shot does.
void BubbleBoard::AddFlyingBubble(BubbleRef shot, const Meeting& meeting) {
    EndFlight(shot);
    if (meeting.contact != Contact::Lands)
        return;
    Join(shot, meeting.cell);
    SetBubbleLinks(shot);
    UpdateLowest();
    Bubble& b = bubbles[shot];
    b.isAttached = true;
    b.position = WorldPosition(meeting.cell);
    Raise(BoardEvent::ShotAttached, shot, 1);
    for (BubbleRef neighbour : b.linkedBubbles)
        Raise(BoardEvent::Touched, neighbour);
    TouchSpecials(shot);
    if (b.ID == BubbleIds::SNAKE)
        b.FirstTouched = GetClosestBubble(shot);
}

/// Lets the special bubbles around a shot that has landed answer it.
void BubbleBoard::TouchSpecials(BubbleRef shot) {
    const Links neighbours = bubbles[shot].linkedBubbles;
    int id = bubbles[shot].ID;
    auto isBlackHole = [this](BubbleRef n) { return bubbles[n].ID == BubbleIds::BLACKHOLE; };
    if (id != BubbleIds::THUNDER && id != BubbleIds::BOMB &&
        std::any_of(neighbours.begin(), neighbours.end(), isBlackHole)) {
        bubbles[shot].touchedWithBlackHole = true;
        return;
    }
    if (id == BubbleIds::THUNDER) {
        if (neighbours.Count() == 0) {
            ActivateSpecialBubbleBurstEffect(NO_BUBBLE, shot);
        } else {
            BubbleRef root =
                *std::max_element(neighbours.begin(), neighbours.end(), [this](BubbleRef x, BubbleRef y) {
                    return bubbles[x]._positionY < bubbles[y]._positionY;
                });
            hitSpecial = true;
            ActiveThunderEffect(root, shot);
        }
    }
    for (BubbleRef neighbour : neighbours)
        ActivateSpecialBubbleBurstEffect(shot, neighbour);
}

BubbleRef BubbleBoard::GetClosestBubble(BubbleRef shot) const {
    const Bubble& b = bubbles[shot];
    BubbleRef closest = NO_BUBBLE;
    float closestGap = 1e9f;
    Vec2 own = LocalPosition({b._positionX, b._positionY});
    for (BubbleRef neighbour : b.linkedBubbles) {
        const Bubble& n = bubbles[neighbour];
        float gap = (LocalPosition({n._positionX, n._positionY}) - own).Length();
        if (!n.IsInvulnerable() && gap < closestGap) {
            closest = neighbour;
            closestGap = gap;
        }
    }
    return closest;
}

} // namespace orbrush
