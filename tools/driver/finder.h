#pragma once

#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

/// What a script means by PlayButton, SettingsPopUp/CloseButton or "Play": the thing of that name, path or
/// shown text that can be seen; null when none can.
Ref<Object> FindSeen(const std::string& thing);

/// The text that an object shows, with that of everything on it.
std::string ShownText(const Object& object);

/// Where a touch is answered, and by what: each thing once, from the lowest to the topmost.
struct PressPlace {
    Ref<Object> thing;
    Vec2 pixels;
};
std::vector<PressPlace> FindPressPlaces();

/// Everything that can be seen: names, places and texts, a line each. Without `all`, only what can be
/// pressed or read.
std::string DescribeScreen(bool all);

} // namespace orbrush
