/*
 * Finds sorting layers by name in the screen's list, where a layer's index is its place from the
 * back, and reads that list from a file.
 */
#include "engine/draw/sorting_layer.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/screen.h"

namespace orbrush {
namespace {

int IndexOf(std::string_view name) {
    const std::vector<std::string>& names = App().screen->sortingLayers;
    for (size_t i = 0; i < names.size(); ++i)
        if (names[i] == name)
            return int(i);
    return -1;
}

std::string NoSuchLayer(std::string_view name) {
    return "there is no sorting layer \"" + std::string(name) + "\"";
}

} // namespace

SortingLayer::SortingLayer(std::string_view name) : index(IndexOf(name)) {
    if (index < 0) {
        LogOnce(LogLevel::Error, NoSuchLayer(name));
        index = 0;
    }
}

std::string SortingLayer::Name() const {
    return index < 0 ? "" : App().screen->sortingLayers.at(size_t(index));
}

bool ParseText(SortingLayer& layer, std::string_view text, std::string& problem) {
    // Goes through the int constructor, which keeps -1, whereas the one for names would log and
    // fall back to layer 0. The result is read off problem, so it must be empty on entry.
    layer = SortingLayer(IndexOf(text));
    if (!layer && !text.empty())
        problem = NoSuchLayer(text);
    return problem.empty();
}

std::string FormatText(const SortingLayer& layer) {
    return layer.Name();
}

std::vector<std::string> ReadSortingLayers(const std::string& file) {
    std::vector<std::string> names;
    const std::string text = ReadFile(file).value_or("");
    for (std::string_view line : Split(text, '\n'))
        if (std::string_view name = Trim(line.substr(0, line.find('#'))); !name.empty())
            names.emplace_back(name);
    // At least one name is needed, as index 0 is the fallback for unknown names.
    if (names.empty())
        names.emplace_back("Default");
    return names;
}

} // namespace orbrush
