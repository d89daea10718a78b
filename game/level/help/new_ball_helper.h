#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"

#include <functional>
#include <string>

namespace orbrush {

class Image;
class PlaneTweener;
class ZibButtonInteractable;
class ZibText;
enum class BoostType;
enum class BubbleType;

/// At the start of a level, tells what is new in it: how to aim, swap and bounce on the first ones, a booster
/// that has just been unlocked, a goal without birds, or a special bubble. The game's time stands while the
/// player reads.
class NewBallHelper final : public Component {
public:
    // --- Set in the scene
    Ref<PlaneTweener> content; // the panel that introduces a bubble or a goal
    Picture clearAll;          // the goal of a level without birds
    Ref<Image> icon, BgImage;
    Ref<ZibText> title, description;
    Ref<Object> tutorialParent;

    /// What a special bubble is called and what it does, in the player's language.
    static std::string GetBubbleName(BubbleType type);
    static std::string GetBubbleHelp(BubbleType type);

    /// Calls back once, when there is nothing to tell or the player has seen it.
    void ShowLevelHelp(std::function<void()> callback);
    bool IsShowing() const { return isShowing; }

    void CloseTutorial();
    void Close();

    void OnStarted() override;
    void OnStep() override;
    void OnDestroyed() override { Resume(); }
    static void Describe(Members& members);

private:
    struct Tutorial;
    bool Check();
    bool ShowNewGoal();
    bool ShowNewBubble();
    void Introduce(const Picture& picture, bool isInLight, const std::string& name, const std::string& help);
    void Play(const Tutorial& tutorial);
    void PointAt(BoostType boost);
    void MovePointer();
    void GoOn();
    void Pause();
    void Resume();
    void Finish();

    std::function<void()> callbackOnDestroy;
    Ref<Object> shownTutorial;
    Ref<Object> pointedAt;                 // by the lesson's hand
    Ref<ZibButtonInteractable> pressAtEnd; // the booster that the lesson was about
    bool isShowing = false, isSecondLesson = false;
    bool IsSwapTutorialShown = false; // the player ends it by a swap
};

} // namespace orbrush
