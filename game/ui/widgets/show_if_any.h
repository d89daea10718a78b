#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// For objects that a template may leave out.
inline void ShowIfAny(const Ref<Object>& object, bool on) {
    if (object)
        object->SetActive(on);
}

} // namespace orbrush
