#include "engine/base/parse.h"

#include "engine/base/text.h"

#include <charconv>
#include <cmath>
#include <cstdio>

namespace orbrush {
namespace {

template <size_t N>
bool ParseNumbers(float (&numbers)[N], size_t least, std::string_view text, std::string& problem) {
    size_t count = 0;
    for (std::string_view part : Split(text, ' ')) {
        if (part.empty())
            continue;
        auto [end, error] =
            std::from_chars(part.data(), part.data() + part.size(), numbers[count < N ? count : 0]);
        if (count++ >= N || error != std::errc() || end != part.data() + part.size()) {
            problem = "\"" + std::string(text) + "\" should be " + std::to_string(N) + " numbers";
            return false;
        }
    }
    if (count >= least)
        return true;
    problem = "\"" + std::string(text) + "\" should be " + std::to_string(N) + " numbers";
    return false;
}

std::string Number(float value) {
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

} // namespace

bool ParseText(Vec2& value, std::string_view text, std::string& problem) {
    float numbers[2]{};
    if (!ParseNumbers(numbers, 2, text, problem))
        return false;
    value = {numbers[0], numbers[1]};
    return true;
}
std::string FormatText(const Vec2& value) {
    return Number(value.x) + " " + Number(value.y);
}

bool ParseText(Vec3& value, std::string_view text, std::string& problem) {
    float numbers[3]{};
    if (!ParseNumbers(numbers, 2, text, problem))
        return false;
    value = {numbers[0], numbers[1], numbers[2]};
    return true;
}
std::string FormatText(const Vec3& value) {
    return Number(value.x) + " " + Number(value.y) + " " + Number(value.z);
}

bool ParseText(Rect& value, std::string_view text, std::string& problem) {
    float numbers[4]{};
    if (!ParseNumbers(numbers, 4, text, problem))
        return false;
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
    return true;
}
std::string FormatText(const Rect& value) {
    return FormatText(value.Min()) + " " + FormatText(value.Size());
}

bool ParseText(Color& value, std::string_view text, std::string& problem) {
    uint32_t number = 0;
    auto [end, error] =
        std::from_chars(text.data() + (text.empty() ? 0 : 1), text.data() + text.size(), number, 16);
    bool whole = end == text.data() + text.size() && error == std::errc() && text[0] == '#';
    if (!whole || (text.size() != 7 && text.size() != 9)) {
        problem = "\"" + std::string(text) + "\" is no colour like #FFCC00 or #FFCC0080";
        return false;
    }
    if (text.size() == 7)
        number = number << 8 | 0xFF;
    value = {float(number >> 24) / 255, float(number >> 16 & 255) / 255, float(number >> 8 & 255) / 255,
             float(number & 255) / 255};
    return true;
}
std::string FormatText(const Color& value) {
    auto byte = [](float part) { return int(std::lround(part < 0 ? 0 : part > 1 ? 255 : part * 255)); };
    char text[16];
    std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", byte(value.r), byte(value.g), byte(value.b),
                  byte(value.a));
    return text;
}

} // namespace orbrush
