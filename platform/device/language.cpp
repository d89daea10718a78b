#include "platform/device/language.h"

#include "engine/base/text.h"

#include <cstdlib>
#include <initializer_list>
#include <map>
#include <string_view>

namespace orbrush {
namespace {

const std::map<std::string, std::string> NAMES = {
    {"ar", "Arabic"},    {"cs", "Czech"},      {"da", "Danish"},    {"de", "German"},     {"en", "English"},
    {"es", "Spanish"},   {"fi", "Finnish"},    {"fr", "French"},    {"id", "Indonesian"}, {"it", "Italian"},
    {"ja", "Japanese"},  {"ko", "Korean"},     {"nb", "Norwegian"}, {"nl", "Dutch"},      {"nn", "Norwegian"},
    {"no", "Norwegian"}, {"pt", "Portuguese"}, {"ru", "Russian"},   {"sv", "Swedish"},    {"th", "Thai"},
    {"tr", "Turkish"},   {"vi", "Vietnamese"}, {"zh", "Chinese"}};

/// The first of these variables that says anything.
std::string Setting(std::initializer_list<const char*> variables) {
    for (const char* variable : variables)
        if (const char* value = std::getenv(variable); value && *value)
            return value;
    return "";
}

/// Of a locale like "de_AT.UTF-8".
std::string LanguageOf(std::string_view locale) {
    return std::string(locale.substr(0, locale.find_first_of("_.@")));
}

std::string CountryOf(std::string_view locale) {
    locale = locale.substr(0, locale.find_first_of(".@"));
    const size_t line = locale.find('_');
    return line == locale.npos ? "" : std::string(locale.substr(line + 1));
}

/// Empty for a language that has none here.
std::string NameOf(std::string_view locale) {
    const std::string language = LanguageOf(locale), country = CountryOf(locale);
    if (language == "zh" && !country.empty())
        return country == "CN" || country == "SG" ? "ChineseSimplified" : "ChineseTraditional";
    const auto name = NAMES.find(language);
    return name == NAMES.end() ? "" : name->second;
}

bool IsNone(std::string_view locale) {
    return locale.empty() || locale == "C" || locale == "POSIX";
}

} // namespace

/// As other programs of the desktop find it: what LANGUAGE lists comes first, unless the locale names none.
std::string DeviceLanguage() {
    const std::string locale = Setting({"LC_ALL", "LC_MESSAGES", "LANG"});
    const std::string wishes = (IsNone(locale) ? "" : Setting({"LANGUAGE"}) + ":") + locale;
    std::string unknown;
    for (const std::string_view wish : Split(wishes, ':')) {
        if (const std::string name = NameOf(wish); !name.empty())
            return name;
        if (unknown.empty() && !IsNone(LanguageOf(wish)))
            unknown = LanguageOf(wish);
    }
    return unknown;
}

/// Whoever reads texts in another language isn't in another country.
std::string DeviceCountry() {
    const std::string locales = Setting({"LC_ALL"}) + ":" + Setting({"LANG"}) + ":" +
                                Setting({"LC_MESSAGES"}) + ":" + Setting({"LANGUAGE"});
    for (const std::string_view locale : Split(locales, ':'))
        if (const std::string country = CountryOf(locale); !country.empty())
            return country;
    return "";
}

} // namespace orbrush
