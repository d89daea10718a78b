#pragma once

#include <pugixml.hpp>

#include <filesystem>
#include <stdexcept>
#include <string>

namespace orbrush::art {

// A mistake in a drawing, told as "file:line: what is wrong".
struct ArtError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One SVG file as it was written, which can name the line of each of its elements.
class Source {
public:
    explicit Source(const std::filesystem::path& file);
    Source(const Source&) = delete;

    pugi::xml_node Root() const { return document.document_element(); }
    [[noreturn]] void Fail(pugi::xml_node where, const std::string& what) const;

private:
    [[noreturn]] void FailAt(size_t offset, const std::string& what) const;

    std::filesystem::path file;
    std::string text;
    pugi::xml_document document;
};

} // namespace orbrush::art
