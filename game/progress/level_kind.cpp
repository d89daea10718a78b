#include "game/progress/level_kind.h"

#include "engine/app/application.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

#include <map>

namespace orbrush {
namespace {

struct LevelKinds {
    std::map<std::string, std::unique_ptr<const LevelKind>> kinds;
    LevelKinds() { kinds[LevelKind::USUAL] = std::make_unique<LevelKind>(); }
};

} // namespace

void LevelKind::Join(std::unique_ptr<const LevelKind> kind) {
    const std::string name = kind->Name();
    App().Service<LevelKinds>().kinds[name] = std::move(kind);
}

const LevelKind* LevelKind::Find(const std::string& name) {
    const auto& kinds = App().Service<LevelKinds>().kinds;
    const auto found = kinds.find(name);
    return found == kinds.end() ? nullptr : found->second.get();
}

std::string LevelKind::LossWarning() const {
    return TextStrings::Get(rowIds::ID_PERKS_LOSE_INFO);
}

std::string LevelKind::Title(int level) const {
    return TextStrings::Get(rowIds::ID_LEVEL) + (level < 10 ? " 0" : " ") + std::to_string(level);
}

} // namespace orbrush
