#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace orbrush {

/// What a Ref can watch: objects and components. A slot outlives its occupant and tells that it is gone.
class Tracked {
public:
    Tracked();
    virtual ~Tracked();
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

    uint32_t Slot() const { return slot; }
    uint32_t Generation() const { return generation; }
    static bool IsAlive(uint32_t slot, uint32_t generation);

protected:
    /// From here on every Ref to this reads as null, though the memory still stands.
    void Expire();

private:
    uint32_t slot = 0;
    uint32_t generation = 0;
};

/// Thrown when a Ref is used whose thing is destroyed or was never set.
class NullReference : public std::runtime_error {
public:
    explicit NullReference(const std::string& typeName);
};
[[noreturn]] void ThrowNullReference(const char* typeName);

/// The only way to remember an object or a component beyond a call: reads as null once it is destroyed.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(U* thing) : pointer(thing) {
        if (thing) {
            slot = AsTracked(thing)->Slot();
            generation = AsTracked(thing)->Generation();
        }
    }
    template <class U>
    requires(std::convertible_to<U*, T*> && !std::same_as<U, T>) Ref(const Ref<U>& other)
        : pointer(other.Get()), slot(other.slot), generation(other.generation) {}

    /// Null when the thing is gone. Don't keep the pointer.
    T* Get() const { return pointer && Tracked::IsAlive(slot, generation) ? pointer : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* thing = Get())
            return *thing;
        ThrowNullReference(typeid(T).name());
    }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(std::nullptr_t) const { return !Get(); }
    bool operator==(const T* other) const { return Get() == other; }

    uint64_t Id() const { return uint64_t(generation) << 32 | slot; }

private:
    template <class U> friend class Ref;

    // An interface that a component implements is no Tracked itself.
    template <class U> static const Tracked* AsTracked(U* thing) {
        if constexpr (std::is_base_of_v<Tracked, U>)
            return thing;
        else
            return dynamic_cast<const Tracked*>(thing);
    }

    T* pointer = nullptr;
    uint32_t slot = 0;
    uint32_t generation = 0;
};

} // namespace orbrush
