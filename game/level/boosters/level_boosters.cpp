#include "game/level/boosters/level_boosters.h"

#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/economy/app_config.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/level/aim/level_aim.h"
#include "game/level/boosters/booster_pictures.h"
#include "game/level/boosters/booster_placer.h"
#include "game/level/boosters/level_awards.h"
#include "game/level/boosters/paint_splash.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"

#include <optional>

namespace orbrush {
namespace {

const ComponentName<LevelBoosters> LEVEL_BOOSTERS("LevelBoosters");

constexpr float SPAWN_DELAY = 0.25f, TOAST_TIME = 4;

bool IsOnBoard(BoostType boost) {
    return boost == BoostType::ThunderBubble || boost == BoostType::BigBomb_Board ||
           boost == BoostType::Bomb_Board;
}

/// What can be played into a level that has begun.
bool CanBePlayed(BoostType boost) {
    return (boost >= BoostType::Arrow && boost <= BoostType::Splash) || IsOnBoard(boost);
}

std::optional<rowIds> ToastOf(BoostType boost) {
    switch (boost) {
    case BoostType::Arrow:
        return rowIds::ID_ARROW_INCREASED;
    case BoostType::DoubleScore:
        return rowIds::ID_DOUBLE_SCORE_DETAILS;
    case BoostType::ThreeBubbles:
        return rowIds::ID_THREE_BUBBLE_AWARDED;
    case BoostType::PlusBalls:
        return rowIds::ID_PLUS_BALLS_AWARDED;
    case BoostType::Splash:
        return rowIds::ID_SPLASH;
    case BoostType::BigBomb_Board:
        return rowIds::ID_SUPER_BOMB_AWARDED;
    default:
        return std::nullopt;
    }
}

BaseManager::Clip SoundOf(BoostType boost) {
    const BaseManager::SFXPBoosts& sounds = BaseManager::Instance()->sfxBoosts;
    switch (boost) {
    case BoostType::ThunderBubble:
        return sounds.thunder;
    case BoostType::Bomb:
        return sounds.bomb;
    case BoostType::Magic:
        return sounds.magic;
    case BoostType::Fireball:
        return sounds.fireball;
    case BoostType::Snake:
        return sounds.snake;
    default:
        return sounds.boostActivate;
    }
}

} // namespace

void LevelBoosters::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelBoosters, placer, paintSplash);
    m.Add("boostPower", &LevelBoosters::boostPower);
}

void LevelBoosters::LevelStarted() {
    BoostManager::Instance()->MarkPreLevelBoostUsed();
    CheckBoosterLevel();
    AwardSelectedBoosters(SPAWN_DELAY, Level().GameType() == GameType::Normal);
}

/// The level that opens a booster begins with one of it, unless the cannon takes that kind: then there is no
/// end of it.
void LevelBoosters::CheckBoosterLevel() {
    const BoostType boost = BoostManager::GetLevelBooster();
    if (boost >= BoostType::Arrow && boost <= BoostType::Splash)
        BoostManager::Instance()->AddFreeAwardedBoost(boost);
}

BoostType LevelBoosters::GetRandomBoost(std::vector<BoostType> candidates) {
    const auto isInCannon = [](BoostType boost) {
        const int id = Extensions::GetBoostBubbleId(boost);
        return id >= 0 && GameplayController::HasInstance() && Level().HasLoadedBoostBall(id);
    };
    std::erase_if(candidates, [&](BoostType boost) {
        return !Extensions::IsUnlockAndActive(boost) || isInCannon(boost) ||
               (Extensions::IsPreLevelBoost(boost) && BoostManager::Instance()->IsSelected(boost));
    });
    return candidates.empty() ? BoostType::None : ZibRandom::pickRandom(candidates);
}

void LevelBoosters::AwardBoost(BoostType boost, bool showToast, bool isGoldPinReward) {
    const bool comesAtOnce = isGoldPinReward && IsOnBoard(boost);
    if (const int bubble = Extensions::GetBoostBubbleId(boost);
        bubble > 0 && !Extensions::IsPreLevelBoost(boost)) {
        Level().Play().GiveBooster(bubble);
    } else if (!CanBePlayed(boost)) {
        ZibLog::Error("Awarding unknown boost: " + NameOf(boost));
    } else {
        if (boost != BoostType::PlusBalls && !comesAtOnce)
            SpawnPreLevelBoost(boost);
        MarkPreLvlBoostActive(boost, comesAtOnce);
        if (const auto toast = ToastOf(boost); toast && (showToast || boost == BoostType::PlusBalls))
            ZibToast::Instance()->Show(TextStrings::GetFmt(*toast, AppConfig::PlusBallsCount()), TOAST_TIME);
    }
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxBoosts.prelevelActivation, 1);
    LevelNews::BoosterUsed(boost);
}

void LevelBoosters::SpawnPreLevelBoost(BoostType boost) {
    const Ref<Object> power = boostPower.Copy();
    power->FindBelow("Picture")->Get<SpriteRenderer>()->sprite = LargeBoosterPicture(boost);
}

void LevelBoosters::BoostUsed(BoostType boost) {
    LevelPlayMonitor::Instance()->BoostUsed(boost);
    BaseManager::Instance()->PlayOneShot(SoundOf(boost), 1);
    placer->ShowArrival(Level().cannon->GetCannonPosition());
}

// --- What each kind does

void LevelBoosters::MarkPreLvlBoostActive(BoostType boost, bool isGoldPinReward) {
    constexpr float BOMB_DELAY = 1, THREE_BUBBLES_TIME = 0.5f;
    if (!Extensions::IsPreLevelBoost(boost))
        return;
    preLvlBoosterActivated.insert(boost);
    switch (boost) {
    case BoostType::Arrow:
        Level().aim->IsUsingAimBooster = true;
        Level().aim->OnAimSettingUpdate();
        PreLvlBoostActivated(boost);
        break;
    case BoostType::DoubleScore:
        ActivateDoubleScoreBoost();
        break;
    case BoostType::ThreeBubbles:
        Delay(THREE_BUBBLES_TIME, [this, boost] { PreLvlBoostActivated(boost); });
        break;
    case BoostType::PlusBalls:
        Level().cannon->IncrementPlusBalls([this, boost] { PreLvlBoostActivated(boost); });
        break;
    case BoostType::Splash:
        if (!IsPreLvlBoostApplied(boost))
            paintSplash->ActivateSplashBoost();
        break;
    case BoostType::ThunderBubble:
        placer->ActiveThunderBubbleEffect(isGoldPinReward);
        break;
    case BoostType::BigBomb_Board:
    case BoostType::Bomb_Board:
        placer->ActiveBoardBombLoadingEffect(boost == BoostType::BigBomb_Board,
                                             isGoldPinReward ? 0 : BOMB_DELAY);
        break;
    default:
        break;
    }
}

void LevelBoosters::ActivateDoubleScoreBoost() {
    if (IsPreLvlBoostApplied(BoostType::DoubleScore))
        return;
    Level().scoreMultiplier *= 2;
    PreLvlBoostActivated(BoostType::DoubleScore);
}

void LevelBoosters::PreLvlBoostActivated(BoostType boost) {
    preLvlBoosterApplied.insert(boost);
}

bool LevelBoosters::IsPreLvlBoostActive(BoostType boost) const {
    return !Extensions::IsPreLevelBoost(boost) || preLvlBoosterActivated.contains(boost);
}

bool LevelBoosters::IsPreLvlBoostApplied(BoostType boost) const {
    return !Extensions::IsPreLevelBoost(boost) || preLvlBoosterApplied.contains(boost);
}

} // namespace orbrush
