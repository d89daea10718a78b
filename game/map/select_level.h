#pragma once

#include "engine/object/notice.h"
#include "game/ui/input/button.h"
#include "game/ui/loaders/sprite_catalogue.h"

#include <vector>

namespace orbrush {

class Image;
class LevelStars;
class TweenMe;
class ZibText;

/// A level on the map: shows how far the player has come with it, and leads into it.
class SelectLevel : public ZibButtonInteractable, public IPointerClick {
public:
    int ID = 0; // the level; 0 until it is set
    LevelButtonTheme theme = LevelButtonTheme::Blue_Button;
    bool IsActive = false;            // taken from the pool
    bool IsMinionRewardReady = false; // a tap opens what was put here, not the level
    bool isRewardLevel = false;       // a treasure box stands here

    Ref<ZibText> MapName; // the number
    Ref<LevelStars> StarContainer;
    Ref<Image> bgroundSprite;
    Ref<Object> treasure; // where the treasure box stands
    Ref<TweenMe> giftBox; // a sign above the treasure box while it waits
    Ref<Object> glow;     // around the level that comes next

    /// Dresses it anew. It doesn't follow the player's progress by itself.
    void SetLevel(int id);
    void SetLevel();
    /// After each of these, for features that put something onto the button.
    static constexpr Notice<Ref<SelectLevel>> LevelSet;
    /// The tap on one with IsMinionRewardReady.
    static constexpr Notice<Ref<SelectLevel>> MinionRewardTapped;

    bool IsUnlocked() const;
    bool IsPlayed() const;
    bool CanSpawaTreasureBox() const;
    static int GetIndex(int level); // of its gold pin; -1 without one
    static int GetSpriteIndex(int level) { return GetIndex(level) >= 0 ? 1 : 0; }

    void SetGoldPinIcon();
    void ShowGiftIcon();
    void HideGiftIcon();
    /// Figures that stand here would cover that icon, so it makes room.
    void FigureComes();
    void FigureGoes();

    void OnClick() override;
    /// A locked one isn't a button, but doesn't keep silent either.
    void OnPointerClick(PointerData&) override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void ShowFace(const Picture& picture);
    void ShowProgress();
    void PrepareTreasure();

    int figures = 0; // that stand here
};

/// The stars below a level's button, in the metal of its gold pin.
class LevelStars : public Component {
public:
    std::vector<Ref<Image>> stars; // each with an image on it, that is seen once the star is won

    /// Only ever adds stars.
    void SetStars(int star, int level);
    static Picture GetSprite(int level);
    static Picture GetBGSprite(int level);

    static void Describe(Members& members);
};

} // namespace orbrush
