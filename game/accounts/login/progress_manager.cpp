#include "game/accounts/login/progress_manager.h"

#include "engine/ui/progress_bar.h"
#include "game/accounts/login/fire_auth_manager.h"
#include "game/backend/zibas.h"
#include "game/ui/popup/plane_tweener.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<FBLoginLoading> LOADING("FBLoginLoading");
} // namespace

void ZibasProgressManager::Init() {
    ZibFireAuthManager::onLogin.Add(this, &ZibasProgressManager::ShowLoadingBar);
    Zibas::OnDataLoaded.Add(this, &ZibasProgressManager::DataLoaded);
}

void ZibasProgressManager::ShowLoadingBar() {
    if (Zibas::LoadRecords.IsEmpty())
        return; // nobody loads anything
    progress = 0;
    isBarVisible = true;
    ShowProgress();
    HideAfter(TIMEOUT);
    if (App().clock.realTime - loadedAt < JUST_NOW) // faster than the news of the login
        DataLoaded();
}

void ZibasProgressManager::HideAfter(float seconds) {
    timeout.Cancel();
    timeout = Tween(this).After(seconds, [this] { HideLoadingBar(); });
}

void ZibasProgressManager::OnStep() {
    if (isBarVisible)
        progress = std::min(progress + float(App().clock.GameStep()) / TIMEOUT, 1.0f);
}

void ZibasProgressManager::DataLoaded() {
    loadedAt = App().clock.realTime;
    if (!isBarVisible)
        return;
    progress = 1;
    HideAfter(LAST_LOOK);
}

void ZibasProgressManager::HideLoadingBar() {
    timeout.Cancel();
    isBarVisible = false;
    progress = 1;
    HideProgress();
}

// --- On the home screen

void FBLoginLoading::Describe(Members& m) {
    Component::Describe(m);
    m.Add("bar", &FBLoginLoading::bar).Required();
}

void FBLoginLoading::OnEnabled() {
    ZibasProgressManager::ShowProgress.Add(this, &FBLoginLoading::Show);
    ZibasProgressManager::HideProgress.Add(this, &FBLoginLoading::Hide);
}

void FBLoginLoading::Show() {
    bar->Get<PlaneTweener>()->Show();
}

void FBLoginLoading::Hide() {
    if (bar->IsActive())
        bar->Get<PlaneTweener>()->Close();
}

void FBLoginLoading::OnStep() {
    if (bar->IsActive())
        bar->GetBelow<ProgressBar>()->SetValue(ZibasProgressManager::Instance()->progress);
}

} // namespace orbrush
