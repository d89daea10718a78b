#include "game/clans/help/clan_help_button.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/clans/clan_assets_handler.h"
#include "game/clans/clan_manager.h"
#include "game/clans/help/clan_gifts.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/level_seats.h"
#include "game/level/level_news.h"
#include "game/progress/map_messages.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ClanRewardGameSceneManager> OFFER("ClanRewardGameSceneManager");
const ComponentName<ClanGift> GIFT("ClanGift");

/// Made once, it stands until it is taken.
struct OpenOffer {
    bool isClanRewardEnabled = false;
};
bool& IsClanRewardEnabled() {
    return App().Service<OpenOffer>().isClanRewardEnabled;
}

} // namespace

// --- In a level

void ClanRewardGameSceneManager::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanRewardGameSceneManager, clanRewardIcon, myClanImage);
    m.Operation("onClickClanReward", &ClanRewardGameSceneManager::onClickClanReward);
}

void ClanRewardGameSceneManager::JoinLevels() {
    LevelNews::Begins.Add([](LevelPlay&) {
        if (ClanManager::IsUnlocked() && ClanGifts::Instance()->Count() > 0)
            App().templates.Make("clan/LevelHelp");
    });
}

void ClanRewardGameSceneManager::OnStarted() {
    LevelSeats::Instance()->Seat(*clanRewardIcon);
    myClanImage->sprite = ClanAssetsHandler::GetClanIconSpriteID(ClanManager::Instance()->MyClanIconId());
}

void ClanRewardGameSceneManager::OnStep() {
    if (!GameplayController::HasInstance())
        return;
    const bool isOfUse = Level().IsGameActive() && !MapMessages::UsingLevelUp(); // else shots are endless
    if (!haveUsedHelp && isOfUse && CanShowClanReward())
        haveUsedHelp = IsClanRewardEnabled() = true;
    clanRewardIcon->SetActive(IsClanRewardEnabled() && isOfUse);
}

bool ClanRewardGameSceneManager::CanShowClanReward() const {
    const int shots = Level().Play().Get().remainBubbleShoot;
    return shots + 2 < DoubleDigitBubbles && Level().LevelClearedInFirstAttempt() &&
           ClanManager::Instance()->AmIPartOfClan();
}

void ClanRewardGameSceneManager::onClickClanReward() {
    if (!IsClanRewardEnabled() || !Level().IsGameActive())
        return;
    IsClanRewardEnabled() = false;
    haveUsedHelp = true;
    clanRewardIcon->SetActive(false);
    ClanGifts::Instance()->GiftConsumed();
}

// --- Beside the chat

void ClanGift::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanGift, giftCnt, plusBubbles);
}

void ClanGift::OnEnabled() {
    plusBubbles->SetActive(ClanManager::IsUnlocked());
    ClanGifts::OnClaimGift.Add(this, &ClanGift::Count);
    Count();
}

void ClanGift::OnDisabled() {
    ClanGifts::OnClaimGift.Remove(this, &ClanGift::Count);
}

void ClanGift::Count() {
    giftCnt->Set(std::to_string(ClanGifts::Instance()->Count()));
}

} // namespace orbrush
