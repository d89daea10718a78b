#include "game/cloud_save/score_loader.h"

#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/cloud_save/cloud_scores.h"
#include "game/cloud_save/old_scores.h"
#include "game/cloud_save/user_data_manager.h"
#include "game/core/log.h"
#include "game/core/time/event_manager.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <utility>

namespace orbrush {

void ZibasScoreLoader::Init() {
    Zibas::LoadRecords.Add(this, &ZibasScoreLoader::LoadNow);
    Zibas::IdentityChanged.Add(this, &ZibasScoreLoader::IdentityChanged);
    App().scenes.Loaded.Add(this, &ZibasScoreLoader::OnSceneLoaded);
}

/// What is on its way belongs to somebody else.
void ZibasScoreLoader::IdentityChanged() {
    StopRoutines();
    isMissing = false;
    ZibEventManager::Instance()->NowEvent(EVENT_LOAD_MY_DATA);
}

/// A later wish takes the place of an earlier one. The service tells only once that there is something new,
/// so this stays due until the answer has come.
void ZibasScoreLoader::LoadNow(bool forceLoad) {
    if (!forceLoad && !ZibEventManager::Instance()->IsReady(EVENT_LOAD_MY_DATA, true))
        return Zibas::SaveScoreNow(); // what was won without a connection still waits
    StopRoutines();
    ZibEventManager::Instance()->NowEvent(EVENT_LOAD_MY_DATA);
    LoadScoreRequest request;
    if (const Zibas::OldIdentity& old = Zibas::Old(); old.hasLogin && !OldScores::IsOldUserMigrated(old.id))
        request.OldUserId = old.id;
    const auto take = [this, request](const auto& answer) {
        if (answer) {
            isMissing = false;
            ScoresLoadedFromCloud(request, *answer);
        } else if (!ZibasScoreManager::HasScoreLoadedOnce()) {
            TellOfFailure();
        }
    };
    load = StartRoutine(CallService<LoadScoreResponse>(ZibasAPI::LOAD_SCORE_API, request, take));
}

void ZibasScoreLoader::ForgetOlderAnswer() {
    if (load.IsRunning())
        LoadNow(true);
}

/// Who has just signed in on a new computer would take all for lost.
void ZibasScoreLoader::TellOfFailure() {
    if (!std::exchange(isMissing, true))
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_CLOUD_LATER));
}

/// Who comes to the map wants to see what he has won on his other devices.
void ZibasScoreLoader::OnSceneLoaded(Scene& scene, bool isAdded) {
    if (!isAdded && isMissing && Zibas::IsReachable() && Zibas::IsAuthConnected())
        LoadNow(true);
    else if (scene.buildIndex == Constants::Levels::MAP)
        Zibas::Instance()->RefreshData(false);
}

void ZibasScoreLoader::ScoresLoadedFromCloud(const LoadScoreRequest& request,
                                             const LoadScoreResponse& response) {
    ZibLog::Warn("Scores have arrived: " + std::to_string(response.Scores ? response.Scores->size() : 0));
    if (response.Scores) {
        if (std::ranges::any_of(*response.Scores,
                                [](const ZibasScore& row) { return row.UserId == Zibas::UserId(); }))
            ZibEventManager::Instance()->ResetRegisterEventHours(EVENT_LOAD_MY_DATA, LOAD_MY_SCORE_HOURS);
        ZibasScoreManager::Instance()->AllScoresLoaded(*response.Scores);
    }
    if (response.userData || response.oldUserData)
        ZibasUserDataManager::LoadedMyDataFromCloud(response.userData.value_or(ZibasUserData()),
                                                    response.oldUserData);
    if (request.OldUserId)
        OldScores::MigrateMyOldCloudScore(*request.OldUserId);
    Zibas::OnDataLoaded();
    if (ZibasScoreManager::HasScoreLoadedOnce())
        Zibas::SaveScoreNow(); // what only this device knows
}

} // namespace orbrush
