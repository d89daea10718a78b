#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace orbrush {

/// The text is no JSON, or a text stands where a number is wanted.
class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// The JSON is sound, but a value has another shape than its place: a list where a record belongs.
class JsonShapeError : public JsonError {
public:
    using JsonError::JsonError;
};

struct JsonMember;

/// A JSON text as a tree. Objects keep their order.
class Json {
public:
    enum class Kind : unsigned char { Null, Bool, Integer, Number, Text, List, Object };

    /// Throws JsonError with line and column.
    static Json Parse(std::string_view text);
    std::string Write(bool indented = false) const;

    Kind kind = Kind::Null;
    bool boolean = false;
    int64_t integer = 0;
    double number = 0; // also set for an Integer
    std::string text;
    std::vector<Json> list;
    std::vector<JsonMember> members;

    bool IsNull() const { return kind == Kind::Null; }
    const Json* Find(std::string_view name) const;
    /// The member, or a null value.
    const Json& operator[](std::string_view name) const;
};

struct JsonMember {
    std::string name;
    Json value;
};

std::string QuoteJson(std::string_view text);
/// The shortest text that reads back as the same number, always with a point or an exponent.
std::string FormatJsonNumber(double value, bool single = false);

} // namespace orbrush
