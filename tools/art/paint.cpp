#include "tools/art/paint.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <stdexcept>

namespace orbrush::art {

namespace {

struct GradientKind {
    std::string_view name, element, geometry;
};

constexpr std::array<GradientKind, 5> GRADIENTS{{
    {"down", "linearGradient", R"(x1="0" y1="0" x2="0" y2="1")"},
    {"across", "linearGradient", R"(x1="0" y1="0" x2="1" y2="0")"},
    {"slant", "linearGradient", R"(x1=".1" y1="0" x2=".9" y2="1")"},
    {"ball", "radialGradient", R"(cx=".36" cy=".28" r=".78")"},
    {"glow", "radialGradient", R"(cx=".5" cy=".5" r=".5")"},
}};

std::string_view Trim(std::string_view text) {
    auto begin = text.find_first_not_of(" \n\t");
    auto end = text.find_last_not_of(" \n\t");
    return begin == text.npos ? std::string_view() : text.substr(begin, end - begin + 1);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (;;) {
        auto end = text.find(separator);
        parts.push_back(Trim(text.substr(0, end)));
        if (end == text.npos)
            return parts;
        text.remove_prefix(end + 1);
    }
}

bool IsCode(std::string_view text) {
    return text.size() == 7 && text[0] == '#' &&
           text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
}

std::array<int, 3> Channels(std::string_view code) {
    const long value = std::strtol(std::string(code.substr(1)).c_str(), nullptr, 16);
    return {int(value >> 16), int(value >> 8 & 255), int(value & 255)};
}

} // namespace

void Palette::Add(const std::string& colour, const std::string& shade, const std::string& code) {
    if (!IsCode(code))
        throw std::invalid_argument("'" + code + "' is no colour code like #ff8800");
    if (!codes.emplace(shade == "base" ? colour : colour + "." + shade, code).second)
        throw std::invalid_argument("there is a colour '" + colour + "' already");
}

void Palette::Replace(const std::string& colour, const std::string& shade, const std::string& code) {
    if (codes.erase(shade == "base" ? colour : colour + "." + shade) == 0)
        throw std::invalid_argument("no colour '" + colour + "' with '" + shade + "' to replace");
    Add(colour, shade, code);
}

void Palette::SetLand(const std::string& colour) {
    land.clear();
    for (const char* shade : {".edge", ".dark", "", ".light", ".shine"})
        land.push_back(Colour(colour + shade));
}

std::string Palette::Land(std::string_view code) const {
    const auto [red, green, blue] = Channels(code);
    const bool isGrey = std::max({red, green, blue}) - std::min({red, green, blue}) < 24;
    if (land.empty() || isGrey || blue > std::max(red, green) * 4 / 5)
        return std::string(code);
    // What is nearly black takes the darkest shade, and only what is nearly white the lightest.
    const double lightness = (0.3 * red + 0.59 * green + 0.11 * blue) / 255;
    const double place = std::clamp(lightness * 1.25 - 0.15, 0.0, 0.999) * double(land.size() - 1);
    const auto from = Channels(land[size_t(place)]), to = Channels(land[size_t(place) + 1]);
    const double part = place - std::floor(place);
    char buffer[8] = "#";
    for (size_t i = 0; i < 3; ++i)
        std::snprintf(buffer + 1 + 2 * i, 3, "%02x", int(std::lround(from[i] + (to[i] - from[i]) * part)));
    return buffer;
}

std::string Palette::Paint(std::string_view text, std::map<std::string, std::string>& definitions) const {
    text = Trim(text);
    if (text == "none" || text == "currentColor" || text.starts_with("url("))
        return std::string(text);
    auto open = text.find('(');
    if (open == text.npos)
        return Colour(text);

    auto kind = std::find_if(GRADIENTS.begin(), GRADIENTS.end(),
                             [&](auto& gradient) { return gradient.name == text.substr(0, open); });
    if (kind == GRADIENTS.end() || text.back() != ')')
        throw std::invalid_argument("no gradient '" + std::string(text) + "'");
    auto colours = Split(text.substr(open + 1, text.size() - open - 2), ',');
    std::string stops;
    for (size_t i = 0; i < colours.size(); ++i) {
        auto space = colours[i].find(' ');
        std::string place = std::to_string(colours.size() > 1 ? 100 * i / (colours.size() - 1) : 0) + "%";
        if (space != std::string_view::npos)
            place = Trim(colours[i].substr(space));
        if (place.back() != '%')
            throw std::invalid_argument("'" + place + "' is no place of a colour like 40%");
        stops +=
            "<stop offset=\"" + place + "\" stop-color=\"" + Colour(colours[i].substr(0, space)) + "\"/>";
    }
    // Equal gradients are one definition.
    std::string content = std::string(kind->geometry) + ">" + stops + "</" + std::string(kind->element) + ">";
    std::string id = "paint-" + std::to_string(std::hash<std::string>()(content));
    definitions[id] = "<" + std::string(kind->element) + " id=\"" + id + "\" " + content;
    return "url(#" + id + ")";
}

std::string Palette::Colour(std::string_view text) const {
    auto slash = text.find('/');
    auto name = text.substr(0, slash);
    std::string code;
    if (IsCode(name)) {
        code = Land(name);
    } else {
        auto found = codes.find(name);
        if (found == codes.end())
            throw std::invalid_argument("no colour '" + std::string(name) + "' in the palette");
        code = found->second;
    }
    if (slash == text.npos)
        return code;
    auto share = text.substr(slash + 1);
    double opacity = -1;
    auto [end, error] = std::from_chars(share.data(), share.data() + share.size(), opacity);
    if (error != std::errc() || end != share.data() + share.size() || opacity < 0 || opacity > 1)
        throw std::invalid_argument("'" + std::string(share) + "' is no opacity from 0 to 1");
    char buffer[3];
    std::snprintf(buffer, sizeof buffer, "%02x", static_cast<int>(opacity * 255 + 0.5));
    return code + buffer;
}

} // namespace orbrush::art
