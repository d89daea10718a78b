#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"

#include <string>
#include <string_view>

/// How vectors and colours stand in templates: "10 -5", "0 0 2.5", "#FFCC00".
namespace orbrush {

bool ParseText(Vec2& value, std::string_view text, std::string& problem);
std::string FormatText(const Vec2& value);
bool ParseText(Vec3& value, std::string_view text, std::string& problem);
std::string FormatText(const Vec3& value);
bool ParseText(Rect& value, std::string_view text, std::string& problem);
std::string FormatText(const Rect& value);
bool ParseText(Color& value, std::string_view text, std::string& problem);
std::string FormatText(const Color& value);

} // namespace orbrush
