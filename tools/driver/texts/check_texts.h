#pragma once

#include "engine/app/application.h"

namespace orbrush {

/// Lets every template speak every language, and lists the texts that can't be read. True when there is none.
bool CheckTexts(ApplicationOptions options);

} // namespace orbrush
