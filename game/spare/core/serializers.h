#pragma once

#include "game/core/store/json_convert.h"

#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

class ZibSerializer {
public:
    /// A new one when the text can't be read.
    template <class T> static T DeserializeJson(std::string_view json) {
        return ZibJsonConvert::Deserialize<T>(json);
    }
};

/// Records to XML and back: an element for each member, named like it.
class ZibXmlSerializer {
public:
    template <class T> static std::string Serialize(const T& obj) { return Write(TypeOf<T>(), &obj); }
    /// Throws when the text is no such record.
    template <class T> static T Deserialize(std::string_view objString) {
        T obj{};
        Read(objString, TypeOf<T>(), &obj);
        return obj;
    }

private:
    static std::string Write(const Type& type, const void* value);
    static void Read(std::string_view text, const Type& type, void* value);
};

class JsonHelper {
public:
    template <class T> struct Wrapper {
        std::vector<T> Items;
        static void Describe(Members& members) { members.Add("Items", &Wrapper::Items); }
    };
    /// {"Items":["a","b"]}: for readers that want an object around a list.
    template <class T> static std::string ToJson(const std::vector<T>& array, bool prettyPrint = false) {
        return ToJsonText(Wrapper<T>{array}, {prettyPrint});
    }
};

} // namespace orbrush
