#pragma once

#include "engine/json/mapper.h"

#include <optional>
#include <string>
#include <string_view>

namespace orbrush {

/// Records to JSON text and back, and the records that managers keep:
///
///     data = ZibJsonConvert::DeserializeObscuredPrefs<Progress>("StarDuelController.PlayerProgress");
///     ZibJsonConvert::SerializeObscuredPrefs("StarDuelController.PlayerProgress", data); // after every
///     change
///
/// Nothing throws: a failure is logged, and the caller gets the default. A text that holds null or nothing
/// reads as a new record; ask for a std::optional<Progress> to tell that apart.
class ZibJsonConvert {
public:
    template <class T> static std::string Serialize(const T& value, std::string_view defaultValue = "") {
        return Write(TypeOf<T>(), &value, {}).value_or(std::string(defaultValue));
    }
    template <class T>
    static std::string SerializeObjectIgnoreNull(const T& value, bool indented = false,
                                                 std::string_view defaultValue = "") {
        return Write(TypeOf<T>(), &value, {indented, true}).value_or(std::string(defaultValue));
    }
    template <class T> static T Deserialize(std::string_view text, const T& defaultValue = {}) {
        T value{};
        return Read(text, TypeOf<T>(), &value, false) ? value : defaultValue;
    }
    /// Passes over members whose value has another shape than the record expects.
    template <class T> static T DeserializeIgnoreMissing(std::string_view text, const T& defaultValue = {}) {
        T value{};
        return Read(text, TypeOf<T>(), &value, true) ? value : defaultValue;
    }
    /// Sets the members that the text names; false on a failure.
    template <class T> static bool PopulateObject(std::string_view text, T& record) {
        return Populate(text, TypeOf<T>(), &record);
    }

    /// A record that can't be written leaves the stored one as it was.
    template <class T> static void SerializeObscuredPrefs(std::string_view key, const T& value) {
        Store(OBSCURED, key, Write(TypeOf<T>(), &value, {}));
    }
    template <class T> static void SerializePlayerPrefs(std::string_view key, const T& value) {
        Store(PLAIN, key, Write(TypeOf<T>(), &value, {}));
    }
    template <class T> static T DeserializeObscuredPrefs(std::string_view key, const T& defaultValue = {}) {
        const std::optional<std::string> text = Stored(OBSCURED, key);
        return text ? Deserialize<T>(*text, defaultValue) : defaultValue;
    }
    template <class T> static T DeserializePlayerPrefs(std::string_view key, const T& defaultValue = {}) {
        const std::optional<std::string> text = Stored(PLAIN, key);
        return text ? Deserialize<T>(*text, defaultValue) : defaultValue;
    }

    /// A JSON file of the game's resources: "settings/ZibLibSetting.json". None when it is missing; one that
    /// is wrong is logged by name.
    template <class T> static std::optional<T> ReadResource(const std::string& name) {
        T record{};
        return ReadResourceInto(name, TypeOf<T>(), &record) ? std::optional(std::move(record)) : std::nullopt;
    }

private:
    enum Place { PLAIN, OBSCURED };
    static std::optional<std::string> Write(const Type& type, const void* value, const JsonForm& form);
    static bool Read(std::string_view text, const Type& type, void* value, bool skipShapeErrors);
    static bool Populate(std::string_view text, const Type& type, void* record);
    static bool ReadResourceInto(const std::string& name, const Type& type, void* record);
    static void Store(Place place, std::string_view key, const std::optional<std::string>& text);
    static std::optional<std::string> Stored(Place place, std::string_view key);
};

} // namespace orbrush
