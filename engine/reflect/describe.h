/*
 * Builds, at first use, a Type object for a C++ type, through which its values can be read and
 * written behind void pointers. TypeOf asks MakeType for the class that fits; for a record, the
 * constructor of RecordTypeOf runs the type's Describe, and Members fills the record's lists of
 * members and operations. Adding a member calls TypeOf for the member's own type, so building a
 * record builds those types too. Lists, maps and optionals ask for their element's type only when
 * called, which lets a record hold a list of its own kind.
 */
#pragma once

#include "engine/base/parse.h"
#include "engine/object/ref.h"
#include "engine/reflect/type.h"

#include <array>
#include <concepts>
#include <map>
#include <optional>
#include <type_traits>
#include <unordered_map>

/// Give a type a list of its members once, and templates, saves, JSON and the inspector know them:
///
///     struct Prize {
///         int Amount = 0;
///         std::string Reason;
///         static void Describe(Members& m) {
///             m.Add("Amount", &Prize::Amount);
///             m.Add("Reason", &Prize::Reason).LeaveOutWhenEmpty();
///         }
///     };
///
/// A derived type calls its base's Describe first. The first base must be the one that is described.
/// An enumeration gets names by a function beside it: EnumNames NamesOf(Fruit) { return {{"APPLE", 0}}; }
namespace orbrush {

// Declared ahead because Members takes its address, while its definition leads to RecordTypeOf,
// which needs Members.
template <class T> const Type& TypeOf();
using EnumNames = std::vector<IntegerType::Name>;

class Members {
public:
    explicit Members(RecordType& record) : record(record) {}

    // For an inherited member, &Derived::member has the type V Base::*, so C is the base and the
    // offset counts from the base's start. It holds for the whole record only while that base lies
    // at the record's own address. The returned Member lives in a vector: chain its settings at
    // once, since the next Add can move it.
    template <class V, class C> Member& Add(std::string_view name, V C::*member) {
        return Add(name, &TypeOf<V>, OffsetOf(member));
    }
    /// Written to JSON, never read: `m.Computed("Total", &Prize::GetTotal)`.
    template <class V, class C> Member& Computed(std::string_view name, V (C::*get)() const) {
        using Value = std::remove_cvref_t<V>;
        // Offset 0 is a mere filler: a computed member has no storage, so whoever walks the
        // members must look at `compute` before using In().
        Member& member = Add(name, &TypeOf<Value>, 0);
        // The value is a local copy, even when the getter returns a reference, so `use` must not
        // keep the pointer after it returns.
        member.compute = [get](const void* record, const std::function<void(const void*)>& use) {
            const Value value = (static_cast<const C*>(record)->*get)();
            use(&value);
        };
        return member;
    }
    /// What templates can call: `m.Operation("Close", &Panel::Close)`.
    template <class F> void Operation(std::string_view name, F operation) { AddOperation(name, operation); }

private:
    // Forms the member's address in a record imagined at `place` and subtracts the start. No C is
    // constructed and no member's value is read; only the distance counts.
    template <class V, class C>
    __attribute__((no_sanitize("undefined"))) static size_t OffsetOf(V C::*member) {
        alignas(64) static char place[64];
        C* record = reinterpret_cast<C*>(place);
        return size_t(reinterpret_cast<char*>(&(record->*member)) - place);
    }
    // What is compiled for each member of each type is kept small: it is the most of a game's code.
    using Getter = const Type& (*)();
    Member& Add(std::string_view name, Getter type, size_t offset);
    void AddOperation(std::string_view name, Getter argument, std::function<void(void*, const void*)> call);

    // A null getter marks an operation without an argument. Whatever the method returns is
    // dropped, here and in the form below.
    template <class C, class R> void AddOperation(std::string_view name, R (C::*operation)()) {
        AddOperation(name, nullptr,
                     [operation](void* owner, const void*) { (static_cast<C*>(owner)->*operation)(); });
    }
    template <class C, class R, class A> void AddOperation(std::string_view name, R (C::*operation)(A)) {
        using Argument = std::remove_cvref_t<A>;
        // The cast isn't checked, so the caller must pass a pointer to a value of the type
        // registered here: for a method that takes const std::string&, that is std::string.
        AddOperation(name, &TypeOf<Argument>, [operation](void* owner, const void* argument) {
            (static_cast<C*>(owner)->*operation)(*static_cast<const Argument*>(argument));
        });
    }
    RecordType& record;
};

// --- How each C++ type becomes a Type -------------------------------------------------------------------

template <class T>
concept Described = requires(Members& m) {
    // Also true for a type that merely inherits a Describe; it then counts as described, with its
    // base's members.
    T::Describe(m);
};

/// A class with a text form of its own: a colour, a picture's name.
template <class T>
concept HasTextForm = requires(T& t, const T& c, std::string_view text, std::string& problem) {
    { ParseText(t, text, problem) } -> std::convertible_to<bool>;
    { FormatText(c) } -> std::convertible_to<std::string>;
};

std::string PlainTypeName(const char* typeName);

// Supplies Copy, Reset and IsEmpty through T's own operators, on top of whichever Type class comes
// as Base. Copy and Reset assign and don't construct, so the pointers must lead to living T
// objects.
template <class T, class Base> class Valued : public Base {
public:
    using Base::Base;
    void Copy(void* to, const void* from) const override {
        *static_cast<T*>(to) = *static_cast<const T*>(from);
    }
    void Reset(void* value) const override { *static_cast<T*>(value) = T{}; }
    // What has empty() is asked first; other values are compared with T{}, so 0 is empty and 5 is
    // not. A std::array<int, 3> has empty() too, and it says false even for three zeros.
    bool IsEmpty(const void* value) const override {
        if constexpr (requires(const T& list) { list.empty(); })
            return static_cast<const T*>(value)->empty();
        else if constexpr (std::equality_comparable<T>)
            return *static_cast<const T*>(value) == T{};
        else
            return false;
    }
};

class BoolType : public Valued<bool, Type> {
public:
    BoolType() : Valued(Kind::Bool, "bool") {}
    bool Parse(void* value, std::string_view text, std::string& problem) const override;
    std::string Format(const void* value) const override;
};

class TextType : public Valued<std::string, Type> {
public:
    TextType() : Valued(Kind::Text, "text") {}
    bool Parse(void* value, std::string_view text, std::string& problem) const override;
    std::string Format(const void* value) const override;
};

template <class T> class IntegerTypeOf : public Valued<T, IntegerType> {
public:
    IntegerTypeOf()
        : Valued<T, IntegerType>(std::is_enum_v<T> ? Kind::Enumeration : Kind::Integer,
                                 PlainTypeName(typeid(T).name())) {
        // T{} serves only to pick the overload, which is found in the enumeration's own namespace.
        // Without such a function `names` stays empty, and Parse accepts whole numbers alone.
        if constexpr (requires { NamesOf(T{}); })
            this->names = NamesOf(T{});
    }
    int64_t Get(const void* value) const override { return int64_t(*static_cast<const T*>(value)); }
    void Set(void* value, int64_t number) const override { *static_cast<T*>(value) = T(number); }
    // Checks whether the number survives the way to T and back: for uint8_t, 300 becomes 44 and
    // doesn't fit, while 200 stays 200. Set converts without this check, so ask here first.
    bool Fits(int64_t number) const override { return int64_t(T(number)) == number; }
};

template <class T> class NumberTypeOf : public Valued<T, NumberType> {
public:
    NumberTypeOf() : Valued<T, NumberType>(Kind::Number, "number") {
        // Makes Format write the digits that a float needs, not those of the double that Get
        // returns.
        this->single = sizeof(T) == sizeof(float);
    }
    double Get(const void* value) const override { return *static_cast<const T*>(value); }
    void Set(void* value, double number) const override { *static_cast<T*>(value) = T(number); }
};

template <class T> class CustomTypeOf : public Valued<T, Type> {
public:
    CustomTypeOf() : Valued<T, Type>(Kind::Custom, PlainTypeName(typeid(T).name())) {}
    bool Parse(void* value, std::string_view text, std::string& problem) const override {
        return ParseText(*static_cast<T*>(value), text, problem);
    }
    std::string Format(const void* value) const override { return FormatText(*static_cast<const T*>(value)); }
};

// Nothing here asks for TypeOf<T>, so T needs no Describe, and records may refer to each other in
// a circle.
template <class T> class ReferenceTypeOf : public Valued<Ref<T>, ReferenceType> {
public:
    ReferenceTypeOf() : Valued<Ref<T>, ReferenceType>(Kind::Reference, PlainTypeName(typeid(T).name())) {}
    Tracked* Get(const void* reference) const override {
        return dynamic_cast<Tracked*>(static_cast<const Ref<T>*>(reference)->Get());
    }
    bool Set(void* reference, Tracked* thing) const override {
        // A thing of another type casts to null, so the old reference is lost, not kept, and the
        // answer is false. A null thing clears the reference too, but answers true.
        T* typed = dynamic_cast<T*>(thing);
        *static_cast<Ref<T>*>(reference) = typed;
        return typed || !thing;
    }
};

template <class L> class ListTypeOf : public Valued<L, ListType> {
public:
    ListTypeOf() : Valued<L, ListType>("list") {}
    const Type& Element() const override { return TypeOf<typename L::value_type>(); }
    size_t Count(const void* list) const override { return static_cast<const L*>(list)->size(); }
    void* At(void* list, size_t index) const override { return &(*static_cast<L*>(list))[index]; }
    // The pointer holds until the next Append, since a vector can move its elements. A std::array
    // has no emplace_back and gives null whatever it holds.
    void* Append(void* list) const override {
        if constexpr (requires(L & l) { l.emplace_back(); })
            return &static_cast<L*>(list)->emplace_back();
        else
            return nullptr;
    }
};

template <class M> class MapTypeOf : public Valued<M, MapType> {
public:
    MapTypeOf() : Valued<M, MapType>("map") {}
    const Type& Key() const override { return TypeOf<typename M::key_type>(); }
    const Type& Element() const override { return TypeOf<typename M::mapped_type>(); }
    // The order is the map's own: sorted by key for std::map, unspecified for std::unordered_map.
    // `visit` may change elements but must not insert or erase entries.
    void ForEach(void* map, const MapType::Visit& visit) const override {
        for (auto& [key, element] : *static_cast<M*>(map))
            visit(&key, &element);
    }
    // A key that is there already gives its present element, unchanged; a new key gets a default
    // one. The reason for a bad key is dropped, so the caller has to word the problem.
    void* Insert(void* map, std::string_view keyText) const override {
        typename M::key_type key{};
        std::string problem;
        if (!Key().Parse(&key, keyText, problem))
            return nullptr;
        return &(*static_cast<M*>(map))[key];
    }
};

template <class O> class OptionalTypeOf : public Valued<O, OptionalType> {
public:
    OptionalTypeOf() : Valued<O, OptionalType>("optional") {}
    const Type& Element() const override { return TypeOf<typename O::value_type>(); }
    void* Get(void* optional) const override {
        O& o = *static_cast<O*>(optional);
        return o ? &*o : nullptr;
    }
    // Replaces a value that is already held by a default one.
    void* Emplace(void* optional) const override { return &static_cast<O*>(optional)->emplace(); }
};

template <class T> class RecordTypeOf : public RecordType {
public:
    RecordTypeOf() : RecordType(PlainTypeName(typeid(T).name())) {
        Members members(*this);
        if constexpr (Described<T>)
            T::Describe(members);
        // For Tracked types and those without a default constructor `make` stays null, so test it
        // before calling.
        if constexpr (std::is_default_constructible_v<T> && !std::is_base_of_v<Tracked, T>)
            make = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    }
};

// These match the default allocator, comparison and hash only: a std::map<K, V, std::less<>> isn't
// taken for a map here.
template <class T> struct ListTraits : std::false_type {};
template <class T> struct ListTraits<std::vector<T>> : std::true_type {};
template <class T, size_t N> struct ListTraits<std::array<T, N>> : std::true_type {};
template <class T> struct MapTraits : std::false_type {};
template <class K, class V> struct MapTraits<std::map<K, V>> : std::true_type {};
template <class K, class V> struct MapTraits<std::unordered_map<K, V>> : std::true_type {};
template <class T> struct OptionalTraits : std::false_type {};
template <class T> struct OptionalTraits<std::optional<T>> : std::true_type {};
template <class T> struct RefTraits : std::false_type {};
template <class T> struct RefTraits<Ref<T>> : std::true_type { using Thing = T; };

// The order of the tests decides. A text form wins over all that follows, even over a Describe,
// and bool must come before the integers because std::is_integral_v<bool> is true.
template <class T> auto MakeType() {
    if constexpr (HasTextForm<T>)
        return new CustomTypeOf<T>;
    else if constexpr (std::is_same_v<T, bool>)
        return new BoolType;
    else if constexpr (std::is_same_v<T, std::string>)
        return new TextType;
    else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
        return new IntegerTypeOf<T>;
    else if constexpr (std::is_floating_point_v<T>)
        return new NumberTypeOf<T>;
    else if constexpr (RefTraits<T>::value)
        return new ReferenceTypeOf<typename RefTraits<T>::Thing>;
    else if constexpr (ListTraits<T>::value)
        return new ListTypeOf<T>;
    else if constexpr (MapTraits<T>::value)
        return new MapTypeOf<T>;
    else if constexpr (OptionalTraits<T>::value)
        return new OptionalTypeOf<T>;
    else {
        static_assert(Described<T>, "this type needs a Describe, or ParseText and FormatText");
        return new RecordTypeOf<T>;
    }
}

template <class T> const Type& TypeOf() {
    // The values are then read as that base, so it must start at T's own address. A type derived
    // from T inherits the alias and is redirected as well, unless it declares its own.
    if constexpr (requires { typename T::DescribedAs; }) {
        return TypeOf<typename T::DescribedAs>(); // a first base that holds all there is to describe
    } else {
        // Built by the first call, once even when threads race for it; later calls get the same
        // object, so Types can be compared by address. Nothing deletes it, so it stays usable
        // while other statics are destroyed.
        static const Type& type = *MakeType<T>();
        return type;
    }
}

/// What an enumeration's value is called.
template <class E>
requires std::is_enum_v<E> std::string NameOf(E value) {
    // A value without a name comes out as its number in digits.
    return TypeOf<E>().Format(&value);
}

// A class without a Describe gets a record with no members and no operations, where TypeOf would
// stop at the static_assert. The cast isn't checked: it rests on TypeOf having chosen
// RecordTypeOf.
template <class T> const RecordType& RecordOf() {
    if constexpr (Described<T>)
        return static_cast<const RecordType&>(TypeOf<T>());
    else {
        static const RecordTypeOf<T> type;
        return type;
    }
}

} // namespace orbrush
