#include "engine/text/markup.h"

#include "engine/base/parse.h"
#include "engine/base/text.h"

#include <charconv>

namespace orbrush {
namespace {

struct OpenTag {
    std::string name;
    TextLook outside; // what holds again after its end
};

// Changes the look as the opening tag says; false when it is none that we know.
bool Apply(std::string_view name, std::string_view value, TextLook& look) {
    if (name == "b" && value.empty())
        return look.bold = true;
    if (name == "i" && value.empty())
        return look.italic = true;
    if (name == "color") {
        Color color;
        std::string problem;
        if (!ParseText(color, value, problem))
            return false;
        look.color = color;
        return true;
    }
    if (name == "size") {
        float size = 0;
        auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), size);
        if (error != std::errc() || end != value.data() + value.size() || !(size > 0 && size < 2000))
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

std::string WithoutMarkup(std::string_view text) {
    constexpr const char* WORD_JOINER = "\u2060"; // unseen, and the beginning of no tag
    return Replace(std::string(text), "<", std::string("<") + WORD_JOINER);
}

} // namespace orbrush
