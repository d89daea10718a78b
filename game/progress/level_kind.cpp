#include "game/progress/level_kind.h"

#include "game/ui/text/text_strings.h"

namespace orbrush {

std::string LevelKind::Title(int level) const {
    return TextStrings::Get(rowIds::ID_LEVEL) + (level < 10 ? " 0" : " ") + std::to_string(level);
}

} // namespace orbrush
