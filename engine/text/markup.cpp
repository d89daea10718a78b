#include "engine/text/markup.h"

#include <charconv>
#include <cstdint>

namespace orbrush {
namespace {

struct OpenTag {
    std::string name;
    TextLook outside; // what holds again after its end
};

template <class Number, class... Format>
std::optional<Number> ReadNumber(std::string_view text, Format... format) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, format...);
    if (error != std::errc() || end != text.data() + text.size())
        return {};
    return number;
}

std::optional<Color> ReadColor(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#')
        return {};
    auto bits = ReadNumber<std::uint32_t>(text.substr(1), 16);
    if (!bits)
        return {};
    if (text.size() == 7)
        bits = *bits << 8 | 0xFF;
    auto channel = [&](int shift) { return (*bits >> shift & 0xFF) / 255.0f; };
    return Color{channel(24), channel(16), channel(8), channel(0)};
}

// Changes the look as the opening tag says; false when it is none that we know.
bool Apply(std::string_view name, std::string_view value, TextLook& look) {
    if (name == "b" && value.empty())
        return look.bold = true;
    if (name == "i" && value.empty())
        return look.italic = true;
    if (name == "color") {
        auto color = ReadColor(value);
        if (color)
            look.color = color;
        return color.has_value();
    }
    if (name == "size") {
        auto size = ReadNumber<float>(value);
        if (!size || !(*size > 0 && *size < 2000))
            return false;
        look.size = size;
        return true;
    }
    return false;
}

} // namespace

MarkedText ReadMarkup(std::string_view source) {
    MarkedText result;
    std::vector<OpenTag> open;
    TextLook look;
    std::size_t stretchBegin = 0;

    auto change = [&](const TextLook& next) {
        if (result.text.size() > stretchBegin && look != TextLook())
            result.stretches.push_back({stretchBegin, result.text.size(), look});
        stretchBegin = result.text.size();
        look = next;
    };
    auto readTag = [&](std::string_view tag) {
        if (tag == "br" || tag == "br/" || tag == "br /") {
            result.text += '\n';
            return true;
        }
        if (tag.starts_with('/')) {
            if (open.empty() || open.back().name != tag.substr(1))
                return false;
            change(open.back().outside);
            open.pop_back();
            return true;
        }
        std::size_t equals = tag.find('=');
        std::string_view name = tag.substr(0, equals);
        TextLook next = look;
        if (!Apply(name, equals == tag.npos ? "" : tag.substr(equals + 1), next))
            return false;
        open.push_back({std::string(name), look});
        change(next);
        return true;
    };

    for (std::size_t at = 0; at < source.size();) {
        std::size_t end = source[at] == '<' ? source.find('>', at) : source.npos;
        if (end != source.npos && readTag(source.substr(at + 1, end - at - 1)))
            at = end + 1;
        else
            result.text += source[at++];
    }
    change({});
    return result;
}

} // namespace orbrush
