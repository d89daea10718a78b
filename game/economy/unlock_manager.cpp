#include "game/economy/unlock_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_type.h"
#include "game/core/library_setting.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/economy/app_config.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/map_messages.h"
#include "game/services/adv_manager.h"
#include "game/services/config/fire_config.h"
#include "game/services/reports/local_analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/loaders/character_themes.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {

namespace {

/// settings/unlocks.json: the level that opens each kind.
struct Unlocks {
    UnlockManager::UnlockMap<CharacterTheme> characters;
    UnlockManager::UnlockMap<EnemyTheme> dragons, dragonsForTests;
    UnlockManager::UnlockMap<RescueBirdTheme> babyBirds;
    UnlockManager::UnlockMap<Animals> animals;
    UnlockManager::UnlockMap<BoostType> boosters, goldPinRushPowers;
    UnlockManager::UnlockMap<BubbleType> bubbles;

    static void Describe(Members& m) {
        m.Add("characters", &Unlocks::characters);
        m.Add("dragons", &Unlocks::dragons);
        m.Add("dragonsForTests", &Unlocks::dragonsForTests);
        m.Add("babyBirds", &Unlocks::babyBirds);
        m.Add("animals", &Unlocks::animals);
        m.Add("boosters", &Unlocks::boosters);
        m.Add("goldPinRushPowers", &Unlocks::goldPinRushPowers);
        m.Add("bubbles", &Unlocks::bubbles);
    }
};

} // namespace

void UnlockManager::Init() {
    AppConfig::AdjustConfigFactor();

    const Unlocks unlocks =
        ZibJsonConvert::ReadResource<Unlocks>("settings/unlocks.json").value_or(Unlocks());
    characterThemeUnlockMap = unlocks.characters;
    dragonThemeUnlockMap = AppConfig::TEST() ? unlocks.dragonsForTests : unlocks.dragons;
    babyBirdThemeUnlockMap = unlocks.babyBirds;
    animalUnlockMap = unlocks.animals;
    boostUnlockMap = unlocks.boosters;
    goldPinRushPowersUnlock = unlocks.goldPinRushPowers;
    newBalls.clear();
    for (const auto& [type, level] : unlocks.bubbles)
        newBalls.push_back({level, type});
}

void UnlockManager::RefreshPause() {
    // Prices change between sessions only.
    if (!LocalAnalytics::Instance()->IsContinuedSession())
        AppConfig::AdjustConfigFactor();
}

int UnlockManager::MaxLevelUnlocked() {
    return std::clamp(LevelPlayerPrefs::GetMaxUnlockedLevel(), 1, LAST_LEVEL);
}

std::string UnlockManager::TellUnlockLevel(int level) {
    return TextStrings::Get(rowIds::ID_UNLOCK_TEXT) + " " + std::to_string(level);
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
