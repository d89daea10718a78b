#pragma once

#include "game/core/singleton.h"
#include "game/level/characters/gameplay_anim.h"

#include <vector>

namespace orbrush {

struct BoardEvent;

/// Tells the creatures of a level what happens in it, each thing once and in the order in which they joined.
/// A listener doesn't join or leave while it is told something.
class GameplayAnimReporter final : public ZibSingletonScene<GameplayAnimReporter> {
public:
    void Add(const Ref<IGameplayAnim>& toAdd);
    void Remove(const Ref<IGameplayAnim>& toRemove);

    /// Few shots are left, and nothing saves the player from that.
    bool IsTension() const;

    void GameStarting() { Tell(&IGameplayAnim::GameStarting); }
    void Throw() { Tell(&IGameplayAnim::Throw); }
    void Normal() { Tell(&IGameplayAnim::Normal); }
    void Lose() { Tell(&IGameplayAnim::Lose); }
    void GameOver() { Tell(&IGameplayAnim::GameOver); }
    void Continue() { Tell(&IGameplayAnim::Continue); }
    void Win() { Tell(&IGameplayAnim::Win); }
    void WinOver() { Tell(&IGameplayAnim::WinOver); }
    void PowerUpAdded() { Tell(&IGameplayAnim::PowerUpAdded); }
    void Aim() { Tell(&IGameplayAnim::Aim); }
    void SpecialAnim(SpecialState state) { Tell(&IGameplayAnim::Special, state); }
    /// A freed bird has come to its place. Told are all whether it was the last one that the level asks for.
    void BirdLanded();
    int BirdsLanded() const { return birdLanded; }

    void OnStarted() override;
    static void Describe(Members& members) { Component::Describe(members); }

private:
    template <class... A> void Tell(void (IGameplayAnim::*moment)(A...), A... arguments) {
        for (const Ref<IGameplayAnim>& listener : animReportList)
            if (IGameplayAnim* each = listener.Get())
                (each->*moment)(arguments...);
    }
    void OnBoardEvent(const BoardEvent& event);

    std::vector<Ref<IGameplayAnim>> animReportList;
    int birdLanded = 0;
};

} // namespace orbrush
