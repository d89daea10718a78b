/*
 * Turns XML elements into clips and state machines, adding complaints to a list and reading on
 * where it can. In a clip, the attributes of an <at> become curves for placement or plain text for
 * other members, and each <call> becomes a timed call. In a machine, parameters and states are
 * read before the ways, which refer to them by index. A state either takes a clip by name from
 * AnimatorFiles or holds its own movement, which goes through the same ReadClip as a clip file.
 */
#include "engine/motion/animator/animator_reader.h"

#include "engine/base/text.h"

#include <algorithm>

namespace orbrush {
namespace {

struct ValueName {
    const char* name;
    std::initializer_list<PlaceValue> values;
};
// A name listed here moves the placement; any other attribute of an <at> is taken for a member.
// "scale" gives the same curve to both axes.
const ValueName VALUE_NAMES[] = {
    {"x", {PlaceValue::X}},
    {"y", {PlaceValue::Y}},
    {"z", {PlaceValue::Z}},
    {"angle", {PlaceValue::Angle}},
    {"angleX", {PlaceValue::AngleX}},
    {"angleY", {PlaceValue::AngleY}},
    {"scale", {PlaceValue::ScaleX, PlaceValue::ScaleY}},
    {"scaleX", {PlaceValue::ScaleX}},
    {"scaleY", {PlaceValue::ScaleY}},
};

} // namespace

// --- Clips

void AnimatorReader::ReadClip(pugi::xml_node element, Clip& clip) {
    Read(element, "length", clip.length);
    Read(element, "loop", clip.loop);
    Read(element, "every", clip.every);
    if (clip.length < 0.01f)
        Complain(element, "a clip needs a length");
    for (pugi::xml_node each : ElementsOf(element)) {
        const std::string_view kind = each.name();
        if (kind == "at") {
            ReadTracks(each, clip);
        } else if (kind == "call") {
            Expect(each, {"at", "do"});
            // The time is 0 until "at" is read. The place in the file goes along because the text
            // is only looked up when the call is made.
            Clip::Call call{0, each.attribute("do").value(), document.PlaceOf(each)};
            Read(each, "at", call.time);
            clip.calls.push_back(std::move(call));
        } else {
            Complain(each, "a clip moves what is <at> a path and makes a <call>, there is no <" +
                               std::string(kind) + ">");
        }
    }
    // ClipStage makes calls in list order without sorting them. The sort is stable, so calls at
    // the same time keep their order in the file.
    std::stable_sort(clip.calls.begin(), clip.calls.end(), [](auto& a, auto& b) { return a.time < b.time; });
}

void AnimatorReader::ReadTracks(pugi::xml_node element, Clip& clip) {
    const std::string path = element.attribute("path").value();
    for (pugi::xml_attribute attribute : element.attributes()) {
        const std::string name = attribute.name();
        if (name == "path")
            continue;
        const ValueName* found = std::find_if(std::begin(VALUE_NAMES), std::end(VALUE_NAMES),
                                              [&](auto& each) { return each.name == name; });
        if (found == std::end(VALUE_NAMES)) {
            // Whether such a member exists and what type it has shows only when the clip is bound
            // to an object, so the text stays unparsed. The place in the file lets ClipStage
            // report a failure then.
            clip.members.push_back({path, name, attribute.value(), document.PlaceOf(element)});
            continue;
        }
        Curve curve;
        Read(element, attribute.name(), curve);
        // ReadClip must have read the loop flag before it comes to the tracks, or this would see
        // the default.
        if (clip.loop)
            curve.Close();
        for (PlaceValue value : found->values)
            clip.places.push_back({path, value, curve});
    }
}

// --- State machines

void AnimatorReader::ReadStates(StateMachine& machine) {
    for (pugi::xml_node each : ElementsOf(document.Root())) {
        const std::string_view kind = each.name();
        if (kind == "trigger")
            ReadParameter(each, AnimatorParameter::Trigger, machine);
        else if (kind == "bool")
            ReadParameter(each, AnimatorParameter::Bool, machine);
        else if (kind == "int")
            ReadParameter(each, AnimatorParameter::Int, machine);
        else if (kind == "state")
            ReadState(each, machine);
        else if (kind != "go")
            Complain(each, "there is no <" + std::string(kind) + "> here");
    }
    // A second pass, because a way stores the indices of its states and parameters. So a <go> may
    // stand above the <state> it leads to.
    for (pugi::xml_node each : document.Root().children("go"))
        ReadWay(each, machine);
    if (machine.states.empty())
        Complain(document.Root(), "an animator needs at least one state");
}

void AnimatorReader::ReadParameter(pugi::xml_node element, AnimatorParameter::Kind kind,
                                   StateMachine& machine) {
    Expect(element, {"name", "start"});
    AnimatorParameter parameter{kind, element.attribute("name").value()};
    // A bool is read as true or false but kept as 1 or 0, since all parameter values are whole
    // numbers.
    if (kind == AnimatorParameter::Bool) {
        bool on = false;
        Read(element, "start", on);
        parameter.start = on;
    } else {
        Read(element, "start", parameter.start);
    }
    // Checked before the parameter is added, or it would find itself. The complaint doesn't keep
    // it out of the list.
    if (parameter.name.empty() || machine.FindParameter(parameter.name) >= 0)
        Complain(element, "it needs a name of its own");
    machine.parameters.push_back(std::move(parameter));
}

void AnimatorReader::ReadState(pugi::xml_node element, StateMachine& machine) {
    Expect(element, {"name", "clip", "speed", "length", "loop"});
    StateMachine::State state;
    Read(element, "name", state.name);
    Read(element, "speed", state.speed);
    if (state.name.empty() || machine.FindState(state.name) >= 0)
        Complain(element, "a state needs a name of its own");
    // A named clip wins over a length written on the state. If it can't be used, the state stays
    // with a null clip and only waits, so ways to it still find their target.
    if (pugi::xml_attribute clip = element.attribute("clip")) {
        state.clip = files.FindClip(clip.value());
        if (!state.clip)
            Complain(element, "the clip \"" + std::string(clip.value()) + "\" can't be used");
    } else if (element.attribute("length")) {
        // The <state> element itself serves as the clip element: its length, loop and children are
        // read as those of a clip file would be.
        auto own = std::make_shared<Clip>();
        own->name = state.name;
        ReadClip(element, *own);
        state.clip = own;
    } else if (!ElementsOf(element).empty()) {
        // With neither clip nor length the state only waits, and its children would be dropped
        // without a word.
        Complain(element, "a state that moves something needs a length");
    }
    machine.states.push_back(std::move(state));
}

void AnimatorReader::ReadWay(pugi::xml_node element, StateMachine& machine) {
    Expect(element, {"from", "to", "when", "after", "blend"});
    StateMachine::Way way;
    const std::string from = element.attribute("from").value(), to = element.attribute("to").value();
    way.from = machine.FindState(from);
    way.to = machine.FindState(to);
    // An empty "from" gives -1, which means from all states, and passes. A "from" that names an
    // unknown state also gives -1 but is refused, or a misspelt name would turn into a way from
    // everywhere.
    if (way.to < 0 || (way.from < 0 && !from.empty()))
        return Complain(element, "there is no state \"" + (way.to < 0 ? to : from) + "\"");
    Read(element, "blend", way.blend);
    // "end" is taken out first because "after" is otherwise read as a number of seconds.
    way.atEnd = std::string_view(element.attribute("after").value()) == "end";
    if (!way.atEnd)
        Read(element, "after", way.after);
    // Empty parts are skipped, so "Touch; Count>3;" gives two conditions.
    for (std::string_view text : Split(element.attribute("when").value(), ';'))
        if (!Trim(text).empty())
            ReadCondition(element, Trim(text), machine, way);
    // Without any of these the way would be open at once. A way whose only condition couldn't be
    // read also ends here, unless it has an "after".
    if (way.conditions.empty() && !way.atEnd && way.after < 0)
        return Complain(element, "a way needs \"when\" or \"after\"");
    machine.ways.push_back(std::move(way));
}

/// "Touch", "Show=true", "Count>3"
void AnimatorReader::ReadCondition(pugi::xml_node element, std::string_view text, StateMachine& machine,
                                   StateMachine::Way& way) {
    const size_t sign = text.find_first_of("=!<>");
    const std::string_view name = Trim(text.substr(0, sign));
    // A bare name such as "Touch" keeps this default and means Touch=1, the value that SetTrigger
    // and SetBool with true store.
    StateMachine::Condition condition{machine.FindParameter(name), '=', 1};
    if (condition.parameter < 0)
        return Complain(element, "there is no trigger, bool or int \"" + std::string(name) + "\"");
    if (sign != text.npos) {
        // In "Count>3" the sign is at 5, so the name is "Count", the comparison '>' and the value
        // 3. The sign is a single character.
        condition.comparison = text[sign];
        const std::string_view value = Trim(text.substr(sign + 1));
        std::string problem;
        // "Show=true" compares with 1 and "Show=false" with 0, matching how bool parameters are
        // stored.
        if (value == "true" || value == "false")
            condition.value = value == "true";
        else if (!TypeOf<int>().Parse(&condition.value, value, problem))
            return Complain(element, problem);
    }
    way.conditions.push_back(condition);
}

} // namespace orbrush
