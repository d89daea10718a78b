/*
 * Sends out, moves and draws the particles of an effect. Begin resets the state, then OnStep or
 * Simulate drives Advance, which moves the living, removes the dead and lets Emit call Add for
 * what is due. The fields time, owed and lastOrigin carry the emission from one step to the next,
 * so they change only in step with each other. Positions are in the world or in the object's own
 * space, and Unit, Add, Bounds and Draw must agree on which.
 */
#include "engine/motion/particles/particles.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<Particles> PARTICLES("Particles");
constexpr float LONGEST_STEP = 0.05f; // longer ones are made in pieces

Vec2 Towards(float degrees) {
    return {std::cos(degrees * DEGREES), std::sin(degrees * DEGREES)};
}
} // namespace

std::vector<IntegerType::Name> NamesOf(EmitFrom) {
    // The numbers are the values of the enumerators in the order of their declaration, so both
    // have to change together.
    return {{"point", 0}, {"disc", 1}, {"ring", 2}, {"box", 3}};
}
std::vector<IntegerType::Name> NamesOf(WhenDone) {
    return {{"stay", 0}, {"hide", 1}, {"destroy", 2}};
}

void Particles::Describe(Members& members) {
    Graphic::Describe(members);
    ORBRUSH_MEMBERS(members, Particles, duration, loop, delay, rate, bursts, maxCount, playWhenShown, prewarm,
                    realTime, whenDone, sprites, framesOverLife, shape, offset, area, life, speed, size,
                    angle, spin, direction, spread, outwards, startColors, inWorld, gravity, drag, velocityX,
                    velocityY, velocityScale, sizeOverLife, colorOverLife, flutter, facesFlight, snap);
    members.Operation("Play", &Particles::Play);
    members.Operation("Stop", &Particles::Stop);
}

// --- Playing

void Particles::OnEnabled() {
    if (playWhenShown)
        Begin();
}

void Particles::Play() {
    for (Ref<Particles>& each : GetObject().GetAllBelow<Particles>())
        each->Begin();
}

void Particles::Stop() {
    for (Ref<Particles>& each : GetObject().GetAllBelow<Particles>(true))
        each->playing = false;
}

bool Particles::IsPlaying() const {
    for (Ref<Particles>& each : GetObject().GetAllBelow<Particles>())
        if (each->IsEmitting() || !each->live.empty())
            return true;
    return false;
}

void Particles::Simulate(float seconds) {
    for (Ref<Particles>& each : GetObject().GetAllBelow<Particles>()) {
        // OnStep compares this with its own frame and leaves the effect alone if it was moved in
        // this frame or the last, so it doesn't matter which of the two runs first.
        each->movedByHand = App().clock.frame;
        each->Advance(seconds);
    }
}

void Particles::Begin() {
    random.Seed(App().random.Next());
    live.clear();
    time = owed = 0;
    playing = true;
    // Without this the first particles would be spread along the way from where the effect was
    // last played.
    lastOrigin = GetObject().Position().XY();
    if (prewarm)
        Advance(delay + duration);
    else
        Emit(-1, 0); // what bursts at once is seen at once
}

void Particles::OnStep() {
    const Clock& clock = App().clock;
    // Simulate in frame 10 holds back the steps of frames 10 and 11; in frame 12 the effect moves
    // by itself again.
    if (movedByHand < clock.frame - 1)
        Advance(realTime ? clock.RealStep() : clock.GameStep());
    // IsPlaying asks those below too, so the object stays until their last particles are gone.
    if (whenDone != WhenDone::Stay && !IsPlaying())
        End();
}

void Particles::End() {
    if (whenDone == WhenDone::Hide)
        GetObject().SetActive(false);
    else
        GetObject().Destroy();
}

void Particles::Advance(float seconds) {
    while (seconds > 0) {
        // 0.12 seconds become steps of 0.05, 0.05 and 0.02. A time of 0 or less does nothing.
        const float step = std::min(seconds, LONGEST_STEP);
        seconds -= step;
        // The living move before new ones are born, since Add already moves each newcomer by its
        // own age.
        for (Particle& particle : live)
            Move(particle, step);
        std::erase_if(live, [](const Particle& particle) { return particle.age >= particle.life; });
        if (IsEmitting())
            Emit(time, time + step);
        time += step;
        // Comes after Emit, which needs the place from the step before.
        lastOrigin = GetObject().Position().XY();
    }
}

// --- Birth

/// What is due after one time and until another. Times before 0 stand for the very beginning.
void Particles::Emit(float from, float to) {
    const Vec2 origin = GetObject().Position().XY();
    for (const Burst& burst : bursts) {
        // In a loop each of its rounds has its bursts.
        const float start = delay + burst.time;
        float due = start;
        // Finds the first round after `from`: with delay 0, duration 2 and a burst at 0.5, from =
        // 2.6 gives 0.5 + 2 * 2 = 4.5. Only this one is looked at, so each burst comes at most
        // once in a call.
        if (loop && duration > 0 && from >= start)
            due += (std::floor((from - start) / duration) + 1) * duration;
        // `from` is left out and `to` counts, so steps that follow each other neither miss nor
        // repeat a burst; Begin passes -1 to include time 0. A burst due at 0.52 in a step to 0.55
        // starts 0.03 old.
        if (due > from && due <= to)
            for (int i = random.Range(burst.least, burst.most + 1); i > 0; --i)
                Add(to - due, origin);
    }
    const float begin = std::max(from, delay), end = loop ? to : std::min(to, delay + duration);
    if (rate <= 0 || end <= begin)
        return;
    // The fraction waits for later steps: at a rate of 30, steps of 0.016 add 0.48 each, so the
    // third brings one particle and leaves 0.44.
    owed += (end - begin) * rate;
    for (const float all = owed; owed > 0.999f; owed -= 1) { // it is a sum of many parts
        // Spread along the way that was made.
        const float part = Clamp((owed - 1) / std::max(all, 1.0f), 0, 1);
        Add((to - from) * part, Lerp(origin, lastOrigin, part));
    }
}

float Particles::Unit() const {
    const float own = GetObject().HasRect() ? 1 : 1 / ART_UNITS;
    const Matrix& world = GetObject().ToWorld();
    // The root of the determinant is the mean scale: 2 by 8 gives 4. In its own space the object's
    // matrix adds the scale when drawing.
    return inWorld ? own * std::sqrt(std::abs(world.a * world.d - world.b * world.c)) : own;
}

Vec2 Particles::PlaceInShape() {
    if (shape == EmitFrom::Point)
        return {};
    if (shape == EmitFrom::Box)
        return {area.x * (random.Unit() - 0.5f), area.y * (random.Unit() - 0.5f)};
    // The root spreads particles evenly over the disc; without it they would crowd in the middle.
    // A ring uses only the rim.
    const float far = shape == EmitFrom::Ring ? 0.5f : 0.5f * std::sqrt(random.Unit());
    return Towards(random.Range(0.0f, 360.0f)) * area * far;
}

void Particles::Add(float age, Vec2 origin) {
    // What finds no room is lost, not put off, as Emit takes it off owed all the same.
    if (int(live.size()) >= maxCount)
        return;
    const float unit = Unit();
    const Vec2 fromMiddle = PlaceInShape(), place = offset + fromMiddle;
    // At the very middle, as with a point, there is no way outwards, so direction counts.
    const float middle =
        outwards && fromMiddle.Length() > 0 ? std::atan2(fromMiddle.y, fromMiddle.x) / DEGREES : direction;

    Particle particle;
    particle.position = place * unit;
    particle.velocity = Towards(middle + spread * (random.Unit() - 0.5f)) * (speed.Pick(random) * unit);
    if (inWorld) {
        const Matrix& world = GetObject().ToWorld();
        // The velocity already has the object's scale from Unit and is only turned, while the
        // place gets scale and turn from the matrix and so starts from the plain unit.
        const float turn = GetObject().Angle() * DEGREES, sine = std::sin(turn), cosine = std::cos(turn);
        const Vec2 v = particle.velocity;
        particle.position =
            origin + world.ApplyDirection(place * (GetObject().HasRect() ? 1 : 1 / ART_UNITS));
        particle.velocity = {v.x * cosine - v.y * sine, v.x * sine + v.y * cosine};
    }
    particle.life = life.Pick(random);
    particle.size = size.Pick(random);
    particle.angle = angle.Pick(random);
    particle.spin = spin.Pick(random);
    particle.flutter = flutter == Range() ? 0 : random.Unit();
    if (!startColors.empty())
        particle.color = startColors[size_t(random.Range(0, int(startColors.size())))];
    particle.picture = random.Range(0, int(sprites.size()));
    // Catches up on the time since birth; one whose life is already over is not kept.
    Move(particle, age);
    if (particle.life > particle.age)
        live.push_back(particle);
}

// --- Life

void Particles::Move(Particle& particle, float seconds) const {
    // Keeps a life of 0 from dividing by zero.
    const float unit = Unit(), lived = particle.age / std::max(particle.life, 0.0001f);
    particle.velocity += gravity * (unit * seconds);
    // An exponential, so that drag doesn't depend on how time is cut: a drag of 2 leaves 0.37 of
    // the speed after half a second, in one step or two.
    particle.velocity = particle.velocity * std::exp(-drag * seconds);
    // Kept out of the stored velocity, so that neither drag nor gravity builds upon it.
    const Vec2 added = Vec2{velocityX.At(lived), velocityY.At(lived)} * (velocityScale * unit);
    particle.position += (particle.velocity + added) * seconds;
    particle.angle += particle.spin * seconds;
    // The pace is worked out from life, which doesn't change here, so it stays the same from step
    // to step without a field.
    if (flutter != Range()) // each at a pace of its own, which its first turn tells
        particle.flutter +=
            Lerp(flutter.low, flutter.high, std::abs(std::sin(particle.life * 100))) * seconds;
    // Replaces the spin. Pictures point up at angle 0, hence the 90; one that stands still keeps
    // its angle.
    if (facesFlight && (particle.velocity + added).Length() > 0)
        particle.angle =
            std::atan2(particle.velocity.y + added.y, particle.velocity.x + added.x) / DEGREES - 90;
    particle.age += seconds;
}

Rect Particles::Bounds() const {
    if (live.empty())
        return {};
    float largest = 0;
    for (const Picture& sprite : sprites)
        if (sprite)
            largest = std::max(largest, sprite->Size().Length());
    const Matrix toOwn = inWorld ? GetObject().ToWorld().Inverse() : Matrix();
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const Particle& particle : live) {
        const Vec2 place = toOwn.Apply(particle.position);
        // The diagonal covers any turn, and the factor 2 leaves room for sizeOverLife, which isn't
        // asked here.
        const float reach = largest * particle.size * (GetObject().HasRect() ? 1 : 1 / ART_UNITS) * 2;
        low = {std::min(low.x, place.x - reach), std::min(low.y, place.y - reach)};
        high = {std::max(high.x, place.x + reach), std::max(high.y, place.y + reach)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Particles::Draw(Painter& painter) {
    const Matrix toPixels = painter.ToPixels();
    // The painter expects the object's own space, so for particles in the world its matrix is
    // undone first.
    const Matrix space = inWorld ? toPixels * GetObject().ToWorld().Inverse() : toPixels;
    const float unit = Unit();
    for (const Particle& particle : live) {
        // Stays below 1 so that the frame index stays in the list: of 4 sprites, 0.9999 * 4 gives
        // the last, 3.
        const float lived = Clamp(particle.age / particle.life, 0, 0.9999f);
        const size_t count = sprites.size();
        if (count == 0)
            break;
        const Picture& sprite =
            sprites[framesOverLife ? size_t(lived * float(count)) : size_t(particle.picture) % count];
        const float scale = particle.size * sizeOverLife.At(lived) * unit;
        if (!sprite || scale <= 0)
            continue;
        const float turn = particle.angle * DEGREES, sine = std::sin(turn), cosine = std::cos(turn);
        // Squeezes the height as if the picture tumbled: a quarter turn shows its edge, half a
        // turn its mirror image.
        const float narrow = flutter == Range() ? 1 : std::cos(particle.flutter * 2 * PI);
        painter.SetToPixels(space * Matrix{cosine * scale, sine * scale, -sine * scale * narrow,
                                           cosine * scale * narrow, particle.position.x,
                                           particle.position.y});
        const Vec2 extent = sprite->Size();
        painter.Draw(sprite, {-extent.x * sprite->pivot.x, -extent.y * sprite->pivot.y, extent.x, extent.y},
                     {.color = color * particle.color * colorOverLife.At(lived),
                      .material = material.Get(),
                      .snap = snap});
    }
    // Whatever is drawn next with this painter relies on the matrix it had before.
    painter.SetToPixels(toPixels);
}

} // namespace orbrush
