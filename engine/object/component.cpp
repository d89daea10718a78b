/*
 * Holds what components share whatever their class: the numbering of their kinds, the link to
 * their object, and the register that finds a kind by name. Routines and delays are passed on to
 * the world of the object's scene, so these calls throw when the component has no object.
 */
#include "engine/object/component_type.h"

#include "engine/object/object.h"
#include "engine/object/world.h"

#include <map>

namespace orbrush {

namespace {
// Set before any constructor runs, so kinds made during program start can count on it. The numbers
// have no gaps, and As uses them as an index.
int kinds = 0;
} // namespace

ComponentType::ComponentType(const std::type_info& type, Make make, const RecordType& (*record)(),
                             Steps steps, bool isDrawn)
    : number(kinds++), name(PlainTypeName(type.name())), make(make), record(&record()),
      fixedStep(steps.fixedStep), step(steps.step), lateStep(steps.lateStep), isDrawn(isDrawn) {}

int Component::KindNumber() const {
    return type->number;
}

void Component::Describe(Members& members) {
    members.Add("enabled", &Component::enabled);
}

Object& Component::GetObject() const {
    if (!object)
        ThrowNullReference(typeid(Object).name());
    return *object;
}

bool Component::IsActiveAndEnabled() const {
    return enabled && object && object->IsActiveInTree();
}

void Component::SetEnabled(bool on) {
    // Written even when the object is inactive or missing; the world hears of it only while the
    // object is active in the tree.
    enabled = on;
    if (object && object->activeInTree)
        on ? object->scene->GetWorld().Register(*this) : object->scene->GetWorld().Unregister(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    return GetObject().GetScene().GetWorld().StartRoutine(*this, std::move(routine));
}
void Component::StopRoutines() {
    GetObject().GetScene().GetWorld().StopRoutines(*this);
}
void Component::Delay(float seconds, std::function<void()> call) {
    GetObject().GetScene().GetWorld().Delay(*this, seconds, std::move(call));
}
void Component::CancelDelays() {
    GetObject().GetScene().GetWorld().CancelDelays(*this);
}

namespace {
// A static inside a function is made at the first call, so names can be added from other files'
// static objects in whatever order those are built.
std::map<std::string, ComponentTypeGetter, std::less<>>& Names() {
    static std::map<std::string, ComponentTypeGetter, std::less<>> names;
    return names;
}
} // namespace

void AddComponentType(const char* name, ComponentTypeGetter getter) {
    // A name that is added again replaces the getter before it.
    Names()[name] = getter;
}

const ComponentType* FindComponentType(std::string_view name) {
    auto found = Names().find(name);
    // The getter is called only here, so adding a name doesn't yet make its type.
    return found == Names().end() ? nullptr : &found->second();
}

std::vector<std::string> ComponentTypeNames() {
    std::vector<std::string> names;
    for (auto& [name, getter] : Names())
        names.push_back(name);
    return names;
}

} // namespace orbrush
