#include "game/start/saves_copy.h"

#include "engine/store/obscured_store.h"

namespace orbrush {

void SavesCopy::Init() {
    App().scenes.Loaded.Add(this, &SavesCopy::OnSceneLoaded);
}

/// Nobody waits for a picture then.
void SavesCopy::OnSceneLoaded(Scene&, bool) {
    App().plainStore->Secure();
    App().obscuredStore->Secure();
    if (App().clock.realTime < copiedAt + GAP)
        return;
    copiedAt = App().clock.realTime;
    App().plainStore->RenewSecondCopy();
    App().obscuredStore->RenewSecondCopy();
}

} // namespace orbrush
