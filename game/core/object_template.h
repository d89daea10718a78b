#pragma once

#include "engine/object/ref.h"

#include <string>
#include <string_view>

namespace orbrush {

class Object;

/// A screen or a part of one, to be copied as often as it is needed. False when there is none. As a member of a
/// component it is written by its path: prefabToSpawn="effects/StarBurst".
class ObjectTemplate {
public:
    ObjectTemplate() = default;
    explicit ObjectTemplate(std::string path) : path(std::move(path)) {}
    explicit operator bool() const { return !path.empty(); }
    bool operator==(const ObjectTemplate&) const = default;
    const std::string& Path() const { return path; }
    /// Below a parent, or in the active scene.
    Ref<Object> Copy(Object* parent = nullptr) const;

private:
    std::string path;
};

bool ParseText(ObjectTemplate& objectTemplate, std::string_view text, std::string& problem);
std::string FormatText(const ObjectTemplate& objectTemplate);

} // namespace orbrush
