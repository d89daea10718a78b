/*
 * Reads a drawing into memory, parses it, and turns offsets in the text into line numbers for
 * errors. A file that can't be read, parsed or has no root element throws in the constructor.
 */
#include "tools/art/source.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace orbrush::art {

Source::Source(const std::filesystem::path& file) : file(file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream)
        throw ArtError(file.string() + ": can't be read");
    std::ostringstream content;
    content << stream.rdbuf();
    text = std::move(content).str();
    // load_buffer parses a copy, so the text keeps its newlines for FailAt to count.
    auto result = document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result)
        FailAt(result.offset, result.description());
    if (!Root())
        FailAt(0, "no drawing in it");
}

void Source::Fail(pugi::xml_node where, const std::string& what) const {
    FailAt(std::max<ptrdiff_t>(where.offset_debug(), 0), what);
}

void Source::FailAt(size_t offset, const std::string& what) const {
    auto end = text.begin() + std::min(offset, text.size());
    auto line = 1 + std::count(text.begin(), end, '\n');
    throw ArtError(file.string() + ":" + std::to_string(line) + ": " + what);
}

} // namespace orbrush::art
