#pragma once

#include <filesystem>

namespace orbrush {

/// How much of the file is on the disk for sure: what was written after this program last waited for it, a
/// power cut may take.
uintmax_t SizeOnDisk(const std::filesystem::path& file);

/// Of the log beside a store's file only that is left. To be called while nobody uses it.
void CutPower(const std::filesystem::path& store);

/// The disk fails the next time that somebody waits for a file whose name ends so, and says so just once.
void FailNextWait(const std::string& ending);

} // namespace orbrush
