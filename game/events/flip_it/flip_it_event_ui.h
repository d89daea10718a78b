#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/events/flip_it/flip_it_run.h"

#include <string>
#include <vector>

namespace orbrush {

class FlipItGift;
class FlipItTierProgress;
class FlipitCard;
class Particles;
class PlaneTweener;

/// The magician's table: three cards, the ladder above them, and below what was collected.
class FlipItEventUI final : public Component {
public:
    Ref<PlaneTweener> tweener;
    std::vector<Ref<FlipitCard>> m_Cards;
    std::vector<Ref<FlipItGift>> collectedSlots; // in the order of the run's types
    Ref<FlipItTierProgress> tierProgress;
    Ref<Object> raycastBlocker; // while cards move, or something is asked
    Ref<Object> magician;
    Ref<Particles> blast; // from a card that wins

    static void Open();
    void CardSelected(int selectedIndex);
    void ShowInfo();
    void Close();

    void OnStarted() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Show();
    void ShowCollected();
    void FollowRun();
    Routine Play(size_t selected);
    Routine AddCollectedReward(size_t selected, std::vector<GiftReward> rewards, FlipItRun before);
    void RevealOthers(size_t selected, const FlipItRun& before);
    Routine Reset(bool playSound);
    void PutInPlace();
    Routine MoveCards();
    void Cheer(bool isWon, size_t selected);

    std::vector<Vec3> places; // of the cards, and of the magician
};

} // namespace orbrush
