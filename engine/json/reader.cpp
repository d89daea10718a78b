/*
 * Builds a Json tree from text with nlohmann's SAX parser and checks the bounds while the tree
 * grows, not afterwards. The parser calls TreeBuilder for each find, and Place puts the value into
 * the innermost container, the last pointer in open. Letters notes in reached how far the parser
 * has come, which is how Fail can tell line and column for errors of either origin. Build moves
 * the root out, so a builder serves for one text.
 */
#include "engine/json/reader.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace orbrush {
namespace {

/// Gives the library a text letter by letter, and knows how far it has come.
struct Letters {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* at;
    // Points to one place outside, since the library copies its iterators and all the copies must
    // report to the same spot.
    const char** reached;

    const char& operator*() const { return *at; }
    Letters& operator++() {
        *reached = ++at;
        return *this;
    }
    bool operator==(const Letters& other) const { return at == other.at; }
    bool operator!=(const Letters& other) const { return at != other.at; }
};

/// Takes the library's finds one by one, so that nothing is built of what goes too deep.
class TreeBuilder : public nlohmann::json_sax<nlohmann::json> {
public:
    TreeBuilder(std::string_view text, JsonBounds bounds, bool keepsNull)
        : text(text), reached(text.data()), bounds(bounds), keepsNull(keepsNull) {}

    Json Build() {
        // The result needs no look: syntax errors and broken bounds leave through Fail, as
        // exceptions.
        nlohmann::json::sax_parse(Letters{text.data(), &reached},
                                  Letters{text.data() + text.size(), &reached}, this);
        return std::move(root);
    }

    bool null() override {
        // The name has already been added by key(), so leaving the member out means taking it off
        // again. Nulls in a list or at the top are always kept.
        if (!keepsNull && !open.empty() && open.back()->kind == Json::Kind::Object)
            open.back()->members.pop_back();
        else
            Place({});
        return true;
    }
    bool boolean(bool value) override {
        Place({.kind = Json::Kind::Bool, .boolean = value});
        return true;
    }
    bool number_integer(number_integer_t value) override {
        Place({.kind = Json::Kind::Integer, .integer = value, .number = double(value)});
        return true;
    }
    bool number_unsigned(number_unsigned_t value) override {
        // The library reports whole numbers without a minus here. Those that fit go on as an
        // Integer; 9223372036854775808 is one too large and becomes a Number, rounded to a double.
        return value > uint64_t(INT64_MAX) ? number_float(double(value), {}) : number_integer(int64_t(value));
    }
    bool number_float(number_float_t value, const string_t&) override {
        Place({.kind = Json::Kind::Number, .number = value});
        return true;
    }
    bool string(string_t& value) override {
        Place({.kind = Json::Kind::Text, .text = std::move(value)});
        return true;
    }
    bool binary(binary_t&) override { return false; }

    bool start_object(size_t) override { return Open(Json::Kind::Object); }
    bool start_array(size_t) override { return Open(Json::Kind::List); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& name) override {
        // The value is a null for now, which Place or the start of a container replaces. Repeated
        // names aren't merged; each gets its own member.
        open.back()->members.push_back({std::move(name), {}});
        return true;
    }
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception& error) override {
        std::string what = error.what();
        // Cuts off the library's own error code and position, as Fail adds a position itself.
        what.erase(0, what.find("syntax error"));
        Fail(what.substr(0, what.find("; last read"))); // that may be a player's secret
    }

private:
    [[noreturn]] void Fail(const std::string& what) const {
        const std::string_view before =
            text.substr(0, size_t(std::max(reached - text.data(), ptrdiff_t(1)) - 1));
        const size_t lineStart = before.rfind('\n') + 1; // npos + 1 is 0
        throw JsonError(what + " (line " +
                        std::to_string(1 + std::count(before.begin(), before.end(), '\n')) + ", column " +
                        std::to_string(before.size() - lineStart + 1) + ")");
    }
    // Each value counts, containers included. It becomes the root, the next element of a list or
    // the value of the member that key() added last. The returned reference is what Open keeps.
    Json& Place(Json value) {
        if (++values > bounds.mostValues)
            Fail("too many values");
        if (open.empty())
            return root = std::move(value);
        if (open.back()->kind == Json::Kind::List)
            return open.back()->list.emplace_back(std::move(value));
        return open.back()->members.back().value = std::move(value);
    }
    bool Open(Json::Kind kind) {
        // Checked before the container is placed: with a deepest of 20, twenty may be open at once
        // and the next one fails.
        if (open.size() == bounds.deepest)
            Fail("nested too deeply");
        open.push_back(&Place({.kind = kind})); // stays there: a list grows only when this has been closed
        return true;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    const std::string_view text;
    const char* reached;
    const JsonBounds bounds;
    const bool keepsNull;
    Json root;
    size_t values = 0;
    std::vector<Json*> open; // the innermost last
};

} // namespace

Json ReadJsonText(std::string_view text, JsonBounds bounds, bool keepsNull) {
    return TreeBuilder(text, bounds, keepsNull).Build();
}

} // namespace orbrush
