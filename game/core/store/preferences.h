#pragma once

#include "engine/base/date_time.h"

#include <string>
#include <string_view>

namespace orbrush {

// Numbers, texts and flags of the obscured store are read and written directly: App().obscuredStore.

/// Dates in the obscured store. Only the clock's reading is kept, not whether it was UTC.
class ZibObscuredPrefs {
public:
    static bool HasKey(std::string_view key);
    static void SetDate(std::string_view key, DateTime value);
    static DateTime GetDate(std::string_view key, DateTime defaultValue = {});
};

/// Dates and flags in the plain store, as texts.
class ZibPlayerPrefs {
public:
    static bool HasKey(std::string_view key);
    static void SetDate(std::string_view key, DateTime value);
    static DateTime GetDate(std::string_view key, DateTime defaultValue = {});
    static void SetBool(std::string_view key, bool value);
    static bool GetBool(std::string_view key, bool defaultValue);
};

} // namespace orbrush
