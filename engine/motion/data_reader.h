#pragma once

#include "engine/reflect/describe.h"
#include "engine/scene/document.h"

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// What the readers of all XML data have in common: typed attributes, and mistakes told with their line.
class DataReader {
public:
    DataReader(const Document& document, std::vector<std::string>& problems)
        : document(document), problems(problems) {}

    static std::vector<pugi::xml_node> ElementsOf(pugi::xml_node node);
    /// The names of the XML files in a folder, in order.
    static std::vector<std::string> FilesIn(const std::string& folder);

protected:
    /// Keeps the value when there is no such attribute.
    template <class T> void Read(pugi::xml_node element, const char* attribute, T& value) {
        std::string problem;
        if (pugi::xml_attribute found = element.attribute(attribute);
            found && !TypeOf<T>().Parse(&value, found.value(), problem))
            Complain(element, std::string(attribute) + ": " + problem);
    }
    /// Complains about attributes that are not in the list.
    void Expect(pugi::xml_node element, std::initializer_list<std::string_view> names);
    void Complain(pugi::xml_node element, const std::string& problem);

    const Document& document;
    std::vector<std::string>& problems;
};

} // namespace orbrush
