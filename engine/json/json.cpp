/*
 * Writes Json trees as text, reads text into trees and looks up members. Parse leaves the reading
 * to ReadJsonText and tries a second time with mended letters if that fails. Write descends
 * recursively through WriteTo, which gets its quoted texts from QuoteJson and its numbers from
 * FormatJsonNumber.
 */
#include "engine/json/json.h"

#include "engine/json/reader.h"

#include <charconv>
#include <cmath>
#include <cstdio>
#include <nlohmann/json.hpp>

namespace orbrush {
namespace {

// A negative indent means everything on one line; otherwise it is the depth of the value being
// written, at two spaces a level.
void WriteTo(const Json& value, std::string& out, int indent) {
    auto line = [&](int depth) {
        if (indent >= 0)
            out += "\n" + std::string(size_t(depth) * 2, ' ');
    };
    // Shared by lists and objects. The closing sign gets a line of its own only after at least one
    // part, so an empty list stays [] even when indented.
    auto sequence = [&](auto& parts, char open, char close, auto write) {
        out += open;
        for (size_t i = 0; i < parts.size(); ++i) {
            if (i)
                out += ',';
            line(indent + 1);
            write(parts[i]);
        }
        if (!parts.empty())
            line(indent);
        out += close;
    };
    // The -1 has to stay as it is: one more would be 0 and switch indenting on inside a compact
    // text.
    const int deeper = indent < 0 ? -1 : indent + 1;
    switch (value.kind) {
    case Json::Kind::Null:
        out += "null";
        break;
    case Json::Kind::Bool:
        out += value.boolean ? "true" : "false";
        break;
    case Json::Kind::Integer:
        out += std::to_string(value.integer);
        break;
    case Json::Kind::Number:
        // A text that is already there wins over the number. WriteJson relies on this to hand over
        // the short digits of a float.
        out += value.text.empty() ? FormatJsonNumber(value.number) : value.text;
        break;
    case Json::Kind::Text:
        out += QuoteJson(value.text);
        break;
    case Json::Kind::List:
        sequence(value.list, '[', ']', [&](const Json& each) { WriteTo(each, out, deeper); });
        break;
    case Json::Kind::Object:
        sequence(value.members, '{', '}', [&](const JsonMember& each) {
            out += QuoteJson(each.name) + (indent < 0 ? ":" : ": ");
            WriteTo(each.value, out, deeper);
        });
        break;
    }
}

// Dumping with the replace handler puts U+FFFD where the UTF-8 is broken, and parsing the quoted
// result gives the plain text back.
std::string WithSoundLetters(std::string_view text) {
    const nlohmann::json quoted = text;
    return nlohmann::json::parse(quoted.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
}

} // namespace

Json Json::Parse(std::string_view text) {
    constexpr JsonBounds BOUNDS{.deepest = 200};
    try {
        return ReadJsonText(text, BOUNDS, true);
    } catch (const JsonError&) {
        const std::string mended = WithSoundLetters(text); // nobody loses a save for a name that was cut
        // Nothing was replaced, so the letters weren't the trouble and the first error stands.
        if (mended == text)
            throw;
        return ReadJsonText(mended, BOUNDS, true);
    }
}

std::string Json::Write(bool indented) const {
    std::string out;
    WriteTo(*this, out, indented ? 0 : -1);
    return out;
}

// Searches in order, so the first of two members with the same name is found. The pointer holds
// only while the members stay unchanged.
const Json* Json::Find(std::string_view name) const {
    for (auto& [memberName, value] : members)
        if (memberName == name)
            return &value;
    return nullptr;
}

// The shared null value lets lookups be chained: a missing member gives null, and so does a member
// of that.
const Json& Json::operator[](std::string_view name) const {
    static const Json nothing;
    const Json* found = Find(name);
    return found ? *found : nothing;
}

std::string QuoteJson(std::string_view text) {
    std::string out = "\"";
    for (const char c : text) {
        switch (c) {
        case '"':
            out += "\\\"";
            break;
        case '\\':
            out += "\\\\";
            break;
        case '\n':
            out += "\\n";
            break;
        case '\r':
            out += "\\r";
            break;
        case '\t':
            out += "\\t";
            break;
        case '\b':
            out += "\\b";
            break;
        case '\f':
            out += "\\f";
            break;
        default:
            // Without the cast, the bytes of UTF-8 letters would be negative where char is signed,
            // and would be escaped as control characters.
            if (static_cast<unsigned char>(c) < 0x20) {
                char code[8];
                std::snprintf(code, sizeof code, "\\u%04x", c);
                out += code;
            } else {
                out += c;
            }
        }
    }
    return out + "\"";
}

// JSON has no numbers for NaN and the infinities, so these come back as quoted texts.
std::string FormatJsonNumber(double value, bool single) {
    if (std::isnan(value))
        return "\"NaN\"";
    if (std::isinf(value))
        return value > 0 ? "\"Infinity\"" : "\"-Infinity\"";
    char buffer[64];
    // The cast to float matters for the digits: 0.1f gives 1e-01, while the same value as a double
    // would need 0.10000000149011612.
    char* end =
        single
            ? std::to_chars(buffer, buffer + sizeof buffer, float(value), std::chars_format::scientific).ptr
            : std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::scientific).ptr;
    const std::string_view shortest(buffer, size_t(end - buffer));
    const size_t mark = shortest.find('e');
    const int exponent = std::atoi(std::string(shortest.substr(mark + 1)).c_str());

    // Very small and very large numbers keep an exponent. As a single, 1234567 has exponent 6 and
    // becomes 1234567.0, while 10000000 has 7 and becomes 1E+07. 0.00001 is still written out,
    // 0.000001 is 1E-06.
    if (exponent < -5 || exponent >= (single ? 7 : 15)) {
        char power[8];
        std::snprintf(power, sizeof power, "E%c%02d", exponent < 0 ? '-' : '+', std::abs(exponent));
        return std::string(shortest.substr(0, mark)) + power;
    }
    end = single ? std::to_chars(buffer, buffer + sizeof buffer, float(value), std::chars_format::fixed).ptr
                 : std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed).ptr;
    std::string fixed(buffer, end);
    // The added .0 keeps a whole number from being read back as an Integer: 3 is written as 3.0.
    return fixed.find('.') == fixed.npos ? fixed + ".0" : fixed;
}

} // namespace orbrush
