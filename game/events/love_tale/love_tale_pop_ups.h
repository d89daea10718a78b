#pragma once

#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

class Image;
class PlaneTweener;
class ZibText;
enum class BoostType;

/// What the tale is about, and the way there.
class LoveTaleInfo final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<Object> goButton; // on the map's own worlds
    Ref<Object> okButton; // on the side map
    Ref<Object> tutorialOverlay;

    static void Open(bool showTutorial);
    void LaunchLoveTale();
    void HidePopup();
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void TimeEnded();
    bool isTutorial = false;
};

/// Before a level of the tale.
class LoveTalePreLevelPopup final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<ZibText> currentLevel;
    std::vector<Ref<Object>> stages; // each with its count and its check mark

    static void Open(int levelNumber);
    void PlayGame();
    static void Describe(Members& members);

private:
    void ShowStages();
};

/// A booster for the next level, for a video.
class LoveTalePreLevelFreeVideo final : public ZibButtonInteractable {
public:
    static constexpr const char* PP_EARNED = "LoveTalePreLevelFreeVideo.Earned"; // until the level begins
    Ref<LoveTalePreLevelPopup> preLevelPopUp;

    void OnCreated() override;
    void OnClick() override;
    static void Describe(Members& members);

private:
    static BoostType Earned();
    static bool IsOffered();
    void Setup();
    void Reward();

    bool isHandedOut = false;
};

/// The time was over before the tale was: once more, for coins or videos.
class LoveTaleFailPopup final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<ZibText> coinsCountText, nextTime;

    static void Open();
    void OnPurchasePressed();
    void RelaunchEvent(); // has been paid for
    void ClosePressed();
    void OnEnabled() override;
    static void Describe(Members& members);
};

/// Five videos are as good as the coins.
class LoveTaleVideoHandler final : public ZibButtonInteractable {
public:
    static constexpr const char* LOCATION = "LOVE_TALE_MAP";
    Ref<ZibText> videoButtonText;
    Ref<Image> videoIcon;
    Ref<LoveTaleFailPopup> loveTaleFailPopup;

    void OnClick() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void CheckAndUpdateButtonState();
    Routine WaitForNext();
};

/// Both on the bench. What the last stage has brought was given before.
class LoveTaleEventClearPopup final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<Object> gift, giftRow; // what the last stage has brought

    static void Open();
    void CollectRewards();
    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
