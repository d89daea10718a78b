/*
 * Reads an XML file and turns offsets in it into line numbers. Load notes every line break before
 * it parses, so that a parse error gets its line too. load_buffer works on a copy, so `text` stays
 * as it was read.
 */
#include "engine/scene/document.h"

#include "engine/base/text.h"

#include <algorithm>

namespace orbrush {

std::shared_ptr<Document> Document::Load(const std::string& path, const std::string& shownPath,
                                         std::string& problem) {
    auto document = std::make_shared<Document>();
    document->shownPath = shownPath;
    std::optional<std::string> text = ReadFile(path);
    if (!text) {
        problem = shownPath + ": can't be read";
        return nullptr;
    }
    document->text = std::move(*text);
    for (size_t end = 0; (end = document->text.find('\n', end)) != std::string::npos; ++end)
        document->lineEnds.push_back(end);
    pugi::xml_parse_result result = document->xml.load_buffer(document->text.data(), document->text.size());
    if (result)
        return document;
    problem = shownPath + ":" + std::to_string(document->LineAt(size_t(result.offset))) + ": " +
              result.description();
    return nullptr;
}

int Document::LineAt(size_t offset) const {
    return 1 + int(std::ranges::lower_bound(lineEnds, offset) - lineEnds.begin());
}

std::string Document::PlaceOf(pugi::xml_node node) const {
    return shownPath + ":" + std::to_string(LineAt(size_t(node.offset_debug())));
}

} // namespace orbrush
