/*
 * Reads settings from two JSON files, as if a service had sent them, and keeps the ones in force
 * in the plain store. Fetch only fills fetched; nothing that GetText returns changes until
 * Activate moves values into active and stores them. The constructor brings the stored ones back
 * at the next start. Below active lie the defaults, which are never stored.
 */
#include "platform/remote_config/remote_config.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/json/mapper.h"
#include "engine/motion/tween.h"
#include "engine/store/preference_store.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <strings.h>

namespace orbrush {
namespace {

constexpr const char* ACTIVE_VALUES = "RemoteConfig.Active";

/// Lists and records stay JSON, all others are texts.
RemoteConfig::Values ReadValues(std::string_view text) {
    const Json record = Json::Parse(text);
    if (record.kind != Json::Kind::Object)
        throw std::invalid_argument("values stand in {}, by their keys");
    RemoteConfig::Values values;
    // A text loses its quotes, the others are written as JSON: "hi" gives hi, 50 gives 50 and
    // [1,2] stays a list.
    for (const auto& [key, value] : record.members)
        values[key] = value.kind == Json::Kind::Text ? value.text : value.Write();
    return values;
}

} // namespace

RemoteConfig::RemoteConfig() {
    const std::string stored = App().plainStore->GetText(ACTIVE_VALUES);
    // ReadValues throws before the assignment, so a stored text that can't be read leaves active
    // empty and the defaults count.
    if (!stored.empty())
        Guarded("the settings from afar", [&] { active = ReadValues(stored); });
}

void RemoteConfig::Activate(Values values) {
    // Replaces the whole map: a key that is missing in the new values falls back to its default.
    active = std::move(values);
    App().plainStore->SetText(ACTIVE_VALUES, ToJsonText(active));
}

void RemoteConfig::Fetch(std::function<void(const Fetched&)> done) {
    // The files are read when the time is up, not when Fetch is called. The callback holds this
    // object's pointer, so the object has to live until then.
    Tween().After(service.seconds, [this, done = std::move(done)] { done(Answer()); }).SetRealTime();
}

RemoteConfig::Fetched RemoteConfig::Answer() {
    Fetched answer = service.answer;
    answer.time = App().DeviceTime();
    // An answer set to something else comes back with only its time filled in, and fetched keeps
    // its earlier values.
    if (answer.status != FetchStatus::Success)
        return answer;
    const std::optional<std::string> file = ReadFile(App().options.saves + "/" + FILE_NAME);
    try {
        // A missing file counts as one without values, not as a failure.
        fetched = file ? ReadValues(*file) : Values();
        if (const auto makers = ReadFile(App().options.resources + "/" + MAKERS_FILE))
            fetched.merge(ReadValues(*makers)); // the player's file goes first
    } catch (const std::exception& error) {
        LogWarning(std::string(FILE_NAME) + ": " + error.what());
        answer.status = FetchStatus::Failure;
        answer.reason = FailureReason::Error;
    }
    return answer;
}

std::string RemoteConfig::GetText(const std::string& key) const {
    for (const Values* values : {&active, &defaults})
        if (const auto found = values->find(key); found != values->end())
            return found->second;
    return "";
}

// Case and outer blanks don't matter, so " Yes " is true. An empty text throws, and that is what
// GetText gives for an unknown key.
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
    // The whole text must be used up: "12x" stops at the x and is refused, as are an empty text
    // and a number too large for 64 bits.
    if (error != std::errc() || end != digits.data() + digits.size())
        throw std::invalid_argument("\"" + text + "\" is no whole number");
    return number;
}

} // namespace orbrush
