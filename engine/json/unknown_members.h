#pragma once

#include "engine/json/json.h"

#include <string>
#include <vector>

namespace orbrush {

class Type;

/// Names in the JSON for which the type has no member. Reading passes over them, since saved records may come
/// from another version; in a file of our own they are mistakes.
std::vector<std::string> UnknownMembers(const Json& json, const Type& type);

} // namespace orbrush
