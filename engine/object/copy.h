#pragma once

#include "engine/object/object.h"
#include "engine/reflect/type.h"

#include <functional>

namespace orbrush {

/// Calls for every reference in a value, however deep it lies in lists and records.
void VisitReferences(const Type& type, void* value,
                     const std::function<void(const ReferenceType&, void* reference)>& visit);

} // namespace orbrush
