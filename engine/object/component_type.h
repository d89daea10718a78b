#pragma once

#include "engine/object/component.h"
#include "engine/reflect/describe.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

class DrawPart;

/// A kind of component: its name in templates, how one is made, its members, and which steps it wants.
struct ComponentType {
    using Make = std::unique_ptr<Component> (*)(); // null where nobody can
    struct Steps {
        bool fixedStep, step, lateStep;
    };
    ComponentType(const std::type_info& type, Make make, const RecordType& (*record)(), Steps steps,
                  bool isDrawn);
    const int number; // counts the kinds, from 0
    const std::string name;
    const Make make;
    const RecordType* const record;
    const bool fixedStep, step, lateStep;
    const bool isDrawn; // a DrawPart: asked in each frame, so it must be known without a cast
};

template <class T> std::unique_ptr<Component> MakeComponent() {
    return std::unique_ptr<Component>(new T());
}

template <class T> const ComponentType& ComponentTypeOf() {
    // A class that doesn't override a step still has the pointer type of Component's.
    using None = void (Component::*)();
    constexpr ComponentType::Steps STEPS{!std::is_same_v<decltype(&T::OnFixedStep), None>,
                                         !std::is_same_v<decltype(&T::OnStep), None>,
                                         !std::is_same_v<decltype(&T::OnLateStep), None>};
    constexpr ComponentType::Make MAKE = [] {
        if constexpr (std::is_default_constructible_v<T>)
            return &MakeComponent<T>;
        else
            return nullptr;
    }();
    static const ComponentType type(typeid(T), MAKE, &RecordOf<T>, STEPS, std::is_base_of_v<DrawPart, T>);
    return type;
}

using ComponentTypeGetter = const ComponentType& (*)();
void AddComponentType(const char* name, ComponentTypeGetter getter);
const ComponentType* FindComponentType(std::string_view name);
std::vector<std::string> ComponentTypeNames();

/// Makes a component known to templates: `static const ComponentName<Panel> PANEL("Panel");` in its .cpp
/// file.
template <class T> struct ComponentName {
    explicit ComponentName(const char* name) { AddComponentType(name, &ComponentTypeOf<T>); }
};

} // namespace orbrush
