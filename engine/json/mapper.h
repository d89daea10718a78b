#pragma once

#include "engine/json/json.h"
#include "engine/reflect/describe.h"

#include <functional>

namespace orbrush {

/// Records to JSON and back, by their described members. Saved games and the back-end's peers rely on the
/// form: members in their order and by their exact names, enumerations as numbers, dates as ISO 8601.
struct JsonForm {
    bool indented = false;
    bool leaveOutNulls = false;
};

Json WriteJson(const Type& type, const void* value, const JsonForm& form = {});

/// Which members are passed over, with unknown keys, in place of an error: those whose value has the wrong
/// shape, or all that can't be read.
enum class PassOver { Nothing, WrongShapes, Unreadable };

/// Sets the members that the JSON names and leaves all others. Throws JsonError or JsonShapeError.
void ReadJson(const Json& json, const Type& type, void* value, PassOver passOver = PassOver::Nothing);

template <class T> std::string ToJsonText(const T& value, const JsonForm& form = {}) {
    return WriteJson(TypeOf<T>(), &value, form).Write(form.indented);
}
template <class T> T FromJsonText(std::string_view text) {
    T value{};
    ReadJson(Json::Parse(text), TypeOf<T>(), &value);
    return value;
}

} // namespace orbrush
