#include "engine/json/json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>

namespace orbrush {
namespace {

constexpr int DEEPEST = 200;

class Parser {
public:
    explicit Parser(std::string_view text) : text(text) {}

    Json ParseAll() {
        Json value = ParseValue(0);
        SkipSpace();
        if (at != text.size())
            Fail("unexpected text after the end");
        return value;
    }

private:
    [[noreturn]] void Fail(const std::string& what) const {
        const std::string_view before = text.substr(0, at);
        const size_t lineStart = before.rfind('\n') + 1; // npos + 1 is 0
        throw JsonError(what + " (line " + std::to_string(1 + std::count(before.begin(), before.end(), '\n')) +
                        ", column " + std::to_string(at - lineStart + 1) + ")");
    }

    void SkipSpace() {
        while (at < text.size() && (text[at] == ' ' || text[at] == '\t' || text[at] == '\n' || text[at] == '\r'))
            ++at;
    }
    char Peek() {
        SkipSpace();
        if (at == text.size())
            Fail("the text ends too early");
        return text[at];
    }
    void Expect(char wanted) {
        if (Peek() != wanted)
            Fail(std::string("expected \"") + wanted + "\"");
        ++at;
    }
    bool Take(std::string_view word) {
        if (text.substr(at, word.size()) != word)
            return false;
        at += word.size();
        return true;
    }

    Json ParseValue(int depth) {
        if (depth > DEEPEST)
            Fail("nested too deeply");
        Json value;
        const char first = Peek();
        if (first == '{') {
            ++at;
            value.kind = Json::Kind::Object;
            while (Peek() != '}') {
                std::string name = ParseText();
                Expect(':');
                value.members.push_back({std::move(name), ParseValue(depth + 1)});
                if (Peek() == ',')
                    ++at;
                else if (Peek() != '}')
                    Fail("expected \",\" or \"}\"");
            }
            ++at;
        } else if (first == '[') {
            ++at;
            value.kind = Json::Kind::List;
            while (Peek() != ']') {
                value.list.push_back(ParseValue(depth + 1));
                if (Peek() == ',')
                    ++at;
                else if (Peek() != ']')
                    Fail("expected \",\" or \"]\"");
            }
            ++at;
        } else if (first == '"') {
            value.kind = Json::Kind::Text;
            value.text = ParseText();
        } else if (Take("true")) {
            value.kind = Json::Kind::Bool;
            value.boolean = true;
        } else if (Take("false")) {
            value.kind = Json::Kind::Bool;
        } else if (!Take("null")) {
            ParseNumber(value);
        }
        return value;
    }

    void ParseNumber(Json& value) {
        const char* start = text.data() + at;
        const char* end = text.data() + text.size();
        const char* last = start;
        bool whole = true;
        for (; last != end && (std::isdigit(static_cast<unsigned char>(*last)) || std::string_view("+-.eE").find(*last) != std::string_view::npos); ++last)
            whole = whole && (std::isdigit(static_cast<unsigned char>(*last)) || *last == '-');
        auto number = std::from_chars(start, last, value.number);
        if (start == last || number.ptr != last || number.ec != std::errc())
            Fail("no sound value");
        value.kind = Json::Kind::Number;
        if (whole && std::from_chars(start, last, value.integer).ec == std::errc())
            value.kind = Json::Kind::Integer;
        at = size_t(last - text.data());
    }

    std::string ParseText() {
        Expect('"');
        std::string result;
        while (true) {
            if (at == text.size())
                Fail("a text has no end");
            const char c = text[at++];
            if (c == '"')
                return result;
            if (c != '\\') {
                result += c;
                continue;
            }
            if (at == text.size())
                Fail("a text has no end");
            switch (const char escaped = text[at++]) {
            case 'n': result += '\n'; break;
            case 't': result += '\t'; break;
            case 'r': result += '\r'; break;
            case 'b': result += '\b'; break;
            case 'f': result += '\f'; break;
            case 'u': AppendUtf8(result, ParseUnicode()); break;
            default: result += escaped;
            }
        }
    }

    unsigned ParseHex() {
        unsigned code = 0;
        if (at + 4 > text.size() || std::from_chars(&text[at], &text[at] + 4, code, 16).ptr != &text[at] + 4)
            Fail("expected four hexadecimal digits");
        at += 4;
        return code;
    }

    unsigned ParseUnicode() {
        const unsigned high = ParseHex();
        if (high < 0xD800 || high > 0xDFFF)
            return high;
        if (high <= 0xDBFF && Take("\\u")) {
            const unsigned low = ParseHex();
            if (low >= 0xDC00 && low <= 0xDFFF)
                return 0x10000 + ((high - 0xD800) << 10) + (low - 0xDC00);
        }
        return 0xFFFD;
    }

    static void AppendUtf8(std::string& result, unsigned code) {
        if (code < 0x80) {
            result += char(code);
        } else if (code < 0x800) {
            result += {char(0xC0 | code >> 6), char(0x80 | (code & 63))};
        } else if (code < 0x10000) {
            result += {char(0xE0 | code >> 12), char(0x80 | (code >> 6 & 63)), char(0x80 | (code & 63))};
        } else {
            result += {char(0xF0 | code >> 18), char(0x80 | (code >> 12 & 63)), char(0x80 | (code >> 6 & 63)),
                       char(0x80 | (code & 63))};
        }
    }

    std::string_view text;
    size_t at = 0;
};

void WriteTo(const Json& value, std::string& out, int indent) {
    auto line = [&](int depth) {
        if (indent >= 0)
            out += "\n" + std::string(size_t(depth) * 2, ' ');
    };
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
    const int deeper = indent < 0 ? -1 : indent + 1;
    switch (value.kind) {
    case Json::Kind::Null: out += "null"; break;
    case Json::Kind::Bool: out += value.boolean ? "true" : "false"; break;
    case Json::Kind::Integer: out += std::to_string(value.integer); break;
    case Json::Kind::Number: out += value.text.empty() ? FormatJsonNumber(value.number) : value.text; break;
    case Json::Kind::Text: out += QuoteJson(value.text); break;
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

} // namespace

Json Json::Parse(std::string_view text) { return Parser(text).ParseAll(); }

std::string Json::Write(bool indented) const {
    std::string out;
    WriteTo(*this, out, indented ? 0 : -1);
    return out;
}

const Json* Json::Find(std::string_view name) const {
    for (auto& [memberName, value] : members)
        if (memberName == name)
            return &value;
    return nullptr;
}

const Json& Json::operator[](std::string_view name) const {
    static const Json nothing;
    const Json* found = Find(name);
    return found ? *found : nothing;
}

std::string QuoteJson(std::string_view text) {
    std::string out = "\"";
    for (const char c : text) {
        switch (c) {
        case '"': out += "\\\""; break;
        case '\\': out += "\\\\"; break;
        case '\n': out += "\\n"; break;
        case '\r': out += "\\r"; break;
        case '\t': out += "\\t"; break;
        case '\b': out += "\\b"; break;
        case '\f': out += "\\f"; break;
        default:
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

std::string FormatJsonNumber(double value, bool single) {
    if (std::isnan(value))
        return "\"NaN\"";
    if (std::isinf(value))
        return value > 0 ? "\"Infinity\"" : "\"-Infinity\"";
    char buffer[64];
    char* end = single ? std::to_chars(buffer, buffer + sizeof buffer, float(value), std::chars_format::scientific).ptr
                       : std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::scientific).ptr;
    const std::string_view shortest(buffer, size_t(end - buffer));
    const size_t mark = shortest.find('e');
    const int exponent = std::atoi(std::string(shortest.substr(mark + 1)).c_str());

    if (exponent < -5 || exponent >= (single ? 7 : 15)) {
        char power[8];
        std::snprintf(power, sizeof power, "E%c%02d", exponent < 0 ? '-' : '+', std::abs(exponent));
        return std::string(shortest.substr(0, mark)) + power;
    }
    end = single ? std::to_chars(buffer, buffer + sizeof buffer, float(value), std::chars_format::fixed).ptr
                 : std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed).ptr;
    std::string fixed(buffer, end);
    return fixed.find('.') == fixed.npos ? fixed + ".0" : fixed;
}

} // namespace orbrush
