#pragma once

#include "engine/app/application.h"

namespace orbrush {

/// The first object of that name or path, in whatever scene it is.
inline Ref<Object> FindObject(std::string_view path) {
    Ref<Object> found;
    App().world.ForEachScene([&](Scene& scene) {
        if (!found)
            found = scene.root->FindBelow(path);
    });
    return found;
}

} // namespace orbrush
