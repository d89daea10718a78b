/*
 * Plays one clip at a time on a root object and what is below it, blending from where the last one
 * had moved things. Play sets the clip and resets the times; Step moves time on, gathers the calls
 * that came due, applies the clip and then makes those calls. Placement is written as a rest
 * combined with the clip's change. The paths of a clip are looked up when it is first bound, and
 * its Binding holds indices into allMoved, so entries there must keep their positions while
 * bindings exist.
 */
#include "engine/motion/animator/clip_stage.h"

#include "engine/base/log.h"
#include "engine/motion/animator/bound_member.h"
#include "engine/motion/ease.h"
#include "engine/object/guard.h"
#include "engine/scene/template_builder.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

constexpr float HAIR = 0.0001f; // times are sums of many steps
// The neutral change, in the order of PlaceValue: 0 for what is added to the rest, 1 for the two
// scales that multiply it.
constexpr std::array<float, PLACE_VALUES> UNCHANGED{0, 0, 0, 0, 0, 0, 1, 1};

/// On a canvas from its anchor, so that a thing may be laid out anew while it moves.
std::array<float, PLACE_VALUES> PlacementOf(const Object& object) {
    const Vec3 local = object.LocalPosition(), angles = object.LocalAngles(), scale = object.LocalScale();
    const Vec2 place = object.HasRect() ? object.AnchoredPosition() : local.XY();
    return {place.x, place.y, local.z, angles.x, angles.y, angles.z, scale.x, scale.y};
}

void Place(Object& object, const std::array<float, PLACE_VALUES>& values) {
    if (object.HasRect()) {
        object.SetAnchoredPosition({values[0], values[1]});
        if (Vec3 local = object.LocalPosition(); local.z != values[2])
            object.SetLocalPosition({local.x, local.y, values[2]});
    } else {
        object.SetLocalPosition({values[0], values[1], values[2]});
    }
    object.SetLocalAngles({values[3], values[4], values[5]});
    // No clip value stands for the scale in z, so the object keeps its own.
    object.SetLocalScale({values[6], values[7], object.LocalScale().z});
}

} // namespace

ClipStage::ClipStage(Object& root) : root(&root) {}
ClipStage::~ClipStage() = default;

void ClipStage::Play(std::shared_ptr<const Clip> next, float newBlend) {
    clip = std::move(next);
    blend = newBlend;
    time = blended = 0;
    // Below 0, so that a call at time 0 still counts as due.
    told = -1;
    passes = 0;
    // The change holds the blended values last applied, so a clip that breaks into an unfinished
    // blend goes on from there without a jump.
    for (Moved& moved : allMoved)
        moved.from = moved.change;
    if (clip)
        for (BoundMember& member : BindingOf(clip)->members)
            member.Restart();
}

int ClipStage::FindMoved(const std::string& path) {
    Ref<Object> object = path.empty() ? root : root->Find(path);
    if (!object)
        return -1;
    // One entry for each object, even when several clips or paths lead to it; two entries would
    // take each other's writes for a new rest.
    for (size_t i = 0; i < allMoved.size(); ++i)
        if (allMoved[i].object == object)
            return int(i);
    allMoved.push_back({object, {}, {}, UNCHANGED, UNCHANGED});
    return int(allMoved.size()) - 1;
}

std::shared_ptr<ClipStage::Binding> ClipStage::BindingOf(const std::shared_ptr<const Clip>& wanted) {
    std::shared_ptr<Binding>& binding = bindings[wanted];
    if (binding)
        return binding;
    binding = std::make_shared<Binding>();
    for (const Clip::PlaceTrack& track : wanted->places) {
        // A missing object is entered as -1 and not left out, because Apply pairs this list with
        // the clip's places by index.
        binding->moved.push_back(FindMoved(track.path));
        if (binding->moved.back() < 0)
            LogOnce(LogLevel::Error, "the clip " + wanted->name + " finds nothing at \"" + track.path +
                                         "\" below " + root->Path());
    }
    for (const Clip::MemberTrack& track : wanted->members)
        try {
            binding->members.emplace_back(*root, track);
        } catch (const std::exception& error) {
            LogOnce(LogLevel::Error, track.where + ": " + error.what());
        }
    return binding;
}

void ClipStage::Step(float seconds) {
    blended += seconds;
    // Copies, since what Apply or an earlier call sets off may let go of the clip they stand in.
    std::vector<Clip::Call> due;
    if (clip && clip->length > 0) {
        auto collect = [&](float until) {
            for (const Clip::Call& call : clip->calls)
                if (call.time > told && call.time <= until + HAIR)
                    due.push_back(call);
            // The next span begins where this one ended, hair included. A call at 0.5 taken at
            // time 0.49995 is therefore not taken again.
            told = until + HAIR;
        };
        time += seconds;
        // One long step may pass the end several times. With length 1, time 0.9 and a step of 0.3,
        // it collects up to 1, starts again at 0.2 and then collects from 0 to 0.2. The max
        // catches a time that was a hair short of the end.
        for (; clip->loop && time >= clip->length - HAIR; time = std::max(0.0f, time - clip->length)) {
            collect(clip->length);
            told = -1;
            ++passes;
        }
        // Set to the exact length, because IsOver compares without the hair.
        if (time >= clip->length - HAIR)
            time = clip->length;
        collect(time);
    }
    Apply();
    RunCalls(due);
}

void ClipStage::Apply() {
    // Objects that the present clip doesn't move thus go back to their rest, over the blend if
    // there is one.
    for (Moved& moved : allMoved)
        moved.change = UNCHANGED;
    std::shared_ptr<Binding> binding; // may be dropped by what the members set off
    // With every at 0.5, a time of 1.3 is shown as 1.0. Only the picture is held back; calls
    // follow the full time.
    const float shown =
        clip && clip->every > 0 ? std::floor((time + HAIR) / clip->every) * clip->every : time;
    if (clip) {
        binding = BindingOf(clip);
        for (size_t i = 0; i < clip->places.size(); ++i)
            if (binding->moved[i] >= 0)
                allMoved[size_t(binding->moved[i])].change[size_t(clip->places[i].value)] =
                    clip->places[i].curve.At(shown);
    }
    // A blend of 0 gives 1 and is never divided by. With a blend of 0.4, after 0.1 seconds the
    // ease is taken at 0.25.
    const float part = blended < blend ? orbrush::Apply(Ease::InOutSine, blended / blend) : 1;
    for (Moved& moved : allMoved) {
        for (size_t i = 0; i < PLACE_VALUES; ++i)
            moved.change[i] = Lerp(moved.from[i], moved.change[i], part);
        Write(moved);
    }
    // Members aren't blended; they take the clip's value from the start.
    if (binding)
        for (BoundMember& member : binding->members)
            Guarded("a clip", [&] { member.Apply(shown); });
}

void ClipStage::Write(Moved& moved) {
    if (!moved.object)
        return;
    const Values now = PlacementOf(*moved.object);
    Values next = now;
    for (size_t i = 0; i < PLACE_VALUES; ++i) {
        // With a rest of 10 and a change of 5 the object is put at 15. If it is found at 20 next
        // time, 20 becomes the rest and it goes to 25.
        if (!moved.isKnown || now[i] != moved.written[i])
            moved.rest[i] = now[i]; // somebody else has put it there
        next[i] = IsScale(int(i)) ? moved.rest[i] * moved.change[i] : moved.rest[i] + moved.change[i];
    }
    if (next != now)
        Place(*moved.object, next);
    // Read back instead of copied from next: should the object report a value slightly
    // differently, that must not pass for somebody else's move.
    moved.written = PlacementOf(*moved.object);
    moved.isKnown = true;
}

void ClipStage::ReturnToRest() {
    // This also sets the blend to 0, so Apply writes the plain rest at once.
    Play(nullptr);
    Apply();
    // Both must go together, as the bindings hold indices into this list.
    allMoved.clear();
    bindings.clear();
}

void ClipStage::RunCalls(const std::vector<Clip::Call>& due) {
    for (const Clip::Call& call : due) {
        // Asked before each call, because the one before may have removed the root.
        if (!root)
            return;
        const BoundCall found = TemplateBuilder::FindCall(*root, call.text);
        if (found.target)
            BoundCalls{{found}}.Call();
        else
            LogOnce(LogLevel::Error,
                    call.where + ": nothing near " + root->Path() + " can do \"" + call.text + "\"");
    }
}

} // namespace orbrush
