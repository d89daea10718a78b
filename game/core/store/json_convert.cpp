/*
 * Converts between records and JSON text by their type descriptions, on behalf of the typed
 * templates in the header. Conversions run inside Logged, which turns an exception into a log
 * entry and a false, from which the templates choose their default. Store and Stored then move the
 * finished texts to and from the plain or the obscured store.
 */
#include "game/core/store/json_convert.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/json/unknown_members.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"

namespace orbrush {
namespace {

/// What has no "nothing" of its own can't be read from null.
bool CanBeNone(const Type& type) {
    return type.kind == Kind::Record || type.kind == Kind::Text || type.kind == Kind::List ||
           type.kind == Kind::Map || type.kind == Kind::Optional;
}

// `where` goes in front of the message. Only exceptions derived from std::exception are caught.
template <class F> bool Logged(const std::string& where, F attempt) {
    try {
        attempt();
        return true;
    } catch (const std::exception& error) {
        ZibLog::Error(where + error.what());
        return false;
    }
}

} // namespace

std::optional<std::string> ZibJsonConvert::Write(const Type& type, const void* value, const JsonForm& form) {
    std::string text;
    if (!Logged("", [&] { text = WriteJson(type, value, form).Write(form.indented); }))
        return std::nullopt;
    return text;
}

bool ZibJsonConvert::Read(std::string_view text, const Type& type, void* value, bool skipShapeErrors) {
    return Logged("", [&] {
        // Blank text would not parse, so it is taken as null. For a list that means a fresh, empty
        // one; for a number ReadJson gets the null and decides.
        const Json json = Trim(text).empty() ? Json() : Json::Parse(text);
        if (!json.IsNull() || !CanBeNone(type))
            ReadJson(json, type, value, skipShapeErrors ? PassOver::WrongShapes : PassOver::Nothing);
    });
}

bool ZibJsonConvert::Populate(std::string_view text, const Type& type, void* record) {
    // Unlike Read, this has no way round for blank text or null: both go straight to the parser
    // and the mapper.
    return Logged("", [&] { ReadJson(Json::Parse(text), type, record); });
}

bool ZibJsonConvert::ReadResourceInto(const std::string& name, const Type& type, void* record) {
    const std::optional<std::string> text = ReadFile(App().options.resources + "/" + name);
    // A missing file ends here without a log entry, since the right side is not run.
    return text && Logged(name + ": ", [&] {
               const Json json = Json::Parse(*text);
               // Unknown members are reported, but don't stop the record from being read.
               for (const std::string& unknown : UnknownMembers(json, type))
                   ZibLog::Error(name + ": there is no \"" + unknown + "\"");
               ReadJson(json, type, record);
           });
}

void ZibJsonConvert::Store(Place place, std::string_view key, const std::optional<std::string>& text) {
    PreferenceStore& store = place == PLAIN ? *App().plainStore : *App().obscuredStore;
    // No text means that Write failed and has logged it.
    if (text)
        store.SetText(key, *text);
}

std::optional<std::string> ZibJsonConvert::Stored(Place place, std::string_view key) {
    PreferenceStore& store = place == PLAIN ? *App().plainStore : *App().obscuredStore;
    // Asking for the key first tells a missing one, which gives the caller's default, from a
    // stored empty text, which reads as a new record.
    return store.HasKey(key) ? std::optional(store.GetText(key)) : std::nullopt;
}

} // namespace orbrush
