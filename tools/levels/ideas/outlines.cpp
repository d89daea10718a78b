// Forms in a box from -1 to 1. A board is 11 cells wide, so each must read with five or six cells.

#include "tools/levels/ideas/draw.h"

#include <cmath>

namespace orbrush::levels {
namespace {

// y grows downwards: the half-width goes from 0.4 at the top to 0.91 at y = 0.7, and the rim below
// takes the full width.
bool Bell(float x, float y) {
    return std::abs(x) <= (y > 0.7f ? 1.0f : 0.4f + 0.3f * (y + 1));
}
bool Drop(float x, float y) {
    return y < 0 ? std::abs(x) < 0.2f + 0.75f * (y + 1) : std::hypot(x, y) < 1.03f;
}
bool Hourglass(float x, float y) {
    return std::abs(x) < 0.3f + 0.75f * std::abs(y);
}
bool Cross(float x, float y) {
    return std::abs(x) < 0.4f || std::abs(y) < 0.4f;
}
bool Triangle(float x, float y) {
    return std::abs(x) < 0.2f + 0.45f * (y + 1);
}
// The left half is a slab that ends higher towards the wall, at y = -0.3 for x = -1; the right
// half is round.
bool Lopsided(float x, float y) {
    return x < 0 ? y < 0.2f + x * 0.5f || x > -0.25f : std::hypot(x, y) < 1.1f;
}
// 6.3 is about one full turn, so the strips below the solid top centre on x = -1, 0 and 1.
bool Pendants(float x, float y) {
    return y < -0.2f || std::cos(x * 6.3f) > 0.2f;
}
bool Hammock(float x, float y) {
    float sag = 0.5f - x * x;
    return y >= -1 + 0.2f * std::abs(x) && y < sag + 0.35f;
}
bool Arrow(float x, float y) {
    return y < 0 ? std::abs(x) < 0.45f : std::abs(x) < 1.05f - y;
}
// The factor 0.87 stretches the dome so that it still reaches y = -1 from its base at 0.15.
bool Umbrella(float x, float y) {
    return y < 0.15f ? std::hypot(x, (y - 0.15f) * 0.87f) < 1.03f : std::abs(x) < 0.22f;
}
bool Mushroom(float x, float y) {
    return y < 0 ? std::hypot(x, y) < 1.03f : std::abs(x) < 0.45f;
}
bool Anvil(float x, float y) {
    return y < -0.3f || (y > 0.55f ? std::abs(x) < 0.8f : std::abs(x) < 0.35f);
}
// The tail starts at x = 0.3, inside the body, which ends near 0.55, so the two stay joined.
bool Fish(float x, float y) {
    return std::hypot((x + 0.25f) / 0.78f, y) < 1.02f || (x > 0.3f && std::abs(y) < (x - 0.2f) * 1.2f);
}
bool Stripe(float x, float y) {
    return std::abs(y + x * 0.45f) < 0.6f;
}

} // namespace

// A radius above 1 keeps cells at the very edge: at x = 1, those with y up to about 0.35 either
// way.
bool Ball(float x, float y) {
    return std::hypot(x, y) < 1.06f;
}
// Mirrored lobes; the strip between them fills the gap but leaves a notch above y = -0.7.
bool Heart(float x, float y) {
    x = std::abs(x);
    return y < -0.2f ? std::hypot(x - 0.5f, y + 0.35f) < 0.62f || (x < 0.25f && y > -0.7f)
                     : x < 1.05f - 0.9f * (y + 0.2f);
}
bool Boat(float x, float y) {
    return std::abs(x) <= 1 - 0.45f * std::max(0.0f, y + 0.4f) || (y < -0.4f && std::abs(x) <= 1);
}
bool Cloud(float x, float y) {
    return std::hypot(x, (y + 0.1f) * 0.9f) < 0.72f ||
           std::hypot(std::abs(x) - 0.6f, (y - 0.25f) * 0.8f) < 0.45f;
}
bool Wedge(float x, float y) {
    return std::abs(x) < 0.2f + 0.45f * (1 - y);
}
bool Diamond(float x, float y) {
    return std::abs(x) + std::abs(y) < 1.12f;
}
// Sets no limit itself, so the caller must bound x and y, as Bands does.
bool Box(float x, float y) {
    return true;
}
bool Ring(float x, float y) {
    float r = std::hypot(x, y);
    return r < 1.08f && r > 0.45f;
}

// Built on the first call; the reference stays valid afterwards. Forms in the unnamed namespace
// reach other files only through this list and WideForms.
const std::vector<Outline>& Baskets() {
    static const std::vector<Outline> ALL = {Ball,  Diamond,   Heart, Boat,     Bell,     Drop,
                                             Cloud, Box,       Cross, Triangle, Wedge,    Ring,
                                             Arrow, Hourglass, Fish,  Anvil,    Mushroom, Lopsided};
    return ALL;
}

const std::vector<Outline>& WideForms() {
    static const std::vector<Outline> ALL = {Ball,    Boat,     Hammock, Pendants, Cloud, Box,      Wedge,
                                             Diamond, Umbrella, Heart,   Stripe,   Fish,  Triangle, Anvil};
    return ALL;
}

} // namespace orbrush::levels
