#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/core/asset_bundle_manager.h"

#include <vector>

namespace orbrush {

class ClipPlayer;
class DuplicateButton;
class GridLayout;
class ShakeEffect;
class TweenNumber;
class Picture;
class ZibText;
struct WinReward;
struct WonLevel;

/// The screen of a won level: its score counts up, and the stars land one after the other.
class WinMenu final : public Component {
public:
    static constexpr float NEXT_DELAY = 1.5f; // seconds until one can go on
    static constexpr float EnableDelay = 3;   // until a tap beside the card does so, too

    // --- Set in the scene
    Ref<ZibText> title;
    Ref<TweenNumber> txtScoreWinPopup;
    Ref<ZibText> txtHighScoreWinPopup;
    std::vector<Ref<ClipPlayer>> winPopStars; // each lands in its seat
    Ref<Object> starSeats;                    // not for levels without stars
    ObjectTemplate starPfx;
    Ref<ShakeEffect> shakeEffect;
    Ref<Object> ContinueButton;
    Ref<::orbrush::DuplicateButton> DuplicateButton; // all around the card
    Ref<GridLayout> RewardObj;       // what the level has brought, in a place that is as high as that
    Ref<Object> rewardLine, caption; // above them, and above the score
    ObjectTemplate rewardTemplate;
    Ref<Object> pinHelp;    // tells below the first gold pin how it was earned
    Ref<Object> offerPlace; // below the card, for one offer of another feature: see LevelNews::WinShown
    Ref<Object> corners;    // the whole screen, for offers at its edge

    /// Before it is shown.
    void Fill(const WonLevel& won, bool hasStars, const std::vector<WinReward>& rewards, bool atOnce);
    /// Nobody goes on before that screen has gone.
    void KeepFor(Ref<Object> screen) { screenBefore = screen; }
    /// There is more of something that the level has brought.
    void ChangeReward(const Picture& picture, const std::string& count);
    /// Ends with the last one.
    Routine LandStars(int stars, int newStars);

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    Routine LetGoOn();
    Ref<Object> screenBefore;
};

} // namespace orbrush
