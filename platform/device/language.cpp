#include "platform/device/language.h"

#include <SDL.h>

#include <map>
#include <memory>

namespace orbrush {
namespace {

const std::map<std::string, std::string> NAMES = {
    {"ar", "Arabic"},    {"cs", "Czech"},      {"da", "Danish"},    {"de", "German"},     {"en", "English"},
    {"es", "Spanish"},   {"fi", "Finnish"},    {"fr", "French"},    {"id", "Indonesian"}, {"it", "Italian"},
    {"ja", "Japanese"},  {"ko", "Korean"},     {"nb", "Norwegian"}, {"nl", "Dutch"},      {"nn", "Norwegian"},
    {"no", "Norwegian"}, {"pt", "Portuguese"}, {"ru", "Russian"},   {"sv", "Swedish"},    {"th", "Thai"},
    {"tr", "Turkish"},   {"vi", "Vietnamese"}, {"zh", "Chinese"}};

std::string NameOf(const SDL_Locale& locale) {
    const std::string language = locale.language, country = locale.country ? locale.country : "";
    if (language == "zh" && !country.empty())
        return country == "CN" || country == "SG" ? "ChineseSimplified" : "ChineseTraditional";
    const auto name = NAMES.find(language);
    return name == NAMES.end() ? language : name->second;
}

using Locales = std::unique_ptr<SDL_Locale, void (*)(void*)>;

Locales PreferredLocales() {
    return {SDL_GetPreferredLocales(), SDL_free};
}

} // namespace

std::string DeviceLanguage() {
    const Locales preferred = PreferredLocales();
    return preferred && preferred->language ? NameOf(*preferred) : "";
}

std::string DeviceCountry() {
    const Locales preferred = PreferredLocales();
    return preferred && preferred->country ? preferred->country : "";
}

} // namespace orbrush
