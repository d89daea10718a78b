#pragma once

#include "tools/driver/game_session.h"

#include <string>

namespace orbrush {

/// Writes a picture of each page of the gallery into a folder.
void PictureGallery(GameSession& game, const std::string& folder);

} // namespace orbrush
