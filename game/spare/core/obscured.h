#pragma once

#include <bit>
#include <cstdint>
#include <type_traits>

namespace orbrush {

/// Masks for Obscured; never twice the same in a row.
uint64_t NextObscuringMask();

/// A number or flag that is used like a plain one, but that a search through the game's memory doesn't
/// find: it is kept masked, with a new mask at each change.
template <class T> class Obscured {
    static_assert(std::is_arithmetic_v<T>);

public:
    Obscured(T value = T()) { *this = value; }
    Obscured(const Obscured& other) : Obscured(T(other)) {}
    Obscured& operator=(const Obscured& other) { return *this = T(other); }

    Obscured& operator=(T value) {
        mask = NextObscuringMask();
        masked = ToBits(value) ^ mask;
        return *this;
    }
    operator T() const { return FromBits(masked ^ mask); }

    Obscured& operator+=(T value) { return *this = T(T(*this) + value); }
    Obscured& operator-=(T value) { return *this = T(T(*this) - value); }
    Obscured& operator*=(T value) { return *this = T(T(*this) * value); }
    Obscured& operator/=(T value) { return *this = T(T(*this) / value); }
    Obscured& operator++() { return *this += T(1); }
    Obscured& operator--() { return *this -= T(1); }
    T operator++(int) {
        T before = *this;
        ++*this;
        return before;
    }
    T operator--(int) {
        T before = *this;
        --*this;
        return before;
    }

private:
    static uint64_t ToBits(T value) {
        if constexpr (std::is_same_v<T, double>)
            return std::bit_cast<uint64_t>(value);
        else if constexpr (std::is_same_v<T, float>)
            return std::bit_cast<uint32_t>(value);
        else
            return uint64_t(value);
    }
    static T FromBits(uint64_t bits) {
        if constexpr (std::is_same_v<T, double>)
            return std::bit_cast<double>(bits);
        else if constexpr (std::is_same_v<T, float>)
            return std::bit_cast<float>(uint32_t(bits));
        else
            return T(bits);
    }

    uint64_t mask, masked;
};

using ObscuredInt = Obscured<int32_t>;
using ObscuredLong = Obscured<int64_t>;
using ObscuredFloat = Obscured<float>;
using ObscuredDouble = Obscured<double>;
using ObscuredBool = Obscured<bool>;

} // namespace orbrush
