/*
 * Lists the elements of a node and the XML files of a folder, and gathers mistakes in the caller's
 * list, each led by its place in the document, so that reading can go on after one.
 */
#include "engine/motion/data_reader.h"

#include <filesystem>

namespace orbrush {

std::vector<pugi::xml_node> DataReader::ElementsOf(pugi::xml_node node) {
    std::vector<pugi::xml_node> elements;
    for (pugi::xml_node child : node.children())
        if (child.type() == pugi::node_element)
            elements.push_back(child);
    return elements;
}

std::vector<std::string> DataReader::FilesIn(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code error;
    // With the error code, a folder that can't be opened gives an empty list instead of an
    // exception.
    for (auto& file : std::filesystem::directory_iterator(folder, error))
        if (file.path().extension() == ".xml")
            names.push_back(file.path().stem());
    // The order in which a directory is walked is unspecified.
    std::sort(names.begin(), names.end());
    return names;
}

void DataReader::Expect(pugi::xml_node element, std::initializer_list<std::string_view> names) {
    for (pugi::xml_attribute attribute : element.attributes())
        if (std::find(names.begin(), names.end(), attribute.name()) == names.end())
            Complain(element, "there is no attribute \"" + std::string(attribute.name()) + "\"");
}

void DataReader::Complain(pugi::xml_node element, const std::string& problem) {
    problems.push_back(document.PlaceOf(element) + ": " + problem);
}

} // namespace orbrush
