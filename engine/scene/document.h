#pragma once

#include <pugixml.hpp>

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace orbrush {

/// An XML file that can tell on which line each of its elements stands.
class Document {
public:
    /// Null, with a problem that names file and line, when it can't be read.
    static std::shared_ptr<Document> Load(const std::string& path, const std::string& shownPath,
                                          std::string& problem);

    pugi::xml_node Root() const { return xml.document_element(); }
    std::string PlaceOf(pugi::xml_node node) const; // "templates/popups/Exit.xml:12"

private:
    int LineAt(size_t offset) const;

    std::string shownPath;
    std::string text;
    std::vector<size_t> lineEnds;
    pugi::xml_document xml;
};

} // namespace orbrush
