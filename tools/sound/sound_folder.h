#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace orbrush::synth {

struct FolderResult {
    int sounds = 0;
    int rendered = 0;
    std::vector<std::string> errors;
    /// Worth a composer's ear, but no reason to stop.
    std::vector<std::string> warnings;
};

/// Makes a WAV file of every .sound and .score below `source`, with the patches of `source`/patches. What is
/// unchanged since the last time is left alone, and what has lost its source is removed.
FolderResult RenderFolder(const std::filesystem::path& source, const std::filesystem::path& output);

} // namespace orbrush::synth
