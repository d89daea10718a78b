/*
 * Ties one member track of a clip to a real member below a root object and sets it for a given
 * time. The constructor finds the object and the member, then parses the text as the member's type
 * asks: a curve for numbers and opacity, a gradient for colours, timed steps for the rest. Apply
 * evaluates that and notifies the component. Failures are thrown, so whoever binds or applies must
 * be ready to catch them.
 */
#include "engine/motion/animator/bound_member.h"

#include "engine/base/text.h"
#include "engine/object/component_type.h"

#include <stdexcept>

namespace orbrush {
namespace {

template <class T> void Parse(T& value, std::string_view text) {
    std::string problem;
    if (!TypeOf<T>().Parse(&value, text, problem))
        throw std::runtime_error(problem);
}

} // namespace

BoundMember::BoundMember(Object& root, const Clip::MemberTrack& track)
    : object(track.path.empty() ? Ref<Object>(&root) : root.Find(track.path)) {
    if (!object)
        throw std::runtime_error("there is nothing at \"" + track.path + "\" below " + root.Path());
    // This belongs to the object itself, so component and member stay null, and Apply relies on
    // that.
    if (track.member == "active") {
        way = Active;
        ReadSteps(track.text);
        return;
    }
    FindMember(track.member);
    // Alpha must be asked first: FindMember has then bound a colour, which would otherwise be
    // parsed as a gradient.
    if (way == Alpha || member->type->kind == Kind::Number) {
        way = way == Alpha ? Alpha : Number;
        // A lone number such as "0.5" becomes "0:0.5", a curve with one key at time 0.
        Parse(curve, track.text.find(':') == std::string::npos ? "0:" + track.text : track.text);
    } else if (member->type == &TypeOf<Color>()) {
        way = Tint;
        Parse(gradient, track.text);
    } else {
        ReadSteps(track.text);
    }
}

/// "Image.fillAmount", or "sprite" of whichever component has one. "alpha" is a canvas group's, or else the
/// opacity of a picture's colour.
void BoundMember::FindMember(const std::string& name) {
    const size_t point = name.find('.');
    const std::string wanted = point == name.npos ? name : name.substr(point + 1);
    for (auto& each : object->Components()) {
        if (point != name.npos && each->GetType().name != name.substr(0, point))
            continue;
        if (const Member* found = each->GetType().record->FindMember(wanted)) {
            component = each.get();
            member = found;
            return;
        }
    }
    if (name != "alpha")
        throw std::runtime_error(object->Path() + " has no \"" + name + "\"");
    // Looks again for a colour and moves only its opacity. This ends after one round, since
    // "color" either is found or throws.
    FindMember("color");
    way = Alpha;
}

void BoundMember::ReadSteps(std::string_view text) {
    for (std::string_view part : Split(text, ' ')) {
        if (part.empty())
            continue;
        // "0:idle 0.5:open" gives two steps; a part without a colon starts at 0. Only the first
        // colon divides, so a value that has one itself needs a time before it.
        const size_t colon = part.find(':');
        float from = 0;
        if (colon != part.npos)
            Parse(from, part.substr(0, colon));
        steps.emplace_back(from, part.substr(colon == part.npos ? 0 : colon + 1));
    }
}

void BoundMember::Apply(float time) {
    // The object or the component may have gone since the track was bound.
    if (!object || (member && !component))
        return;
    void* value = member ? member->In(component.Get()) : nullptr;
    switch (way) {
    case Number:
        static_cast<const NumberType*>(member->type)->Set(value, curve.At(time));
        break;
    case Alpha:
        static_cast<Color*>(value)->a = curve.At(time);
        break;
    case Tint:
        *static_cast<Color*>(value) = gradient.At(time);
        break;
    case Active:
    case Steps: {
        // The last step in the list that has begun wins: with steps at 0 and 0.5, time 0.3 picks
        // the first and 0.7 the second. Before the first step nothing is set.
        int now = -1;
        for (size_t i = 0; i < steps.size(); ++i)
            if (steps[i].first <= time)
                now = int(i);
        if (now < 0 || now == shown)
            return;
        // Noted before the value is set, so a text that can't be parsed throws once and not again
        // in each step.
        shown = now;
        const std::string& text = steps[size_t(now)].second;
        // Returns because there is no component to notify below.
        if (way == Active)
            return object->SetActive(text == "true");
        std::string problem;
        if (!member->type->Parse(value, text, problem))
            throw std::runtime_error(problem);
        break;
    }
    }
    component->OnMembersChanged();
}

} // namespace orbrush
