#include "game/level/extra_shots.h"

#include "engine/store/obscured_store.h"
#include "game/economy/unused_purchases.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

int ExtraShots::Kept() {
    return App().obscuredStore->GetInt(PP_KEPT);
}

void ExtraShots::Keep(int shots) {
    App().obscuredStore->SetInt(PP_KEPT, shots);
}

void ExtraShots::KeepPrize(int shots) {
    App().obscuredStore->SetInt(PP_PRIZE, shots);
}

bool ExtraShots::HasPrize() {
    return App().obscuredStore->GetInt(PP_PRIZE) > 0;
}

int ExtraShots::TakeKept() {
    const int shots = Kept() + App().obscuredStore->GetInt(PP_PRIZE);
    if (shots > 0)
        App().obscuredStore->Together([shots] {
            Keep(0);
            KeepPrize(0);
            UnusedPurchases::AddWonShots(shots);
        });
    return UnusedPurchases::WonShots();
}

void ExtraShots::Add(int shots) {
    GameplayController::Instance()->cannon->AddMoreBall(shots, true);
    ZibToast::Instance()->Show(TextStrings::GetFmt(rowIds::ID_ADDED_BALLS, shots));
}

void ExtraShots::Watch(const AdPlacement& location, int shots, Action added, Action missed,
                       Question areStillWanted) {
    const auto reward = [=, level = GameplayController::Instance()] {
        if (!level)
            return;
        Keep(Kept() - shots);
        Add(shots);
        added();
    };
    AdvManager::ShowRewardedVideo(
        location, reward, std::move(missed), [=] { Keep(Kept() + shots); }, std::move(areStillWanted));
}

} // namespace orbrush
