/*
 * Turns values into texts and back, kind by kind, and looks after the member and operation lists
 * of records. Integers and numbers go through the virtual Get and Set, since only the templates in
 * describe.h know the C++ type; when their Parse fails, the value stays as it was. Lists and
 * optionals hand each element to its own Type, but reset the value first, so a failure leaves them
 * changed.
 */
#include "engine/reflect/type.h"

#include "engine/base/demangle.h"
#include "engine/base/text.h"
#include "engine/reflect/describe.h"

#include <charconv>

namespace orbrush {

bool Type::Parse(void*, std::string_view, std::string& problem) const {
    problem = "a " + name + " can't be written as a text";
    return false;
}
std::string Type::Format(const void*) const {
    return {};
}

const std::string* IntegerType::NameOf(int64_t number) const {
    for (const Name& entry : names)
        if (entry.number == number)
            return &entry.name;
    return nullptr;
}

bool IntegerType::Parse(void* value, std::string_view text, std::string& problem) const {
    // Names go first and must match exactly. An enumeration takes a plain number as well, even one
    // that has no name.
    for (const Name& entry : names)
        if (entry.name == text)
            return Set(value, entry.number), true;
    int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars stops at the first character that doesn't belong, so `end` has to be the text's
    // end: "12px" stops after 12 and is refused. A leading space or "+" is refused too.
    if (error == std::errc() && end == text.data() + text.size() && !text.empty() && Fits(number))
        return Set(value, number), true;
    problem = "\"" + std::string(text) + "\" is no " + (names.empty() ? "whole number" : name);
    if (!names.empty() && names.size() <= 20) {
        problem += "; there are";
        for (const Name& entry : names)
            problem += " " + entry.name;
    }
    return false;
}

std::string IntegerType::Format(const void* value) const {
    const std::string* known = NameOf(Get(value));
    return known ? *known : std::to_string(Get(value));
}

bool NumberType::Parse(void* value, std::string_view text, std::string& problem) const {
    double number = 0;
    // from_chars ignores the locale, so the decimal sign is a point everywhere.
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || text.empty()) {
        problem = "\"" + std::string(text) + "\" is no number";
        return false;
    }
    Set(value, number);
    return true;
}

std::string NumberType::Format(const void* value) const {
    char text[64];
    // The cast back to float gives the shortest digits: 0.1f is written "0.1", while the same
    // value as a double would be "0.10000000149011612".
    auto end = single ? std::to_chars(text, text + sizeof text, float(Get(value))).ptr
                      : std::to_chars(text, text + sizeof text, Get(value)).ptr;
    return {text, end};
}

namespace {
char SeparatorOf(std::string_view text) {
    return text.find('|') != text.npos ? '|' : ' ';
}
} // namespace

bool ListType::Parse(void* value, std::string_view text, std::string& problem) const {
    Reset(value);
    // Texts are parted by "|" alone, so "a b|c" gives "a b" and "c"; other elements are parted by
    // spaces when there is no "|". Empty parts are skipped: "1||2" gives two elements.
    for (std::string_view part : Split(text, Element().kind == Kind::Text ? '|' : SeparatorOf(text))) {
        part = Trim(part);
        if (part.empty())
            continue;
        // Reached only with a part to add, so an empty text resets even a fixed list and succeeds.
        void* added = Append(value);
        if (!added) {
            problem = "a list of fixed length can't be written as a text";
            return false;
        }
        if (!Element().Parse(added, part, problem))
            return false;
    }
    return true;
}

std::string ListType::Format(const void* value) const {
    std::string text;
    for (size_t i = 0; i < Count(value); ++i)
        text += (i ? "|" : "") + Element().Format(At(value, i));
    return text;
}

bool OptionalType::Parse(void* value, std::string_view text, std::string& problem) const {
    Reset(value);
    // Emplace gives the element a place to be parsed into, so a failed Parse leaves an element
    // behind, not none. An empty text means none, even for an optional string.
    return text.empty() || Element().Parse(Emplace(value), text, problem);
}

std::string OptionalType::Format(const void* value) const {
    const void* element = Get(value);
    return element ? Element().Format(element) : "";
}

const Member* RecordType::FindMember(std::string_view wanted) const {
    for (const Member& member : members)
        if (member.name == wanted)
            return &member;
    return nullptr;
}

const Operation* RecordType::FindOperation(std::string_view wanted) const {
    for (const Operation& operation : operations)
        if (operation.name == wanted)
            return &operation;
    return nullptr;
}

void RecordType::Copy(void* to, const void* from) const {
    // A computed member has no storage and offset 0: copying it would write over whatever stands
    // at the record's start.
    for (const Member& member : members)
        if (!member.compute)
            member.type->Copy(member.In(to), member.In(from));
}

// Members get the zero value of their type, not the initialiser in the struct: with `int Amount =
// 5`, Reset leaves 0, while `make` gives 5.
void RecordType::Reset(void* value) const {
    for (const Member& member : members)
        if (!member.compute)
            member.type->Reset(member.In(value));
}

bool BoolType::Parse(void* value, std::string_view text, std::string& problem) const {
    if (text != "true" && text != "false") {
        problem = "\"" + std::string(text) + "\" is neither true nor false";
        return false;
    }
    *static_cast<bool*>(value) = text == "true";
    return true;
}
std::string BoolType::Format(const void* value) const {
    return *static_cast<const bool*>(value) ? "true" : "false";
}

bool TextType::Parse(void* value, std::string_view text, std::string&) const {
    *static_cast<std::string*>(value) = text;
    return true;
}
std::string TextType::Format(const void* value) const {
    return *static_cast<const std::string*>(value);
}

Member& Members::Add(std::string_view name, Getter type, size_t offset) {
    // A derived type that names a member again hides the inherited one.
    std::erase_if(record.members, [&](const Member& member) { return member.name == name; });
    // The new member goes to the end: if a base adds a and b and the derived type adds a again,
    // the order becomes b, a.
    return record.members.emplace_back(Member{std::string(name), &type(), offset});
}

void Members::AddOperation(std::string_view name, Getter argument,
                           std::function<void(void*, const void*)> call) {
    // As with members, the last operation added under a name is the one that stays.
    std::erase_if(record.operations, [&](const orbrush::Operation& known) { return known.name == name; });
    record.operations.push_back({std::string(name), argument ? &argument() : nullptr, std::move(call)});
}

std::string PlainTypeName(const char* typeName) {
    return Demangle(typeName);
}

} // namespace orbrush
