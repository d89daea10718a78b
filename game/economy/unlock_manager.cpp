#include "game/economy/unlock_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_type.h"
#include "game/core/library_setting.h"
#include "game/core/random.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/economy/app_config.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/map_messages.h"
#include "game/services/adv_manager.h"
#include "game/services/config/fire_config.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/services/subscription_manager.h"
#include "game/ui/loaders/character_themes.h"

#include <algorithm>

namespace orbrush {

void UnlockManager::Init() {
    AppConfig::AdjustConfigFactor();

    characterThemeUnlockMap = {
        {CharacterTheme::Random, 0},
        {CharacterTheme::PlrCharacter_1, 0},
        {CharacterTheme::PlrCharacter_2, 45},
        {CharacterTheme::PlrCharacter_3, 200},
        {CharacterTheme::PlrCharacter_4, 300},
        {CharacterTheme::PlrCharacter_5, 400},
        {CharacterTheme::PlrCharacter_6, 500},
        {CharacterTheme::PlrCharacter_7, 600},
        {CharacterTheme::PlrCharacter_8, 4000},
    };
    if (AppConfig::TEST())
        dragonThemeUnlockMap = {
            {EnemyTheme::Minion_First, 1}, {EnemyTheme::Minion_Second, 2}, {EnemyTheme::Minion_Third, 3},
            {EnemyTheme::MiniBoss, 4},     {EnemyTheme::Boss, 5},
        };
    else
        dragonThemeUnlockMap = {
            {EnemyTheme::Random, 0},        {EnemyTheme::Minion_First, 24}, {EnemyTheme::Minion_Second, 48},
            {EnemyTheme::Minion_Third, 72}, {EnemyTheme::MiniBoss, 50},     {EnemyTheme::Boss, 100},
        };
    babyBirdThemeUnlockMap = {
        {RescueBirdTheme::Attacking_Bird_First, 0},
        {RescueBirdTheme::FlyAway_Bird_Pink, 0},
        {RescueBirdTheme::FlyAway_Bird_Green, 0},
        {RescueBirdTheme::FlyAway_Bird_Purple, 0},
        {RescueBirdTheme::FlyAway_Bird_Red, 0},
        {RescueBirdTheme::FlyAway_Bird_Yellow, 0},
        {RescueBirdTheme::FlyAway_Bird_Blue, 0},
        {RescueBirdTheme::Attacking_Bird_Second, NEVER},
        {RescueBirdTheme::Bird_DarkGreen_Obsolete, NEVER},
        {RescueBirdTheme::Bird_LightGreen_Obsolete, NEVER},
    };
    animalUnlockMap = {
        {Animals::AniObsolete1, 0},   {Animals::AniObsolete2, 0},   {Animals::AniObsolete3, 0},
        {Animals::AniObsolete4, 0},   {Animals::Bg_Creature_1, 0},  {Animals::Bg_Creature_2, 3},
        {Animals::Bg_Creature_3, 22}, {Animals::Bg_Creature_4, 78},
    };
    boostUnlockMap = {
        {BoostType::Magic, 7},
        {BoostType::ThunderBubble, 10},
        {BoostType::PlusBalls, 20},
        {BoostType::SuperBomb, 24},
        {BoostType::Bomb, 30},
        {BoostType::Fireball, 50},
        {BoostType::Freeze, 0},
        {BoostType::DoubleCollectiable, 0},
        {BoostType::Parachute, 0},
        {BoostType::Sheild, 0},
        {BoostType::ThreeBubbles, NEVER},
        {BoostType::PeekUp, NEVER},
    };
    goldPinRushPowersUnlock = {
        {BoostType::ThunderBubble, 10}, {BoostType::Bomb_Board, 20}, {BoostType::BigBomb_Board, 24}};
    newBalls = {
        {12, BubbleType::BLACK_STONE},     {14, BubbleType::DUAL_BUBBLE},   {21, BubbleType::CHAIN_BUBBLE},
        {24, BubbleType::STAR_BUBBLE},     {35, BubbleType::MUSHROOM},      {41, BubbleType::STONE_BUBBLE},
        {44, BubbleType::SKELETON_BUBBLE}, {75, BubbleType::SMILEY_BUBBLE}, {90, BubbleType::BLACK_HOLE},
        {151, BubbleType::THUNDERBALL},    {201, BubbleType::FROST_BUBBLE},
    };
}

void UnlockManager::RefreshPause() {
    // Prices change between sessions only.
    if (!LocalAnalytics::Instance()->IsContinuedSession())
        AppConfig::AdjustConfigFactor();
}

int UnlockManager::MaxLevelUnlocked() {
    return std::clamp(LevelPlayerPrefs::GetMaxUnlockedLevel(), 1, LAST_LEVEL);
}

bool UnlockManager::IsSubscriptionUnlocked() {
    return MaxLevelUnlocked() >= SubscriptionManager::UNLOCK_LEVEL;
}

bool UnlockManager::IsCandyEventunlocked() {
    return MaxLevelUnlocked() >= CANDY_EVENT_UNLOCK_LEVEL && SeasonalPackManager::Instance()->IsChristmas;
}

bool UnlockManager::IsCollectibleUnlocked() {
    return MaxLevelUnlocked() >= ZibFireConfig::COLLECTIBLE_UNLOCK_LEVEL;
}

int UnlockManager::REWARDED_VIDEO_BUTTON_LEVEL() {
    return int(ZibFireConfig::REWARDED_AD_LEVEL);
}

int UnlockManager::WELCOME_PACK_LEVEL() {
    return std::max(13, int(ZibFireConfig::AD_LEVEL) - 1);
}

int UnlockManager::MIN_LEVEL_FOR_AD() {
    if (LocalAnalytics::GetDollarsInAppPurchase() > 0 || AdvManager::GlobalTierValue() >= 5)
        return 100;
    return ZibLibSetting::IsAmazonRuntime() ? 50 : int(ZibFireConfig::AD_LEVEL);
}

CharacterTheme UnlockManager::ToUnlockCharacterTheme(int level, bool unlockOneTimeOnly) const {
    return OpeningAt(characterThemeUnlockMap, level, unlockOneTimeOnly);
}

EnemyTheme UnlockManager::ToUnlockDragonTheme(int level, bool unlockOneTimeOnly) const {
    return OpeningAt(dragonThemeUnlockMap, level, unlockOneTimeOnly);
}

RescueBirdTheme UnlockManager::ToUnlockBabyBirdTheme(int level, bool unlockOneTimeOnly) const {
    return OpeningAt(babyBirdThemeUnlockMap, level, unlockOneTimeOnly);
}

Animals UnlockManager::ToUnlockAnimal(int level, bool unlockOneTimeOnly) const {
    return OpeningAt(animalUnlockMap, level, unlockOneTimeOnly);
}

BoostType UnlockManager::ToUnlockBoost(int level, bool unlockOneTimeOnly) const {
    return OpeningAt(boostUnlockMap, level, unlockOneTimeOnly);
}

bool UnlockManager::IsBallTutorialLevel() const {
    return ToUnlockBoost(GlobalData::Level(), false) != BoostType::None ||
           std::ranges::any_of(newBalls,
                               [](const NewBall& ball) { return ball.level == GlobalData::Level(); });
}

bool UnlockManager::IsSpecialCharacter(CharacterTheme kind) {
    return kind == CharacterTheme::PlrCharacter_8;
}

bool UnlockManager::IsSpecialUnlocked(CharacterTheme kind) {
    return IsSpecialCharacter(kind) && IsPremiumCharacterNovaUnlocked();
}

bool UnlockManager::IsPremiumCharacterNovaUnlocked() {
    return App().obscuredStore->GetBool(PP_KEY_PREMIUM_CHARACTER_NOVA);
}

void UnlockManager::IsPremiumCharacterNovaUnlocked(bool owned) {
    App().obscuredStore->SetBool(PP_KEY_PREMIUM_CHARACTER_NOVA, owned);
}

CharacterTheme UnlockManager::GetRandomUnlockedCharacter() const {
    std::vector<CharacterTheme> owned = {CharacterTheme::PlrCharacter_1};
    for (CharacterTheme theme :
         {CharacterTheme::PlrCharacter_5, CharacterTheme::PlrCharacter_3, CharacterTheme::PlrCharacter_4,
          CharacterTheme::PlrCharacter_2, CharacterTheme::PlrCharacter_6})
        if (IsUnlocked(theme))
            owned.push_back(theme);
    if (IsSpecialUnlocked(CharacterTheme::PlrCharacter_8))
        owned.push_back(CharacterTheme::PlrCharacter_8);
    return ZibRandom::pickRandom(owned);
}

bool UnlockManager::GetLevelUpStatus() {
    return ZibPlayerPrefs::GetBool(PP_KEY_IS_LEVELUP_COMPLETE, false);
}

void UnlockManager::SetLevelUpStatus(bool isComplete) {
    ZibPlayerPrefs::SetBool(PP_KEY_IS_LEVELUP_COMPLETE, isComplete);
}

int UnlockManager::GetMyRegion(int level) {
    return std::clamp((level - 1) / GATE_SIZE, 0, GATE_COUNT - 1);
}

int UnlockManager::GetCamLockLevel() {
    return std::min(GateLevel(GetFirstLockedGateRegion()) - 1, LAST_LEVEL);
}

int UnlockManager::GetUnlockingGateRegion() {
    const int index = GetFirstLockedGateRegion() - 1; // the last gate that is open
    return index >= 0 && AmUnlocking(index) ? index : -1;
}

bool UnlockManager::IsGateUnlocked(int myIndex) {
    if (myIndex >= 0 && myIndex < GATE_COUNT)
        return MaxLevelUnlocked() >= GateLevel(myIndex);
    ZibLog::Error("Invalid gate index: " + std::to_string(myIndex));
    return false;
}

bool UnlockManager::AmUnlocking(int myIndex) {
    return IsGateUnlocked(myIndex) && GateLevel(myIndex) == MaxLevelUnlocked() &&
           MapMessages::NewUnlockedLevel() == MaxLevelUnlocked();
}

bool UnlockManager::IsNPSpecialUser() {
    const LocalAnalytics::Data& history = LocalAnalytics::Instance()->LocalData;
    if (history.IapRevenue > 0)
        return false;
    return MaxLevelUnlocked() >= 200 || history.NumUniqueDays >= 30 || EnhancedDebugTool::IsOldUnpaidUser();
}

} // namespace orbrush
