#include "game/start/saves_copy.h"

#include "engine/store/obscured_store.h"

#include <utility>

namespace orbrush {

void SavesCopy::Init() {
    App().scenes.Loaded.Add(this, &SavesCopy::OnSceneLoaded);
}

/// The last picture still stands, and does so in the next step, too: each of them waits for one file.
void SavesCopy::OnSceneLoaded(Scene&, bool) {
    isCopying = App().clock.realTime >= copiedAt + GAP;
    if (isCopying)
        copiedAt = App().clock.realTime;
    Secure(*App().obscuredStore);
    isHalfDone = true;
}

void SavesCopy::OnStep() {
    if (std::exchange(isHalfDone, false))
        Secure(*App().plainStore);
}

void SavesCopy::Secure(PreferenceStore& store) {
    isCopying ? store.RenewSecondCopy() : void(store.Secure());
}

} // namespace orbrush
