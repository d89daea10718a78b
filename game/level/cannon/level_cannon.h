#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/board/bubble.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/kinds/boost_type.h"

#include <functional>
#include <set>

namespace orbrush {

class BonusBubbleEffect;
class CannonManager;
class Particles;
class ShakeEffect;
class SpriteRenderer;
class TouchArea;
struct BoardEvent;

/// The cannon as the player has it in hand: swaps its two bubbles, gets more shots and boosters, and shows
/// all of that. Which bubbles it holds is up to the rules (LevelPlay).
class LevelCannon final : public Component {
public:
    using Action = std::function<void()>;
    enum class BoostLoadingState { Idle, Start, Creating, Loaded }; // of a booster on its way into the cannon

    // --- Set in the scene
    Ref<TouchArea> swapBubbleArea;
    Ref<CannonManager> effects;
    Ref<BonusBubbleEffect> bonusBubbleEffect;
    Ref<ShakeEffect> shakeEffect;
    Ref<SpriteRenderer> freeBoostImage;
    Ref<Object> subTextRoot; // where "+1" and "-1" rise from
    ObjectTemplate subBubbleTextTemplate;
    Ref<Particles> pfx_tension, pfx_plusBall;
    Ref<Object> spritePip; // the seat of the next bubble

    Vec2 GetCannonPosition() const;
    bool HasLoadedBubble() const;
    bool HasWaitingBubble() const;
    bool IsLoadedBubbleIsBoost() const;
    BoostType GetLoadedBubbleBoostType() const; // None for any other bubble

    // --- Swapping
    /// Swaps when that is where the player has touched, and nothing speaks against it.
    bool CheckSwap(const Ref<TouchArea>& touched);
    void SwapCannonBubbles();

    // --- Shots. They count at once; the effect only shows them.
    void AddMoreBall(int count, bool showEffect);
    /// The plus-balls booster: each shot counts when it has flown to the cannon.
    void IncrementPlusBalls(Action applied);
    void ShowShotsChange(int change); // "+1" or "-1" rises from the cannon

    // --- Boosters
    bool IsLoadingBooster() const {
        return boostLoadingState == BoostLoadingState::Start ||
               boostLoadingState == BoostLoadingState::Creating;
    }
    bool CanLoadBoostBubble() const { return !IsLoadingBooster(); }
    /// Makes the loaded bubble a booster, or the next one that comes while a shot is in the air. False, and
    /// nothing happens, while another booster is on its way, or when no bubble is left. A booster that has to
    /// make room goes back to the player, unless it came from a button that has no end of them.
    bool LoadBoostBubble(BoostType boostType, bool isEndless = false);
    /// A booster that was just given: when the cannon can't take it, the player has it for later. An owned
    /// one comes back when it is never shot.
    void LoadOrKeep(BoostType boostType, bool isOwned);
    void ConvertToBoostBubble(int bubbleId);
    /// A present flies into the cannon.
    void ShowFreeRewardBubble(BoostType boostType, Action onComplete);
    /// The player's character has thrown a booster.
    void CatchBooster();

    /// In the first levels, all bubbles of the loaded colour stand out.
    void HighlightSelectedBubbles();
    void SetEnableSpritePip(bool on);
    void BubbleWasShot();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void OnBoardEvent(const BoardEvent& event);
    void LoadedBubbleChanged();
    void PutBoosterIn();
    void SetBoostBubble();
    void BoostBubbleLoaded();
    void GiveBackLoadedBooster();

    BoostLoadingState boostLoadingState = BoostLoadingState::Idle;
    BoostType selectedBoostType = BoostType::None;
    bool isSelectedEndless = false;
    bool isBeingThrown = false;          // it burns and sparks when it is in the cannon
    std::set<BubbleRef> endlessBoosters; // are in the cannon and cost nothing
};

} // namespace orbrush
