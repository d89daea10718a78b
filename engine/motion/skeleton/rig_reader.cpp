/*
 * Turns XML elements into a rig with its bones, looks and animations, or into a figure that varies
 * a rig. Names in the text are resolved to indices into `rig.bones` and `rig.looks`, so bones must
 * be known before looks, and both before animations. ReadRig therefore collects the bones first
 * and calls ReadLook on a second pass. ReadAnimations hands its elements to ReadAnimation, which
 * lets ReadBoneTracks and ReadLookTrack fill one animation before it goes into the rig. Mistakes
 * are told to Complain with the element they stand in.
 */
#include "engine/motion/skeleton/rig_reader.h"

#include "engine/base/text.h"
#include "engine/reflect/describe.h"

#include <algorithm>

namespace orbrush {
namespace {

// Pairs an attribute of a bone's element in an animation with the value it moves. ReadBoneTracks
// searches the table below, so a name that is missing there is refused.
struct ValueName {
    const char* name;
    BoneValue value;
};
constexpr ValueName VALUE_NAMES[] = {
    {"x", BoneValue::X},           {"y", BoneValue::Y},           {"angle", BoneValue::Angle},
    {"scaleX", BoneValue::ScaleX}, {"scaleY", BoneValue::ScaleY}, {"stretch", BoneValue::Stretch},
    {"alpha", BoneValue::Alpha},   {"front", BoneValue::Front},
};

} // namespace

// --- The rig

void RigReader::ReadRig(Rig& rig) {
    Expect(document.Root(), {"frame"});
    Read(document.Root(), "frame", rig.frame);
    // First pass: bones alone. A bone may hang on one that stands further down in the file, so
    // parents wait until all names are known.
    for (pugi::xml_node element : ElementsOf(document.Root())) {
        if (std::string_view(element.name()) != "bone")
            continue;
        Expect(element, {"name", "on", "at", "picture", "firm", "sway", "stiffness", "damping"});
        Bone bone;
        Read(element, "name", bone.name);
        // The bone's own name is the picture to begin with; this has to stand between the reading
        // of the name and of the attribute that may replace it.
        bone.picture = bone.name;
        Read(element, "picture", bone.picture);
        Read(element, "at", bone.joint);
        Read(element, "firm", bone.firm);
        Read(element, "sway", bone.sway);
        Read(element, "stiffness", bone.stiffness);
        Read(element, "damping", bone.damping);
        // A bone with a bad name is still added below. The second pass counts bone elements to
        // find their entries, and a gap would shift all later parents.
        if (bone.name.empty() || rig.FindBone(bone.name) >= 0)
            Complain(element, "a bone needs a name of its own");
        rig.bones.push_back(bone);
    }
    // Index of the bone whose element comes next. It matches the first pass because both go
    // through the same elements in the same order, and it needs `rig.bones` to have been empty at
    // the start.
    size_t next = 0;
    for (pugi::xml_node element : ElementsOf(document.Root())) {
        const std::string_view kind = element.name();
        if (kind == "bone") {
            const std::string parent = element.attribute("on").value();
            rig.bones[next].parent = rig.FindBone(parent);
            // No "on" gives an empty name, which is a bone without a parent and no mistake.
            if (!parent.empty() && rig.bones[next].parent < 0)
                Complain(element, "there is no bone \"" + parent + "\"");
            ++next;
        } else if (kind == "look") {
            ReadLook(element, rig);
        } else {
            Complain(element, "a rig has bones and looks, no \"" + std::string(kind) + "\"");
        }
    }
    // Must come last, since the parents are set only in the loop above.
    rig.MakeOrder();
}

// Each child element is a state: its "name" names the state, and its other attributes pair a bone
// with a picture. Those names differ from rig to rig, so they are checked here against the bones
// rather than by a fixed list.
void RigReader::ReadLook(pugi::xml_node element, Rig& rig) {
    Look look;
    Expect(element, {"name"});
    Read(element, "name", look.name);
    // Animations address bones and looks by element name alone, so a look called like a bone could
    // not be reached.
    if (look.name.empty() || rig.FindBone(look.name) >= 0)
        Complain(element, "a look needs a name that no bone has");
    for (pugi::xml_node each : ElementsOf(element)) {
        Look::State state;
        Read(each, "name", state.name);
        for (pugi::xml_attribute attribute : each.attributes()) {
            if (std::string_view(attribute.name()) == "name")
                continue;
            const int bone = rig.FindBone(attribute.name());
            if (bone < 0) {
                Complain(each, "there is no bone \"" + std::string(attribute.name()) + "\"");
                continue;
            }
            state.pictures.emplace_back(bone, attribute.value());
            // Gathers the bones that the states touch, each once. States with bones 2 and 5, then
            // 5 and 3, give 2, 5, 3.
            if (std::find(look.bones.begin(), look.bones.end(), bone) == look.bones.end())
                look.bones.push_back(bone);
        }
        look.states.push_back(std::move(state));
    }
    if (look.states.empty())
        return Complain(element, "a look needs at least one state");
    rig.looks.push_back(std::move(look));
}

// --- Animations

void RigReader::ReadAnimations(Rig& rig) {
    for (pugi::xml_node element : ElementsOf(document.Root())) {
        if (std::string_view(element.name()) == "animation")
            ReadAnimation(element, rig);
        else
            Complain(element, "there is no element <" + std::string(element.name()) + "> here");
    }
}

// Builds the animation apart from the rig and stores it at the end, so one that is refused for its
// name or length leaves the rig as it was.
void RigReader::ReadAnimation(pugi::xml_node element, Rig& rig) {
    Expect(element, {"name", "length", "loops"});
    Animation animation;
    bool loops = true; // whether its end runs into its beginning
    Read(element, "name", animation.name);
    Read(element, "length", animation.length);
    Read(element, "loops", loops);
    if (animation.name.empty() || animation.length < 0.01f || rig.FindAnimation(animation.name))
        return Complain(element, "an animation needs a name of its own and a length");
    for (pugi::xml_node each : ElementsOf(element)) {
        const std::string name = each.name();
        // The order of the tests decides what a name means: first an event, then a bone, then a
        // look.
        if (name == "event") {
            Expect(each, {"at", "name"});
            Animation::Notice notice{};
            Read(each, "at", notice.time);
            Read(each, "name", notice.name);
            animation.notices.push_back(notice);
        } else if (const int bone = rig.FindBone(name); bone >= 0) {
            ReadBoneTracks(each, bone, loops, animation);
        } else if (const int look = rig.FindLook(name); look >= 0) {
            ReadLookTrack(each, look, rig, animation);
        } else {
            Complain(each, "there is neither a bone nor a look \"" + name + "\"");
        }
    }
    // Sorted by time, whatever the order in the file; stable, so that events at the same moment
    // stay as written.
    std::stable_sort(animation.notices.begin(), animation.notices.end(),
                     [](auto& a, auto& b) { return a.time < b.time; });
    // The name is used as the key before the assignment moves the animation, name included, into
    // its place.
    rig.animations[animation.name] = std::move(animation);
}

// Makes one track of each attribute that has a known name and a readable curve. A faulty attribute
// is passed over and the others still count.
void RigReader::ReadBoneTracks(pugi::xml_node element, int bone, bool loops, Animation& animation) {
    for (pugi::xml_attribute attribute : element.attributes()) {
        const ValueName* found =
            std::find_if(std::begin(VALUE_NAMES), std::end(VALUE_NAMES),
                         [&](auto& each) { return each.name == std::string_view(attribute.name()); });
        if (found == std::end(VALUE_NAMES)) {
            Complain(element, "a bone has no \"" + std::string(attribute.name()) + "\"");
            continue;
        }
        Animation::Track track{bone, found->value, {}};
        // One number alone holds for the whole animation.
        const std::string text = std::string_view(attribute.value()).find(':') == std::string_view::npos
                                     ? "0:" + std::string(attribute.value())
                                     : attribute.value();
        std::string problem;
        if (!ParseText(track.curve, text, problem)) {
            Complain(element, std::string(attribute.name()) + ": " + problem);
            continue;
        }
        // The small allowance is for rounding: with a length of 1.2 a key at 1.2005 passes and one
        // at 1.21 is reported. The track is added either way.
        if (track.curve.Keys().back().time > animation.length + 0.001f)
            Complain(element, std::string(attribute.name()) + " has keys after the animation's end");
        if (loops)
            track.curve.Close();
        animation.tracks.push_back(std::move(track));
    }
}

/// "0:open 1.2:closed 1.3:open"
void RigReader::ReadLookTrack(pugi::xml_node element, int look, const Rig& rig, Animation& animation) {
    Expect(element, {"state"});
    Animation::LookTrack track{look, {}};
    // Two spaces in a row give an empty part, which is skipped. The states stay in the order in
    // which they are written.
    for (std::string_view part : Split(element.attribute("state").value(), ' ')) {
        if (part.empty())
            continue;
        const size_t colon = part.find(':');
        float time = 0;
        std::string problem;
        if (colon != part.npos && !TypeOf<float>().Parse(&time, part.substr(0, colon), problem))
            Complain(element, problem);
        // Without a colon the whole part is the state's name and its time stays 0, so "open" means
        // the same as "0:open".
        const std::string_view name = part.substr(colon == part.npos ? 0 : colon + 1);
        const int state = rig.looks[size_t(look)].FindState(name);
        if (state < 0)
            Complain(element, "\"" + std::string(name) + "\" is no state of " + rig.looks[size_t(look)].name);
        else
            track.states.emplace_back(time, state);
    }
    animation.looks.push_back(std::move(track));
}

// --- Figures

void RigReader::ReadFigure(Figure& figure) {
    Expect(document.Root(), {"rig", "pictures", "without"});
    Read(document.Root(), "pictures", figure.pictures);
    for (std::string_view part : Split(document.Root().attribute("without").value(), ' '))
        if (!part.empty())
            figure.without.emplace(part);
    // One entry for each bone of the rig, under the same index, so bones that the file doesn't
    // mention keep a default difference. The loop below writes by index and needs the full size.
    figure.differences.resize(figure.rig->bones.size());
    for (pugi::xml_node element : ElementsOf(document.Root())) {
        const int bone = figure.rig->FindBone(element.name());
        if (bone < 0) {
            Complain(element, "there is no bone \"" + std::string(element.name()) + "\"");
            continue;
        }
        Expect(element, {"moved", "scale", "picture"});
        Read(element, "moved", figure.differences[size_t(bone)].moved);
        Read(element, "scale", figure.differences[size_t(bone)].scale);
        Read(element, "picture", figure.differences[size_t(bone)].picture);
    }
}

} // namespace orbrush
