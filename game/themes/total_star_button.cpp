#include "game/themes/total_star_button.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/ui/progress_bar.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/level_player_prefs.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<TotalStarButton> TOTAL_STAR_BUTTON("TotalStarButton");

void TotalStarButton::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, TotalStarButton, progressBar, tweenMe, starTxt);
}

int TotalStarButton::TotalLevels() {
    return GetStarCountForRegion(UnlockManager::MaxLevelUnlocked());
}

int TotalStarButton::GetStarCountForRegion(int level) {
    constexpr int LEVELS = 20, STARS = 3;
    return ((level - 1) / LEVELS + 1) * LEVELS * STARS;
}

void TotalStarButton::Show() {
    const int totalStars = LevelPlayerPrefs::GetTotalStars();
    starTxt->Set("<color=#FACF00FF>" + std::to_string(totalStars) + "</color>/" +
                 std::to_string(TotalLevels()));
    progressBar->SetValue(float(totalStars) / float(TotalLevels()));
    if (!GetObject().IsActive())
        tweenMe->Show();
}

void TotalStarButton::Close() {
    tweenMe->CloseDisable();
}

} // namespace orbrush
