#include "game/level/extra_shots.h"

#include "engine/store/obscured_store.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr const char *PP_KEPT = "ExtraShots.Kept", *PP_PRIZE = "ExtraShots.Prize";
constexpr const char* PP_PUT_IN = "ExtraShots.PutIn"; // of those kept, how many the played level has got

} // namespace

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

void ExtraShots::PutIn(int shots) {
    App().obscuredStore->SetInt(PP_PUT_IN, App().obscuredStore->GetInt(PP_PUT_IN) + shots);
}

int ExtraShots::Waiting() {
    return Kept() + App().obscuredStore->GetInt(PP_PRIZE);
}

int ExtraShots::PutIntoNewLevel() {
    App().obscuredStore->SetInt(PP_PUT_IN, Kept());
    return Waiting();
}

/// Others may have come too late for this level.
void ExtraShots::UseUp() {
    PreferenceStore& store = *App().obscuredStore;
    if (!store.HasKey(PP_PUT_IN))
        return;
    store.Together([&] {
        Keep(Kept() - store.GetInt(PP_PUT_IN));
        KeepPrize(0);
        store.DeleteKey(PP_PUT_IN);
    });
}

void ExtraShots::Add(int shots) {
    GameplayController::Instance()->cannon->AddMoreBall(shots, true);
    ZibToast::Instance()->Show(TextStrings::GetFmt(rowIds::ID_ADDED_BALLS, shots));
}

void ExtraShots::AddWon(int shots) {
    App().obscuredStore->Together([shots] {
        Keep(Kept() + shots);
        PutIn(shots);
    });
    Add(shots);
}

void ExtraShots::Watch(const AdPlacement& location, int shots, Action added, Action missed,
                       Question areStillWanted) {
    const auto reward = [=, level = GameplayController::Instance()] {
        if (!level)
            return;
        PutIn(shots);
        Add(shots);
        added();
    };
    AdvManager::ShowRewardedVideo(
        location, reward, std::move(missed), [=] { Keep(Kept() + shots); }, std::move(areStillWanted));
}

} // namespace orbrush
