#include "game/level/ending/win_menu.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/text.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/motion/curve.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/ui/grid_layout.h"
#include "game/core/string_lib.h"
#include "game/economy/unlock_manager.h"
#include "game/level/characters/character_item.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/ending/fit_row.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/played_level.h"
#include "game/text/row_ids.h"
#include "game/ui/effects/shake_effect.h"
#include "game/ui/input/small_buttons.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/tweens/tween_number.h"

namespace orbrush {
namespace {
const ComponentName<WinMenu> WIN_MENU("WinMenu");
constexpr double BEFORE_STARS = 0.5, FALL = 0.28, BETWEEN_STARS = 0.25; // seconds

/// The one who won it dances before the card, and comes in from the side, where its arms would be cut off.
void BringCharacterToFront() {
    constexpr int IN_FRONT = 71; // of the card's canvas
    constexpr float PLACE = -1.4f, SECONDS = 0.5f;
    const Ref<CharacterItem> character =
        LevelCharacterManager::HasInstance() ? LevelCharacterManager::Instance()->selectedCharacter : nullptr;
    if (!character)
        return;
    Tween(character).Move(Axis::X, PLACE, SECONDS).SetEase(Ease::InOutQuad);
    if (Ref<Skeleton> figure = character->GetObject().GetBelow<Skeleton>())
        figure->order = IN_FRONT;
}
/// Pins count from level 1 on, but their lesson comes with their boosters: the first one says how it was
/// earned.
bool IsFirstPin(const WonLevel& won) {
    if (won.level >= UnlockManager::GOLD_PIN_RUSH_UNLOCK_LEVEL)
        return false;
    int level = 1;
    while (level < won.level && !LevelPlayerPrefs::IsGoldPinAvailable(level))
        ++level;
    return won.hasGoldPin && level == won.level;
}
} // namespace

void WinMenu::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WinMenu, title, txtScoreWinPopup, txtHighScoreWinPopup, winPopStars, starSeats);
    m.Add("starPfx", &WinMenu::starPfx);
    ORBRUSH_REQUIRED(m, WinMenu, shakeEffect, ContinueButton, DuplicateButton, RewardObj, rewardLine);
    m.Add("rewardTemplate", &WinMenu::rewardTemplate);
    ORBRUSH_REQUIRED(m, WinMenu, pinHelp, offerPlace, corners, caption);
}

void WinMenu::Fill(const WonLevel& won, bool hasStars, const std::vector<WinReward>& rewards, bool atOnce) {
    title->Set(PlayedLevel::Now().Kind().Title(won.level));
    txtScoreWinPopup->SetEnabled(!atOnce);
    txtScoreWinPopup->Set(ZibStringLib::getNumberString(won.score));
    txtHighScoreWinPopup->Set(won.isRecord ? TextStrings::Get(rowIds::ID_NEW_RECORD)
                                           : TextStrings::Get(rowIds::ID_BEST) + " " +
                                                 ZibStringLib::getNumberString(won.bestScore));
    txtHighScoreWinPopup->GetObject().SetActive(
        hasStars && (won.isRecord || won.bestScore > won.score || rewards.empty()));
    starSeats->SetActive(hasStars);
    if (const std::string sign = PlayedLevel::Now().Kind().WinSign(); !sign.empty())
        App().templates.Make(sign, &*starSeats->GetParent());
    RewardObj->GetObject().GetParent()->SetActive(!rewards.empty());
    rewardLine->SetActive(!rewards.empty());
    pinHelp->SetActive(IsFirstPin(won));
    FitRow(*RewardObj, rewards.size());
    caption->SetActive(size_t(RewardObj->columns) >= rewards.size()); // a second row needs its room
    for (const WinReward& reward : rewards) {
        const Ref<Object> shown = rewardTemplate.Copy(&RewardObj->GetObject());
        shown->FindBelow("Picture")->Get<Image>()->sprite = reward.picture;
        const Ref<Object> count = shown->FindBelow("Count");
        count->SetActive(!reward.count.empty());
        count->Get<Text>()->SetText(reward.count);
        shown->FindBelow("Name")->Get<Text>()->SetText(reward.name);
    }
}

void WinMenu::ChangeReward(const Picture& picture, const std::string& count) {
    Object& row = RewardObj->GetObject();
    for (size_t i = 0; i < row.ChildCount(); ++i) {
        Object& shown = row.Child(i);
        if (shown.FindBelow("Picture")->Get<Image>()->sprite != picture)
            continue;
        shown.FindBelow("Count")->Get<Text>()->SetText(count);
        Tween(&shown).Scale(1.2f, 0.12f).OnComplete([shown = Ref<Object>(&shown)] {
            Tween(shown).Scale(1, 0.2f);
        });
    }
}

void WinMenu::OnEnabled() {
    App().pictures->Preload("map"); // that comes next
    BringCharacterToFront();
    if (ZibToast::HasInstance())
        ZibToast::Instance()->levelCard = &GetObject();
    ContinueButton->SetActive(false);
    DuplicateButton->GetObject().SetActive(false);
    StartRoutine(LetGoOn());
}

Routine WinMenu::LetGoOn() {
    co_await Seconds(NEXT_DELAY);
    co_await Until([this] { return !screenBefore; });
    ContinueButton->SetActive(true);
    co_await Seconds(EnableDelay - NEXT_DELAY);
    DuplicateButton->GetObject().SetActive(true);
}

Routine WinMenu::LandStars(int stars, int newStars) {
    co_await Seconds(BEFORE_STARS);
    for (int i = 0; i < stars; ++i) {
        const Ref<ClipPlayer> star = winPopStars[size_t(i)];
        star->GetObject().SetActive(true);
        co_await Seconds(FALL);
        starPfx.Copy(&star->GetObject());
        if (i >= stars - newStars)
            LevelNews::NewStarLanded(star->GetObject());
        shakeEffect->Shake();
        BaseManager::Instance()->PlayForStar(BaseManager::Instance()->ingameEffect.starLands, size_t(i));
        co_await Seconds(BETWEEN_STARS);
    }
}

} // namespace orbrush
