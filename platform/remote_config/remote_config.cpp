#include "platform/remote_config/remote_config.h"

#include "engine/base/text.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <strings.h>

namespace orbrush {

std::string RemoteConfig::GetText(const std::string& key) const {
    for (const Values* values : {&active, &defaults})
        if (const auto found = values->find(key); found != values->end())
            return found->second;
    return "";
}

bool RemoteConfig::ToBool(const std::string& text) {
    const std::string word(Trim(text));
    const auto isOneOf = [&](std::initializer_list<const char*> words) {
        return std::any_of(words.begin(), words.end(),
                           [&](const char* each) { return strcasecmp(word.c_str(), each) == 0; });
    };
    if (isOneOf({"true", "1", "yes", "on"}))
        return true;
    if (isOneOf({"false", "0", "no", "off"}))
        return false;
    throw std::invalid_argument("\"" + text + "\" is neither true nor false");
}

int64_t RemoteConfig::ToLong(const std::string& text) {
    const std::string_view digits = Trim(text);
    int64_t number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc() || end != digits.data() + digits.size())
        throw std::invalid_argument("\"" + text + "\" is no whole number");
    return number;
}

} // namespace orbrush
