#pragma once

#include "engine/store/obscured_store.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/continue_ui.h"
#include "game/services/billing_manager.h"
#include "game/start/start_game.h"
#include "platform/store/app_store.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {

/// Levels of the whole game, from its start on.
class Ending : public LevelScene {
protected:
    /// `join` stands for the managers of features that the game doesn't have.
    explicit Ending(std::function<void()> join = [] {}) : join(std::move(join)) {
        Restart();
        Begin();
    }
    void Begin() {
        join();
        StartToHome(*app);
    }
    void KillAndRestart() {
        Kill();
        Begin();
    }
    /// All bubbles fall: the level is won as soon as its rules see it.
    void WinLevel() {
        Play().board.DropEveryThing();
        ASSERT_TRUE(WaitFor([&] { return Play().Get().levelCleared; }));
    }
    void LoseShots() {
        UnlockManager::SetLevelUpStatus(true); // else the last shots would bring a rescue
        Play().AddMoreBall(-Play().Get().remainBubbleShoot);
        while (Play().ShotsLeft() > 0) {
            Rest();
            Down(Towards(33));
            Up(Towards(33));
        }
    }
    Ref<Object> Seen(const char* path) {
        const Ref<Object> object = FindObject(path);
        return object && object->IsActiveInTree() ? object : nullptr;
    }
    void TapWhenSeen(const char* path) {
        ASSERT_TRUE(WaitFor([&] { return Seen(path) && CanPress(*Seen(path)); })) << path;
        Tap(path);
    }
    void SetStore(bool isOpen) {
        app->Service<AppStore>().isAvailable = isOpen;
        BillingManager::Instance()->ForceInit();
        StepSeconds(0.5);
    }
    ContinueUI& Offer() { return *app->world.Find<ContinueUI>(); }

private:
    std::function<void()> join;
};

} // namespace orbrush
