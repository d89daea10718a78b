#pragma once

#include "engine/app/application.h"

#include <vector>

namespace orbrush {

/// The nearest of a scene's objects that has this name, or this path below it.
inline Ref<Object> FindObjectIn(Scene& scene, std::string_view path) {
    const size_t slash = path.find('/');
    std::vector<Object*> level;
    for (size_t i = 0; i < scene.RootCount(); ++i) {
        Object& root = scene.Root(i);
        level.push_back(&root);
        if (root.name != path.substr(0, slash))
            continue;
        if (slash == path.npos)
            return &root;
        if (const Ref<Object> found = root.Find(path.substr(slash + 1)))
            return found;
    }
    while (!level.empty()) {
        std::vector<Object*> next;
        for (Object* object : level) {
            if (const Ref<Object> found = object->Find(path))
                return found;
            for (size_t i = 0; i < object->ChildCount(); ++i)
                next.push_back(&object->Child(i));
        }
        level = std::move(next);
    }
    return nullptr;
}

/// The first such object, in whatever scene it is.
inline Ref<Object> FindObject(std::string_view path) {
    Ref<Object> found;
    App().world.ForEachScene([&](Scene& scene) {
        if (!found)
            found = FindObjectIn(scene, path);
    });
    return found;
}

} // namespace orbrush
