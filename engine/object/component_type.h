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
    ComponentType();
    const int number; // counts the kinds, from 0
    std::string name;
    std::unique_ptr<Component> (*make)() = nullptr;
    const RecordType* record = nullptr;
    bool fixedStep = false, step = false, lateStep = false;
    bool isDrawn = false; // a DrawPart: asked in each frame, so it must be known without a cast
};

/// A class that doesn't override a hook still has the pointer type of Component's.
template <class T> ComponentType MakeComponentType(std::string name) {
    ComponentType type;
    type.name = std::move(name);
    if constexpr (std::is_default_constructible_v<T>)
        type.make = []() -> std::unique_ptr<Component> { return std::unique_ptr<Component>(new T()); };
    type.record = &RecordOf<T>();
    using Hook = void (Component::*)();
    type.fixedStep = !std::is_same_v<decltype(&T::OnFixedStep), Hook>;
    type.step = !std::is_same_v<decltype(&T::OnStep), Hook>;
    type.lateStep = !std::is_same_v<decltype(&T::OnLateStep), Hook>;
    type.isDrawn = std::is_base_of_v<DrawPart, T>;
    return type;
}

template <class T> const ComponentType& ComponentTypeOf() {
    static const ComponentType type = MakeComponentType<T>(PlainTypeName(typeid(T).name()));
    return type;
}

using ComponentTypeGetter = const ComponentType& (*)();
void AddComponentType(const char* name, ComponentTypeGetter getter);
const ComponentType* FindComponentType(std::string_view name);

/// Makes a component known to templates: `static const ComponentName<Panel> PANEL("Panel");` in its .cpp
/// file.
template <class T> struct ComponentName {
    explicit ComponentName(const char* name) { AddComponentType(name, &ComponentTypeOf<T>); }
};

} // namespace orbrush
