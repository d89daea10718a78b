#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"
#include "engine/motion/curve.h"
#include "engine/motion/particles/range.h"

#include <vector>

namespace orbrush {

struct Particle {
    Vec2 position, velocity;   // in the world, or in the object's own space, as `inWorld` says
    float age = 0, life = 1;   // seconds
    float size = 1;            // times its picture
    float angle = 0, spin = 0; // degrees, and degrees a second
    float flutter = 0;         // how far it has tumbled, in turns
    Color color;
    int picture = 0; // of `sprites`
};

enum class EmitFrom { Point, Disc, Ring, Box };
std::vector<IntegerType::Name> NamesOf(EmitFrom);
enum class WhenDone { Stay, Hide, Destroy };
std::vector<IntegerType::Name> NamesOf(WhenDone);

/// Sparks, snow, confetti: many small pictures that live for a moment. All lengths are those of pictures (100
/// of them make one unit of the world), so that an effect looks alike in the world and on a canvas.
///
/// What is below and has Particles too belongs to the effect: it plays, stops and ends together with it.
class Particles final : public Graphic {
public:
    // --- How many, and when
    float duration = 1; // of the emission
    bool loop = false;
    float delay = 0;
    float rate = 0; // a second
    std::vector<Burst> bursts;
    int maxCount = 200;
    bool playWhenShown = true;
    bool prewarm = false; // begins as if it had run for a whole duration
    bool realTime = false;
    WhenDone whenDone = WhenDone::Stay;

    // --- How each begins
    std::vector<Picture> sprites;
    bool framesOverLife = false; // shows all sprites one after another; otherwise each particle gets one
    EmitFrom shape = EmitFrom::Point;
    Vec2 offset;         // of the shape's middle from the object
    Vec2 area{100, 100}; // width and height of the shape
    Range life{1}, speed, size{1}, angle, spin;
    float direction = 90;                  // in which they fly, in degrees; 90 is up
    float spread = 360;                    // how far to both sides together
    bool outwards = false;                 // they fly away from the shape's middle; direction doesn't count
    std::vector<Color> startColors{WHITE}; // each gets one of these

    // --- How it goes on
    bool inWorld = false; // what has been sent out stays behind when the object moves
    Vec2 gravity;         // a second, each second
    float drag = 0;       // part of the speed that is lost, a second
    Curve velocityX = Curve::Constant(0), velocityY = Curve::Constant(0); // over the life, added to its own
    float velocityScale = 1;
    Curve sizeOverLife = Curve::Constant(1);
    Gradient colorOverLife;
    Range flutter; // tumbles as paper does, turns a second
    bool facesFlight = false;
    bool snap = false; // to whole pixels: cheaper, for what neither turns nor grows

    /// Begins the effect anew, with all Particles below.
    void Play();
    void Stop(); // sends out no more; those that live go on
    /// Whether it still sends out or any particle lives, here or below.
    bool IsPlaying() const;
    /// Moves the effect and all below by hand. While that happens in each frame, it doesn't move by itself.
    void Simulate(float seconds);

    /// The particles that are alive, to be changed at will.
    std::vector<Particle>& Live() { return live; }

    Particles() { isHitTarget = false; }
    void OnEnabled() override;
    void OnStep() override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    static void Describe(Members& members);

private:
    void Begin();
    void Advance(float seconds);
    void Emit(float from, float to);
    void Add(float age, Vec2 origin);
    void Move(Particle& particle, float seconds) const;
    Vec2 PlaceInShape();
    bool IsEmitting() const { return playing && (loop || time < delay + duration); }
    void End();
    float Unit() const; // of its lengths, in the space of the particles

    std::vector<Particle> live;
    Random random;
    float time = 0;
    float owed = 0; // part of a particle
    Vec2 lastOrigin;
    bool playing = false;
    long movedByHand = -10; // frame
};

} // namespace orbrush
