#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// What a C++ type is to those who read and write values without knowing it at compile time:
/// templates, saved records, JSON and the inspector. Got by TypeOf<T>() of describe.h.
enum class Kind { Bool, Integer, Number, Text, Enumeration, Custom, Reference, List, Map, Optional, Record };

class Tracked;

class Type {
public:
    Type(Kind kind, std::string name) : kind(kind), name(std::move(name)) {}
    virtual ~Type() = default;

    virtual void Copy(void* to, const void* from) const = 0;
    /// Makes the value as one that was just declared: 0, false, empty.
    virtual void Reset(void* value) const = 0;
    virtual bool IsEmpty(const void* value) const = 0;

    /// The value as an attribute of a template writes it. Kinds without such a form answer false.
    virtual bool Parse(void* value, std::string_view text, std::string& problem) const;
    virtual std::string Format(const void* value) const;

    const Kind kind;
    const std::string name;
};

class IntegerType : public Type { // also Enumeration
public:
    using Type::Type;
    virtual int64_t Get(const void* value) const = 0;
    virtual void Set(void* value, int64_t number) const = 0;
    virtual bool Fits(int64_t number) const = 0;
    bool Parse(void* value, std::string_view text, std::string& problem) const override;
    std::string Format(const void* value) const override;

    struct Name {
        std::string name;
        int64_t number;
    };
    std::vector<Name> names; // of an enumeration
    const std::string* NameOf(int64_t number) const;
};

class NumberType : public Type {
public:
    using Type::Type;
    virtual double Get(const void* value) const = 0;
    virtual void Set(void* value, double number) const = 0;
    bool Parse(void* value, std::string_view text, std::string& problem) const override;
    std::string Format(const void* value) const override;
    bool single = false; // float, not double
};

class ListType : public Type {
public:
    explicit ListType(std::string name) : Type(Kind::List, std::move(name)) {}
    virtual const Type& Element() const = 0; // asked late: a record may hold a list of its own kind
    virtual size_t Count(const void* list) const = 0;
    virtual void* At(void* list, size_t index) const = 0;
    virtual void* Append(void* list) const = 0; // null when a fixed list is full
    const void* At(const void* list, size_t index) const { return At(const_cast<void*>(list), index); }
    /// Elements with a text form, parted by spaces, or by "|" when they can hold spaces.
    bool Parse(void* value, std::string_view text, std::string& problem) const override;
    std::string Format(const void* value) const override;
};

class MapType : public Type {
public:
    explicit MapType(std::string name) : Type(Kind::Map, std::move(name)) {}
    virtual const Type& Key() const = 0;
    virtual const Type& Element() const = 0;
    using Visit = std::function<void(const void* key, void* element)>;
    virtual void ForEach(void* map, const Visit& visit) const = 0;
    /// The element of a key that is given as text; null when the text is no such key.
    virtual void* Insert(void* map, std::string_view keyText) const = 0;
};

class OptionalType : public Type {
public:
    explicit OptionalType(std::string name) : Type(Kind::Optional, std::move(name)) {}
    virtual const Type& Element() const = 0;
    virtual void* Get(void* optional) const = 0; // null when there is none
    virtual void* Emplace(void* optional) const = 0;
    const void* Get(const void* optional) const { return Get(const_cast<void*>(optional)); }
    /// Written as its element is, or empty for none.
    bool Parse(void* value, std::string_view text, std::string& problem) const override;
    std::string Format(const void* value) const override;
};

class ReferenceType : public Type {
public:
    using Type::Type;
    virtual Tracked* Get(const void* reference) const = 0;
    /// False when the thing is of another type.
    virtual bool Set(void* reference, Tracked* thing) const = 0;
};

struct Member {
    std::string name;
    const Type* type = nullptr;
    size_t offset = 0;
    bool leaveOutWhenEmpty = false; // JSON: not written while null, 0, false or empty
    bool enumerationByName = false; // JSON: "RED" in place of 3
    bool required = false;          // a reference that is used without a look whether it is set
    /// A read-only member: hands a value made from the record to `use`. JSON writes it and never reads it.
    std::function<void(const void* record, const std::function<void(const void* value)>& use)> compute;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
    Member& LeaveOutWhenEmpty() { return leaveOutWhenEmpty = true, *this; }
    Member& EnumerationByName() { return enumerationByName = true, *this; }
    Member& Required() { return required = true, *this; }
};

/// Something that a template can call: a click, the end of an animation, a value that changed.
struct Operation {
    std::string name;
    const Type* argument = nullptr; // none, or int, float, bool, text, reference
    std::function<void(void* owner, const void* argument)> call;
};

class RecordType : public Type {
public:
    explicit RecordType(std::string name) : Type(Kind::Record, std::move(name)) {}
    const Member* FindMember(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;
    void Copy(void* to, const void* from) const override;
    void Reset(void* value) const override;
    bool IsEmpty(const void*) const override { return false; }
    /// A new record with its own defaults; null for components, which objects make.
    std::shared_ptr<void> (*make)() = nullptr;

    std::vector<Member> members; // in the order in which they are written
    std::vector<Operation> operations;
};

} // namespace orbrush
