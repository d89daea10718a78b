#pragma once

#include "engine/reflect/describe.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

/// A value of resources/settings/AppConfig.json. It reads like a constant, also as a list.
class TunedValueBase {
public:
    const char* const name;
    TunedValueBase(const TunedValueBase&) = delete;

    /// Reads all values and logs each that is missing, wrong or unknown.
    static void CheckAll();

protected:
    using Make = std::shared_ptr<void> (*)();
    TunedValueBase(const char* name, bool mayBeEmpty, const Type& (*type)(), Make make);
    /// As long as the application runs, it is the same.
    const void* Read() const;

private:
    friend struct TunedValues;
    const bool mayBeEmpty;
    const Type& (*type)();
    Make make;
};

template <class T> class TunedValue : public TunedValueBase {
public:
    /// Of a list something is picked, unless it may be empty.
    explicit TunedValue(const char* name, bool mayBeEmpty = false);

    const T& Get() const { return *static_cast<const T*>(Read()); }
    operator const T&() const { return Get(); }

    // Of a list.
    auto begin() const { return Get().begin(); }
    auto end() const { return Get().end(); }
    size_t size() const { return Get().size(); }
    const auto& operator[](size_t index) const { return Get().at(index); }
};

template <class T>
TunedValue<T>::TunedValue(const char* name, bool mayBeEmpty)
    : TunedValueBase(name, mayBeEmpty, &TypeOf<T>,
                     []() -> std::shared_ptr<void> { return std::make_shared<T>(); }) {}

// Compiled once, not by each who reads one. For other kinds, that is worth it in a header that many include.
extern template TunedValue<int>::TunedValue(const char*, bool);
extern template TunedValue<float>::TunedValue(const char*, bool);
extern template TunedValue<bool>::TunedValue(const char*, bool);
extern template TunedValue<std::string>::TunedValue(const char*, bool);
extern template TunedValue<std::vector<int>>::TunedValue(const char*, bool);

} // namespace orbrush
