/*
 * Carries values between memory and Json trees, led by their Type descriptions. WriteJson and
 * ReadJson choose by the type's kind, cast to the class that belongs to it and call themselves for
 * elements, while records go through WriteRecord and ReadRecord. Reading reports a wrong shape as
 * JsonShapeError and other unreadable values as JsonError. ReadRecord catches both at each member
 * and, by the PassOver it was given, drops them or throws them on with the member's name in front.
 */
#include "engine/json/mapper.h"

#include <algorithm>
#include <cctype>

namespace orbrush {
namespace {

Json TextValue(std::string text) {
    Json json;
    json.kind = Json::Kind::Text;
    json.text = std::move(text);
    return json;
}

// Texts of different length are never the same, since both ends are given. The letters are
// unsigned because tolower mustn't get a negative char.
bool SameButForCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

// FindMember goes first, so that of two members whose names differ only in case the right one is
// taken. After that the first match in the record's order wins.
const Member* MemberFor(const RecordType& record, std::string_view name) {
    if (const Member* exact = record.FindMember(name))
        return exact;
    for (const Member& member : record.members)
        if (SameButForCase(member.name, name))
            return &member;
    return nullptr;
}

const char* NameOf(Json::Kind kind) {
    // The order has to follow Json::Kind, whose value is the index.
    static constexpr const char* NAMES[] = {"null",   "true or false", "a whole number", "a number",
                                            "a text", "a list",        "an object"};
    return NAMES[int(kind)];
}

[[noreturn]] void WrongShape(const Json& json, const Type& type) {
    throw JsonShapeError(std::string(NameOf(json.kind)) + " stands where a " + type.name + " belongs");
}

Json WriteRecord(const RecordType& record, const void* value, const JsonForm& form) {
    Json json;
    json.kind = Json::Kind::Object;
    for (const Member& member : record.members) {
        if (!member.saved)
            continue;
        Json written;
        // A computed member has no place in the record, so its value is written inside the
        // callback that receives it. It is not subject to leaveOutWhenEmpty.
        if (member.compute) {
            member.compute(value,
                           [&](const void* computed) { written = WriteJson(*member.type, computed, form); });
        } else {
            if (member.leaveOutWhenEmpty && member.type->IsEmpty(member.In(value)))
                continue;
            written = member.enumerationByName ? TextValue(member.type->Format(member.In(value)))
                                               : WriteJson(*member.type, member.In(value), form);
        }
        // Leaving out nulls drops the whole member with its name. Nulls inside a list stay, so the
        // other elements keep their positions.
        if (!(written.IsNull() && form.leaveOutNulls))
            json.members.push_back({member.name, std::move(written)});
    }
    return json;
}

// Takes more than the matching JSON kind: whatever isn't a list, an object or null is offered to
// the type's Parse as text, so a quoted number can still fill a number.
void ReadScalar(const Json& json, const Type& type, void* value) {
    std::string problem;
    switch (json.kind) {
    case Json::Kind::Null:
        // Only types that have no empty state get here with a null, since ReadJson resets the
        // others itself.
        throw JsonShapeError("null stands where a " + type.name + " belongs");
    case Json::Kind::List:
    case Json::Kind::Object:
        WrongShape(json, type);
    case Json::Kind::Bool:
        // A text is offered the capitalised word, all other types the lower-case one.
        if (type.kind == Kind::Text ? type.Parse(value, json.boolean ? "True" : "False", problem)
                                    : type.Parse(value, json.boolean ? "true" : "false", problem))
            return;
        break;
    case Json::Kind::Text:
        if (type.Parse(value, json.text, problem))
            return;
        break;
    case Json::Kind::Integer:
    case Json::Kind::Number:
        // The double goes in directly, without a detour through text. This works for an Integer
        // too, because the reader sets number for both.
        if (type.kind == Kind::Number)
            return static_cast<const NumberType&>(type).Set(value, json.number);
        // Other types see the number as it would be written: 5 reaches Parse as "5", 5.5 as "5.5".
        if (type.Parse(value, json.Write(), problem))
            return;
        break;
    }
    throw JsonError(problem);
}

void ReadRecord(const Json& json, const RecordType& record, void* value, PassOver passOver) {
    if (json.kind != Json::Kind::Object)
        WrongShape(json, record);
    for (auto& [name, part] : json.members) {
        const Member* member = MemberFor(record, name);
        // Unknown, unsaved and computed members are skipped without an error, even under
        // PassOver::Nothing.
        if (!member || !member->saved || member->compute)
            continue;
        try {
            // The shape error is derived from JsonError and has to be caught first. WrongShapes
            // drops only that one, Unreadable drops both. Names pile up on the way out: a bad
            // level inside player is reported as "player: level: ...".
            ReadJson(part, *member->type, member->In(value), passOver);
        } catch (const JsonShapeError& error) {
            if (passOver == PassOver::Nothing)
                throw JsonShapeError(name + ": " + error.what());
        } catch (const JsonError& error) {
            if (passOver != PassOver::Unreadable)
                throw JsonError(name + ": " + error.what());
        }
    }
}

} // namespace

Json WriteJson(const Type& type, const void* value, const JsonForm& form) {
    Json json;
    switch (type.kind) {
    case Kind::Bool:
        json.kind = Json::Kind::Bool;
        json.boolean = *static_cast<const bool*>(value);
        break;
    case Kind::Integer:
    case Kind::Enumeration:
        json.kind = Json::Kind::Integer;
        json.integer = static_cast<const IntegerType&>(type).Get(value);
        break;
    case Kind::Number: {
        auto& number = static_cast<const NumberType&>(type);
        json.kind = Json::Kind::Number;
        // Only the text is set and number stays 0, so a tree made here is good for writing but not
        // for reading number from it.
        json.text = FormatJsonNumber(number.Get(value), number.single);
        break;
    }
    case Kind::Text:
    case Kind::Custom:
        return TextValue(type.Format(value));
    case Kind::Reference:
        // The value stays null, so leaveOutNulls removes such a member altogether.
        break; // things of the running game are never saved
    case Kind::List: {
        auto& list = static_cast<const ListType&>(type);
        json.kind = Json::Kind::List;
        for (size_t i = 0; i < list.Count(value); ++i)
            json.list.push_back(WriteJson(list.Element(), list.At(value, i), form));
        break;
    }
    case Kind::Map: {
        auto& map = static_cast<const MapType&>(type);
        json.kind = Json::Kind::Object;
        // ForEach wants a changeable pointer, hence the cast; the callback only reads. Keys become
        // member names through the key type's Format.
        map.ForEach(const_cast<void*>(value), [&](const void* key, void* element) {
            Json written = WriteJson(map.Element(), element, form);
            json.members.push_back({map.Key().Format(key), std::move(written)});
        });
        break;
    }
    case Kind::Optional: {
        auto& optional = static_cast<const OptionalType&>(type);
        // An optional leaves no trace of its own in the JSON: it is either its element or null.
        if (const void* element = optional.Get(value))
            return WriteJson(optional.Element(), element, form);
        break;
    }
    case Kind::Record:
        return WriteRecord(static_cast<const RecordType&>(type), value, form);
    }
    return json;
}

void ReadJson(const Json& json, const Type& type, void* value, PassOver passOver) {
    // For these kinds null means empty. A null for any other kind goes on to the switch and ends
    // there as a JsonShapeError.
    const bool mayBeNone = type.kind == Kind::Text || type.kind == Kind::List || type.kind == Kind::Map ||
                           type.kind == Kind::Optional || type.kind == Kind::Reference;
    if (json.IsNull() && mayBeNone)
        return type.Reset(value);
    switch (type.kind) {
    // Anything but null is ignored here and the reference stays as it was.
    case Kind::Reference:
        return;
    case Kind::List: {
        auto& list = static_cast<const ListType&>(type);
        // The shape is checked before the reset, so a member passed over for its wrong shape keeps
        // its old list.
        if (json.kind != Json::Kind::List)
            WrongShape(json, type);
        list.Reset(value);
        for (size_t i = 0; i < json.list.size(); ++i) {
            // Elements that still exist after the reset are overwritten in place and further ones
            // are appended. Where Append gives null, that element of the JSON is skipped.
            void* element = i < list.Count(value) ? list.At(value, i) : list.Append(value);
            if (element)
                ReadJson(json.list[i], list.Element(), element, passOver);
        }
        return;
    }
    case Kind::Map: {
        auto& map = static_cast<const MapType&>(type);
        if (json.kind != Json::Kind::Object)
            WrongShape(json, type);
        map.Reset(value);
        for (auto& [key, element] : json.members) {
            void* place = map.Insert(value, key);
            // A key that can't be inserted costs only its own entry under both lenient modes; the
            // rest of the map is still read.
            if (!place && passOver != PassOver::Nothing)
                continue;
            if (!place)
                throw JsonError("\"" + key + "\" is no " + map.Key().name);
            ReadJson(element, map.Element(), place, passOver);
        }
        return;
    }
    case Kind::Optional: {
        auto& optional = static_cast<const OptionalType&>(type);
        // A value that is already there is read into, so members of a record that the JSON doesn't
        // name survive. Only an element made here is removed again when reading fails.
        if (void* element = optional.Get(value))
            return ReadJson(json, optional.Element(), element, passOver);
        try {
            return ReadJson(json, optional.Element(), optional.Emplace(value), passOver);
        } catch (const JsonError&) {
            optional.Reset(value); // who passes it over mustn't take an empty one for what was sent
            throw;
        }
    }
    case Kind::Record:
        return ReadRecord(json, static_cast<const RecordType&>(type), value, passOver);
    default:
        ReadScalar(json, type, value);
    }
}

} // namespace orbrush
