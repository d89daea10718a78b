#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

class Image;
class ZibText;

/// How a player who had run out of shots got more.
enum class ContinueWay { Gems, Free, Video, Purchase };

/// What follows when no shot is left: the offer to play on, and what becomes of the level when it is taken or
/// declined.
class LevelDefeat final : public Component {
public:
    /// Above it, boosters come with the second continue.
    static constexpr int CONTINUE_BOOSTER_PACK_LEVEL = 248;

    // --- Set in the scene
    Ref<ZibText> txtScoreLosePopup;
    Ref<Image> lostStreak; // the shield beside the word that it is lost

    /// The player has seen the last shot end.
    void AnnounceDefeated();
    /// The shots were added.
    void GameContinued(ContinueWay way, int price, bool wasItClose);
    /// The offer was declined.
    void GameOverAfterContinue();
    int ContinueCount() const { return continueCount; }

    static void Describe(Members& members);

private:
    Routine Lose();
    void End();
    void LoseGoldPinStreak();
    Routine GiveBoosters(int pack);

    int continueCount = 0; // without those for a video
};

} // namespace orbrush
