/*
 * Keeps dates and flags in the application's two stores. The obscured store holds a date's ticks
 * as a number, the plain one as decimal text, so each date has to be read by the class that wrote
 * it. Ticks are checked on reading, and what is no date gives the caller's default.
 */
#include "game/core/store/preferences.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"

#include <charconv>
#include <strings.h>

namespace orbrush {

bool ZibObscuredPrefs::HasKey(std::string_view key) {
    return App().obscuredStore->HasKey(key);
}

void ZibObscuredPrefs::SetDate(std::string_view key, DateTime value) {
    App().obscuredStore->SetLong(key, value.ticks);
}

DateTime ZibObscuredPrefs::GetDate(std::string_view key, DateTime defaultValue) {
    if (!HasKey(key))
        return defaultValue;
    const int64_t ticks = App().obscuredStore->GetLong(key);
    if (DateTime::IsValid(ticks))
        return {ticks};
    // A missing key is normal and stays quiet; a stored value out of range is logged.
    ZibLog::Error("Invalid datetime key: [" + std::string(key) + "]: " + std::to_string(ticks) +
                  " is no date");
    return defaultValue;
}

bool ZibPlayerPrefs::HasKey(std::string_view key) {
    return App().plainStore->HasKey(key);
}

void ZibPlayerPrefs::SetDate(std::string_view key, DateTime value) {
    App().plainStore->SetText(key, std::to_string(value.ticks));
}

DateTime ZibPlayerPrefs::GetDate(std::string_view key, DateTime defaultValue) {
    const std::string stored = App().plainStore->GetText(key);
    // A view into `stored`, which therefore has to be a variable of its own. from_chars doesn't
    // skip leading blanks, hence the trimming.
    const std::string_view text = Trim(stored);
    int64_t ticks = -1;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), ticks);
    // The whole text must be used up: "123abc" parses as 123 but stops early, and so gives the
    // default.
    const bool isDate = error == std::errc() && end == text.data() + text.size() && DateTime::IsValid(ticks);
    return isDate ? DateTime{ticks} : defaultValue;
}

void ZibPlayerPrefs::SetBool(std::string_view key, bool value) {
    App().plainStore->SetText(key, TrueOrFalse(value));
}

bool ZibPlayerPrefs::GetBool(std::string_view key, bool defaultValue) {
    const std::string text(Trim(App().plainStore->GetText(key)));
    // Case doesn't matter. A text that is neither word gives the default: "yes" is true with a
    // default of true, and false otherwise.
    return strcasecmp(text.c_str(), "True") == 0 || (defaultValue && strcasecmp(text.c_str(), "False") != 0);
}

} // namespace orbrush
