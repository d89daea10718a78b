#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// One of the layers of resources/sorting_layers.txt, from the back to the front. None: the object's canvas decides.
struct SortingLayer {
    int index = -1;

    SortingLayer() = default;
    explicit SortingLayer(int index) : index(index) {}
    /// Logs and gives "Default" when there is none of that name.
    SortingLayer(std::string_view name);
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}

    explicit operator bool() const { return index >= 0; }
    std::string Name() const;
    bool operator==(const SortingLayer&) const = default;
};

bool ParseText(SortingLayer& layer, std::string_view text, std::string& problem);
std::string FormatText(const SortingLayer& layer);

std::vector<std::string> ReadSortingLayers(const std::string& file);

} // namespace orbrush
