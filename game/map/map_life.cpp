#include "game/map/map_life.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"

#include <cmath>
#include <map>
#include <string_view>

namespace orbrush {
namespace {

const ComponentName<MapLife> MAP_LIFE("MapLife");

constexpr float NEARNESS = 0.1f; // by how much faster than the ground near things pass
constexpr float MARGIN = 2;      // beyond the view, in units

using Pose = MapLife::Pose;

/// A swing from -1 to 1 and back.
float Swing(float time, float seconds) {
    return std::sin(time * 2 * PI / seconds);
}
/// The part of a round that is over, from 0 to 1.
float Round(float time, float seconds) {
    return std::fmod(time, seconds) / seconds;
}
/// Comes and goes: 0 at both ends of a round.
float ComeAndGo(float part) {
    return std::sin(part * PI);
}
/// A hop in the last part of a round, else 0.
float Hop(float part, float length) {
    return part < 1 - length ? 0 : std::abs(std::sin((part - 1 + length) / length * PI));
}

Pose Sails(float t) {
    return {.angle = -360 * Round(t, 12)};
}
Pose Smoke(float t) {
    const float part = Round(t, 4.5f);
    return {.shift = {0.12f * part, 0.6f * part},
            .scale = Vec2{1, 1} * (0.6f + 0.6f * part),
            .alpha = ComeAndGo(part)};
}
Pose Wave(float t) {
    const float part = Round(t, 4);
    return {.shift = {0.2f * part - 0.1f, 0}, .alpha = ComeAndGo(part)};
}
Pose Glint(float t) {
    const float light = ComeAndGo(Round(t, 2.3f));
    return {.scale = Vec2{1, 1} * (0.5f + 0.5f * light), .alpha = light};
}
Pose Foam(float t) {
    return {.scale = {1 + 0.05f * Swing(t, 1.3f), 1 + 0.07f * Swing(t + 0.3f, 1.3f)}};
}
Pose Boat(float t) {
    return {.shift = {0.5f * Swing(t, 26), 0}, .angle = 3 * Swing(t, 3.4f)};
}
Pose Duck(float t) {
    return {.shift = {0.5f * Swing(t, 19), 0.01f * Swing(t, 1.7f)}, .angle = 3 * Swing(t, 2.4f)};
}
Pose Whale(float t) {
    // Dives now and then.
    const float part = Round(t, 16), down = part < 0.75f ? 0 : ComeAndGo((part - 0.75f) * 4);
    return {.shift = {0.5f * Swing(t, 32), -0.3f * down},
            .angle = 3 * Swing(t, 4),
            .alpha = 1 - std::min(1.0f, down * 1.6f)};
}
Pose Sheep(float t) {
    const float hop = Hop(Round(t, 5), 0.14f);
    return {.shift = {0, 0.1f * hop}, .scale = {1 - 0.04f * hop, 1 + 0.06f * hop}};
}
Pose Butterfly(float t) {
    return {.shift = {0.35f * Swing(t, 5.3f), 0.2f * Swing(t, 3.1f) + 0.06f * Swing(t, 0.9f)},
            .angle = 12 * Swing(t, 2.3f),
            .scale = {0.65f + 0.35f * Swing(t, 0.28f), 1}};
}
Pose Falling(float t) {
    const float part = Round(t, 6);
    return {.shift = {0.25f * Swing(t, 2.9f), 1 - 2 * part},
            .angle = 40 * Swing(t, 2.9f),
            .alpha = std::min(1.0f, 3 * ComeAndGo(part))};
}
Pose Cloud(float t) {
    return {.shift = {0.35f * Swing(t, 40), 0}};
}
Pose Balloon(float t) {
    return {.shift = {0.3f * Swing(t, 34), 0.12f * Swing(t, 6)}, .angle = 2 * Swing(t, 6)};
}
/// Crosses the whole map, and comes back from the other side.
Pose Gull(float t) {
    return {.shift = {-6 + 12 * Round(t, 30), 0.3f * Swing(t, 5)}, .scale = {1, 1 + 0.12f * Swing(t, 0.7f)}};
}

MapLife::Motion MotionOf(std::string_view name) {
    static const std::map<std::string_view, MapLife::Motion> motions{
        {"Sails", Sails},         {"Smoke", Smoke},       {"Wave", Wave},       {"Glint", Glint},
        {"Foam", Foam},           {"Sailboat", Boat},     {"RowingBoat", Boat}, {"Duck", Duck},
        {"Whale", Whale},         {"Sheep", Sheep},       {"Leaf", Falling},    {"Flake", Falling},
        {"Cloud", Cloud},         {"CloudShadow", Cloud}, {"Balloon", Balloon}, {"Gull", Gull},
        {"Butterfly", Butterfly}, {"Penguin", Duck},      {"Robin", Sheep}};
    const auto found = motions.find(name);
    return found == motions.end() ? nullptr : found->second;
}

} // namespace

void MapLife::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, MapLife, life, near);
}

void MapLife::OnStarted() {
    for (const Ref<Object>& group : life)
        Collect(*group);
    Collect(*near);
}

/// A cloud and its shadow have the same x, and so the same lead.
void MapLife::Collect(const Object& group) {
    for (size_t i = 0; i < group.ChildCount(); ++i) {
        Object& object = group.Child(i);
        const Motion motion = MotionOf(object.name);
        if (!motion)
            continue;
        const Vec3 place = object.LocalPosition();
        const Ref<SpriteRenderer> renderer = object.Get<SpriteRenderer>();
        renderer->smooth = true;
        things.push_back(
            {&object, renderer, motion, place, object.LocalScale(), std::fmod((place.x + 4) * 37.7f, 60.0f)});
    }
}

void MapLife::OnLateStep() {
    const Ref<Camera> camera = Camera::Main();
    const float middle = GetObject().ToLocal(camera->GetObject().Position().XY()).y;
    const float reach = camera->halfHeight / GetObject().ToWorld().d + MARGIN;
    near->SetLocalPosition({0, -middle * NEARNESS});
    const float now = float(std::fmod(App().clock.gameTime, 3600)) + 60;
    for (const Thing& thing : things) {
        if (std::abs(thing.place.y - middle) > reach)
            continue;
        const Pose pose = thing.motion(now + thing.lead);
        thing.object->SetLocalPosition(thing.place + Vec3(pose.shift));
        thing.object->SetLocalAngles({0, 0, pose.angle});
        thing.object->SetLocalScale({thing.scale.x * pose.scale.x, thing.scale.y * pose.scale.y, 1});
        thing.renderer->color.a = pose.alpha;
    }
}

} // namespace orbrush
