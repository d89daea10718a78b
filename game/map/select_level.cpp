#include "game/map/select_level.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_treasure_box.h"
#include "game/map/tell_of_lock.h"
#include "game/progress/level_player_prefs.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/show_if_any.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<SelectLevel> SELECT_LEVEL("SelectLevel");
const ComponentName<LevelStars> LEVEL_STARS("LevelStars");

} // namespace

void SelectLevel::Describe(Members& members) {
    ZibButtonInteractable::Describe(members);
    ORBRUSH_REQUIRED(members, SelectLevel, MapName, StarContainer, bgroundSprite);
    ORBRUSH_MEMBERS(members, SelectLevel, treasure, giftBox, glow);
}

void SelectLevel::SetLevel(int id) {
    if (!button)
        button = GetObject().Get<Button>();
    if (id > UnlockManager::LAST_LEVEL)
        return button->SetInteractable(false);
    ID = id;
    MapName->Set(std::to_string(ID));
    ShowProgress();
    SetInteractable(IsUnlocked());
    PrepareTreasure();
    LevelSet(this);
}

void SelectLevel::SetLevel() {
    if (ID != 0)
        SetLevel(ID);
}

void SelectLevel::ShowProgress() {
    const SpriteCatalogue::LevelButtonThemeSet& looks = SpriteLoader::Instance()->GetLevel(ID);
    const bool isCurrent = ID == UnlockManager::MaxLevelUnlocked();
    StarContainer->GetObject().SetActive(IsUnlocked() && !(isCurrent && !IsPlayed()));
    StarContainer->SetStars(LevelPlayerPrefs::GetStar(ID), ID);
    MapName->GetObject().SetActive(isCurrent);
    ShowIfAny(glow, isCurrent);

    if (!IsUnlocked())
        ShowFace(looks.lockedLevel);
    else if (isCurrent)
        ShowFace(looks.currentLevel);
    else if (GetIndex(ID) < 1)
        ShowFace(looks.unlockedLevelWithoutGoldPin);
    else
        SetGoldPinIcon();
    if (isCurrent && ID == UnlockManager::LAST_LEVEL && GetIndex(ID) > 0)
        SetGoldPinIcon();
}

bool SelectLevel::CanSpawaTreasureBox() const {
    return LevelSelectController::HasTreasure(ID);
}

/// A box stands on every tenth level that lies ahead.
void SelectLevel::PrepareTreasure() {
    if (!CanSpawaTreasureBox() || ID < UnlockManager::MaxLevelUnlocked() || !treasure)
        return;
    isRewardLevel = true;
    Ref<MapTreasureBox> box = treasure->GetBelow<MapTreasureBox>(true);
    if (!box)
        box = App().templates.Make("map/TreasureBox", treasure.Get())->Get<MapTreasureBox>();
    box->selectLevel = this;
    box->Initialize();
}

bool SelectLevel::IsUnlocked() const {
    return LevelPlayerPrefs::GetUnlock(ID);
}

bool SelectLevel::IsPlayed() const {
    return ID == UnlockManager::LAST_LEVEL ? LevelPlayerPrefs::GetScore(ID) > 0
                                           : ID < UnlockManager::MaxLevelUnlocked();
}

int SelectLevel::GetIndex(int level) {
    return LevelPlayerPrefs::GetGoldPinStatus(level);
}

void SelectLevel::SetGoldPinIcon() {
    ShowFace(SpriteLoader::Instance()->pinRushSprites.mapIcon.at(size_t(GetSpriteIndex(ID))));
    if (ID == UnlockManager::LAST_LEVEL && GetIndex(ID) >= 0)
        MapName->GetObject().SetActive(false);
}

/// The pictures differ in size, but the middle of the disc is always their pivot.
void SelectLevel::ShowFace(const Picture& picture) {
    bgroundSprite->sprite = picture;
    if (!picture)
        return;
    RectLayout layout = bgroundSprite->GetObject().GetLayout();
    layout.pivot = picture->pivot;
    layout.sizeDelta = picture->Size();
    bgroundSprite->GetObject().SetLayout(layout);
}

void SelectLevel::ShowGiftIcon() {
    if (isRewardLevel && giftBox)
        giftBox->Show();
}

void SelectLevel::HideGiftIcon() {
    if (isRewardLevel && giftBox)
        giftBox->Close();
}

void SelectLevel::FigureComes() {
    if (++figures == 1)
        HideGiftIcon();
}

void SelectLevel::FigureGoes() {
    if (--figures == 0 && !IsUnlocked())
        ShowGiftIcon();
}

void SelectLevel::OnClick() {
    ZibButtonInteractable::OnClick();
    if (IsMinionRewardReady)
        return MinionRewardTapped(this);
    if (!IsUnlocked())
        return;
    LevelSelectController::LastVisit() = ID;
    LevelSelectController::ShowPlayDialog(ID);
}

void SelectLevel::OnPointerClick(PointerData&) {
    if (ID != 0 && !IsUnlocked())
        TellOfLock(bgroundSprite->GetObject());
}

void SelectLevel::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    SetInteractable(ID != 0 && IsUnlocked());
}

// --- LevelStars

void LevelStars::Describe(Members& members) {
    Component::Describe(members);
    members.Add("stars", &LevelStars::stars);
}

void LevelStars::SetStars(int star, int level) {
    for (size_t i = 0; i < stars.size(); ++i) {
        stars[i]->sprite = GetBGSprite(level);
        const Ref<Image> won = stars[i]->GetObject().Child(0).Get<Image>();
        won->sprite = GetSprite(level);
        if (int(i) < star)
            won->GetObject().SetActive(true);
    }
}

Picture LevelStars::GetSprite(int level) {
    return SpriteLoader::Instance()->pinRushSprites.mapStars.at(
        size_t(std::clamp(LevelPlayerPrefs::GetGoldPinStatus(level), -1, 2) + 1));
}

Picture LevelStars::GetBGSprite(int level) {
    return SpriteLoader::Instance()->pinRushSprites.mapBGStars.at(
        size_t(std::clamp(LevelPlayerPrefs::GetGoldPinStatus(level), -1, 2) + 1));
}

} // namespace orbrush
