#pragma once

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/singleton.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

class Text;
struct BoardEvent;

/// Points that rise from where they were earned and fade. Hides itself, to be used again.
class ScoreText final : public Component {
public:
    Ref<Text> txt;
    float visibleDuration = 0.8f; // seconds
    float heightFactor = 0.5f;    // how far it rises
    float fadeDelay = 0.5f;       // the more, the longer it stays clear
    Curve ease;

    /// There, or as near to it as the picture's sides allow.
    void Set(Vec2 position, const std::string& text);
    void OnStep() override;
    static void Describe(Members& members);

private:
    Vec2 start;
    float age = 0;
};

/// Shows what shots bring: a number where bubbles pop and another where they fall, a large one with a word of
/// praise after a long chain, and the combo's big words.
class ScoreTextEffect final : public ZibSingletonScene<ScoreTextEffect> {
public:
    ObjectTemplate scoreTextTemplate;
    int initialPoolSize = 12;
    Ref<ScoreText> megaScoreTxt, poppedScoreTxt, fallenScoreTxt;
    bool showComboTextEffect = false; // the first long chain of a level gets the combo's words, too

    /// The large one hangs below the board, where it covers nothing that is aimed at, below a combo's words,
    /// or above those that tell of the victory. It leaves the praise to other words that are shown already.
    void ShowScoreTxt(Vec2 position, int score, bool isLastBubble, int chainCount);

    void OnStarted() override;
    static void Describe(Members& members);

private:
    /// Counts up in the middle of the bubbles that a shot has popped, or let fall.
    struct GroupScore {
        int points = 0, bubbles = 0;
        Vec2 middle;
        void Add(const BoardEvent& event);
        void Show(ScoreText& text, Vec2 place) const;
    };

    struct LongChain {
        Vec2 end;
        int bubbles = 0;
    };

    void OnBoardEvent(const BoardEvent& event);
    void BeginShot();
    void CountGone(const BoardEvent& event);
    void ShowGroups();
    Ref<ScoreText> GetFreeInstance();
    Ref<ScoreText> GetNewBubbleInstance();
    void PraiseChain();
    void ShowCombo(int count);

    std::vector<Ref<ScoreText>> textInstances;
    int shotScore = 0; // that the last shot has brought
    GroupScore popped, fallen;
    std::optional<LongChain> longChain; // that is still to be praised
    TweenHandle praise;
};

} // namespace orbrush
