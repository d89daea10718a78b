#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

class CountdownTimer;
class GiftBox;
class LocalGiftWidget;
class PlaneTweener;
class ZibButtonInteractable;
class ZibText;

/// Three presents, of which the player opens one. Its reward is his from the tap on; then he sees what the
/// others held, and may have the same once more for a video.
class FreeGiftUI final : public Component {
public:
    // --- Set in the template
    Ref<PlaneTweener> tween;
    std::vector<Ref<GiftBox>> giftBoxes;
    std::vector<Ref<ZibButtonInteractable>> boxButtons; // theirs
    Ref<ZibButtonInteractable> closeButton;
    Ref<Object> doubleUp;
    Ref<CountdownTimer> countdownTimer; // on it
    Ref<Object> hint;                   // until a box is chosen
    Ref<ZibText> headerText;

    void Show(float time, Ref<LocalGiftWidget> from);
    void OnCollectReward(int box);
    void OnDoubleUp();
    void CloseNow() { Close(0.3f); }
    void Close(float time);

    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static constexpr float DOUBLE_UP_TIME = 5, LOOK_TIME = 3; // seconds

    void Clean();
    void LetChoose(bool on);
    Routine SpawnBoxes();
    Routine OpenChosen(size_t chosen);

    Ref<LocalGiftWidget> localGiftUI; // whose rewards these are
    GiftReward doubleGift;            // the one that was chosen
    bool isCollecting = false;
};

} // namespace orbrush
