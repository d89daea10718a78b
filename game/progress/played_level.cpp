#include "game/progress/played_level.h"

#include "engine/app/application.h"
#include "engine/object/guard.h"
#include "engine/store/obscured_store.h"

#include <stdexcept>

namespace orbrush {
namespace {
constexpr const char* PP_UNSETTLED = "PlayedLevel.Unsettled"; // the kind of an event's level that is open
} // namespace

PlayedLevel& PlayedLevel::Now() {
    return App().Service<PlayedLevel>();
}

PlayedLevel& PlayedLevel::Open(int level, const std::string& kind) {
    if (!LevelKind::Find(kind))
        throw std::invalid_argument("nobody has joined with levels of the kind " + kind);
    App().obscuredStore->Together([&] {
        End(LevelEnd::Left);
        if (kind != LevelKind::USUAL)
            App().obscuredStore->SetText(PP_UNSETTLED, kind);
    });
    PlayedLevel opened;
    opened.level = level;
    opened.kind = kind;
    return Now() = std::move(opened);
}

void PlayedLevel::End(LevelEnd end) {
    const std::string name = App().obscuredStore->GetText(PP_UNSETTLED);
    const LevelKind* kind = LevelKind::Find(name);
    if (!kind)
        return; // none is open, or its event isn't there today
    App().obscuredStore->Together([&] {
        App().obscuredStore->DeleteKey(PP_UNSETTLED);
        Guarded("settling a level", [&] { kind->Settle(end); });
    });
}

} // namespace orbrush
