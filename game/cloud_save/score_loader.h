#pragma once

#include "game/cloud_save/score_records.h"
#include "game/core/singleton.h"

namespace orbrush {

/// Fetches from the makers' service what the player has reached on all devices, and has it merged into this
/// one: after each start and sign-in, and later when it may be old.
class ZibasScoreLoader : public ZibSingleton<ZibasScoreLoader> {
public:
    static constexpr const char* EVENT_LOAD_MY_DATA = "ZibasScoreLoader.EVENT_LOAD_MY_DATA";
    static constexpr float LOAD_MY_SCORE_HOURS = 3;

    /// Unless it is forced, only what is due. What can't be had stays due until it is.
    void LoadNow(bool forceLoad);
    /// The service was told something that counts more than what may be on its way from there.
    void ForgetOlderAnswer();
    void Init() override;

private:
    void IdentityChanged();
    void OnSceneLoaded(Scene& scene, bool isAdded);
    void TellOfFailure();
    static void ScoresLoadedFromCloud(const LoadScoreRequest& request, const LoadScoreResponse& response);

    RoutineHandle load;
    bool isMissing = false; // what this account has reached elsewhere couldn't be had
};

} // namespace orbrush
