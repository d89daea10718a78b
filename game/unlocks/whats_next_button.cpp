#include "game/unlocks/whats_next_button.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/log.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/level/boosters/booster_pictures.h"
#include "game/map/coming_soon_button.h"
#include "game/map/room/level_marks.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/progress/global_data.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

const ComponentName<WhatsNextButton> WHATS_NEXT_BUTTON("WhatsNextButton");

constexpr float READING_TIME = 2; // seconds

CharacterTheme CharacterAt(int level) {
    const CharacterTheme theme = UnlockManager::Instance()->ToUnlockCharacterTheme(level, false);
    return theme >= CharacterTheme::PlrCharacter_1 && theme <= CharacterTheme::PlrCharacter_8
               ? theme
               : CharacterTheme::None;
}

/// None for those that come with a bonus world.
BoostType BoosterAt(int level) {
    const BoostType boost = UnlockManager::Instance()->ToUnlockBoost(level, false);
    const bool isOfBonusWorld = boost >= BoostType::Freeze && boost <= BoostType::DoubleCollectiable;
    return isOfBonusWorld ? BoostType::None : boost;
}

Picture PictureOf(BoostType boost) {
    const Picture small = SpriteLoader::Instance()->GetBoostIconSprite(boost);
    return small ? small : LargeBoosterPicture(boost);
}

bool BringsSomething(int level) {
    return CharacterAt(level) != CharacterTheme::None || BoosterAt(level) != BoostType::None ||
           GlobalData::IsDragonLevel(level);
}

/// "Thunder: Unlock at level 10", "Boss: Meet at Level 144".
std::string Announce(int level) {
    const CharacterTheme theme = CharacterAt(level);
    const BoostType boost = BoosterAt(level);
    if (theme == CharacterTheme::None && boost == BoostType::None)
        return TextStrings::GetFmt(rowIds::ID_NAME_AND_TEXT, TextStrings::Get(rowIds::ID_BOSS),
                                   TextStrings::GetFmt(rowIds::ID_MEET_AT_LEVEL, level));
    const std::string name =
        theme != CharacterTheme::None ? Extensions::GetName(theme) : Extensions::GetName(boost);
    return TextStrings::GetFmt(rowIds::ID_NAME_AND_TEXT, name,
                               TextStrings::GetFmt(rowIds::ID_UNLOCK_AT_LEVEL, level));
}

} // namespace

void WhatsNextButton::Describe(Members& members) {
    CancelAutoPlayButton::Describe(members);
    members.Add("icon", &WhatsNextButton::icon).Required();
    ORBRUSH_MEMBERS(members, WhatsNextButton, state, isFloatingButton);
}

void WhatsNextButton::JoinMap() {
    MapRoom::Join({.button = FIXED, .group = MapGroup::Corner, .order = 1});
    LevelMarks::Join(
        {.place = MarkPlace::Left,
         .order = 9,
         .isOn =
             [](int level) { return ZibasTournamentManager::GetIsTourneyUnlocked() && NextLevel() == level; },
         .mark = FLOATING});
}

std::optional<int> WhatsNextButton::NextLevel() {
    for (int level = UnlockManager::MaxLevelUnlocked() + 1; level < GlobalData::MAX_LEVEL; ++level)
        if (BringsSomething(level))
            return level;
    return {};
}

void WhatsNextButton::OnEnabled() {
    CancelAutoPlayButton::OnEnabled();
    UpdateWhatsNext();
}

/// The level rush opens levels while the player looks on.
void WhatsNextButton::OnStep() {
    if (unlockedLevel && *unlockedLevel <= UnlockManager::MaxLevelUnlocked())
        UpdateWhatsNext();
}

void WhatsNextButton::UpdateWhatsNext() {
    GetObject().SetActive(ZibasTournamentManager::GetIsTourneyUnlocked() == isFloatingButton);
    unlockedLevel = NextLevel();
    if (!unlockedLevel) {
        onClickEvent = [] { ComingSoonButton::ShowComingSoonDialog(); };
        return;
    }
    const int level = *unlockedLevel;
    if (const CharacterTheme theme = CharacterAt(level); theme != CharacterTheme::None)
        icon->sprite = SpriteLoader::Instance()->GetCharacterIcon(theme);
    else if (const BoostType boost = BoosterAt(level); boost != BoostType::None)
        icon->sprite = PictureOf(boost);
    else
        icon->sprite = App().pictures->Find("icons/question");
    if (state)
        state->ShowLabel(std::to_string(level));
    onClickEvent = [level] { ZibToast::Instance()->ShowZib(Announce(level), READING_TIME); };
}

void WhatsNextButton::OnClick() {
    ZibLog::Info(GetObject().name + " -- - On click --- ");
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("WhatsNext", "MapButton");
    if (onClickEvent)
        onClickEvent();
}

} // namespace orbrush
