#pragma once

#include "engine/draw/picture.h"
#include "engine/object/notice.h"
#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"

#include <vector>

namespace orbrush {

class CrownRushArrow;
class Image;
class PlaneTweener;
class ZibButtonInteractable;
class ZibText;

/// To join: the levels, with what a win at the first try brings, told before one begins.
/// Opens on the map for the level that was chosen there: tells about it, lets the player take boosters along,
/// and starts it.
class PreLevelPopUp : public Component {
public:
    static constexpr float START_DELAY = 0.1f; // seconds after Play

    Ref<PlaneTweener> tween;
    Ref<ZibText> levelTxt;
    std::vector<Ref<Object>> highestStars; // earned on an earlier try
    Ref<Object> starParent, goldPinPanel;  // one of them is seen
    Ref<Image> bg;                         // wears one of these
    Picture newLvlBg, oldLvlBg;            // for the newest level, and for one that is played again
    Ref<Image> goal;
    Picture birdGoal, bubbleGoal;
    Ref<ZibText> goalCount;
    Ref<Object> clearAll;         // the goal of a level without birds, in words
    Ref<Object> descriptionLevel; // the best score, once there is one
    Ref<ZibText> highScore;
    Ref<ZibText> boostersTitle;
    Ref<Object> firstTryButton, firstTryInfo; // what a win at the first try brings besides, shown by a tap
    ObjectTemplate firstTryReward;
    Ref<ZibButtonInteractable> tutorialButton; // tells what gold pins bring, on the newest level
    Ref<Object> tutorialPosition;              // of the hand that points at it
    Ref<CrownRushArrow> crownRushArrow;        // what it opens
    Ref<Object> playButtonLayover;             // keeps touches away while the level is being started

    static constexpr Notice<> onPlay; // Play was pressed; GlobalData::Level() is still the last one

    /// Whoever rewards a win at the first try adds a picture.
    static constexpr Notice<std::vector<Picture>&> FirstTryRewards;

    void Show();
    void PlayGame();
    void OnFirstTry();
    void ClosePlayDialog();
    void Clean();
    static float DelayMulti() { return 1; } // of the time that the icon walks

    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void Initialize();
    void CheckForTutorial();
    void SetFirstTryPanel(bool check);
    Routine StartLevel();
};

} // namespace orbrush
