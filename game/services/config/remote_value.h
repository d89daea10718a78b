#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace orbrush {

/// To join: the makers, with a switch or number that they can change from afar.
/// A constant that the makers can change from afar. It has its built-in value until another is sent, which
/// then counts from the first moment of each start: false, 0 or a new record when that is empty, "None" or
/// wrong. A feature defines its own where it reads it:
///
///     const RemoteSwitch ENABLE_FLIPIT_EVENT("enable_flipit_event", true);
class RemoteValue {
public:
    const std::string key, builtIn;

    RemoteValue(const RemoteValue&) = delete;
    /// In the order in which they are defined.
    static const std::vector<const RemoteValue*>& All();
    /// As it was sent; empty when there is none.
    std::string GetText() const;

protected:
    RemoteValue(std::string key, std::string builtIn);
    bool GetBool() const;
    int64_t GetLong() const;
    /// Once for each value: it is read again and again, and would push all other reports out.
    void ReportWrong(const std::string& text, const char* problem) const;

private:
    template <class F> auto Read(F read) const;
};

class RemoteSwitch : public RemoteValue {
public:
    RemoteSwitch(const char* key, bool builtIn) : RemoteValue(key, builtIn ? "true" : "false") {}
    operator bool() const { return GetBool(); }
};

class RemoteNumber : public RemoteValue {
public:
    RemoteNumber(const char* key, int64_t builtIn) : RemoteValue(key, std::to_string(builtIn)) {}
    operator int64_t() const { return GetLong(); }
};

/// One or several members of an enumeration whose values are single bits.
template <class E> class RemoteChoice : public RemoteValue {
public:
    RemoteChoice(const char* key, int builtIn) : RemoteValue(key, std::to_string(builtIn)) {}
    operator E() const { return E(int32_t(GetLong())); }
    bool Has(E member) const { return (int32_t(GetLong()) & int32_t(member)) != 0; }
};

} // namespace orbrush
