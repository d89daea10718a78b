#pragma once

#include "engine/draw/pixels.h"

#include <optional>
#include <string>
#include <string_view>

namespace orbrush {

/// PNG or JPEG, as a download or a file has it; nothing when it is neither, damaged or larger than any picture.
std::optional<Pixels> DecodeImage(std::string_view bytes);
std::string EncodePng(const Pixels& pixels);
bool WritePng(const std::string& file, const Pixels& pixels);

} // namespace orbrush
