#include "game/tournament/screens/tourney_reward_popup_view.h"

#include "game/core/string_lib.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/map/map_ui.h"
#include "game/players/avatar_setter.h"
#include "game/text/row_ids.h"
#include "game/tournament/screens/tourney_item_view.h"
#include "game/tournament/screens/tourney_reward_view.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<TourneyRewardPopupView> REWARD_POPUP("TourneyRewardPopupView");

constexpr float OPENING = 0.25f; // seconds until something comes out of a chest

} // namespace

void TourneyRewardPopupView::Describe(Members& m) {
    Component::Describe(m);
    m.Add("LeagueRewardView", &TourneyRewardPopupView::LeagueRewardView).Required();
    m.Add("GlobalRewardView", &TourneyRewardPopupView::GlobalRewardView).Required();
    m.Add("title", &TourneyRewardPopupView::title).Required();
    m.Add("LeagueRank", &TourneyRewardPopupView::LeagueRank).Required();
    m.Add("GlobalRank", &TourneyRewardPopupView::GlobalRank).Required();
    m.Add("collectButton", &TourneyRewardPopupView::collectButton).Required();
    m.Add("winnerObjects", &TourneyRewardPopupView::winnerObjects).Required();
    m.Add("ownPlace", &TourneyRewardPopupView::ownPlace).Required();
    m.Add("AvatarSetter", &TourneyRewardPopupView::AvatarSetter).Required();
    m.Add("winnerName", &TourneyRewardPopupView::winnerName).Required();
    m.Add("winnerStars", &TourneyRewardPopupView::winnerStars).Required();
    m.Operation("GiveRewards", &TourneyRewardPopupView::GiveRewards);
    m.Operation("OnClose", &TourneyRewardPopupView::OnClose);
    m.Operation("OnLeagueChest", &TourneyRewardPopupView::OnLeagueChest);
    m.Operation("OnGlobalChest", &TourneyRewardPopupView::OnGlobalChest);
}

void TourneyRewardPopupView::OnStarted() {
    Tournament().OnAwardPopUpOpen();
    PopulateChests();
    UpdateWinners();
}

/// However it goes: otherwise the boards would stand still for good.
void TourneyRewardPopupView::OnDestroyed() {
    if (ZibasTournamentManager::HasInstance())
        Tournament().OnAwardPopUpClosed();
}

// --- What is seen

void TourneyRewardPopupView::PopulateChests() {
    const ZibasTournamentManager& ended = Tournament();
    const auto fill = [this](const std::optional<Prize>& prize, TourneyRewardView& chest) {
        if (!prize)
            return chest.ShowEmptyChest();
        chest.Fill(*prize);
        RewardViewList.emplace_back(&chest);
    };
    fill(ended.LeaguePrize, *LeagueRewardView);
    fill(ended.GlobalPrize, *GlobalRewardView);
    LeagueRank->Set(ended.LeaguePrize ? ZibStringLib::getNumberString(ended.leagueLb->Rank) : "50+");
    GlobalRank->Set(ended.GlobalPrize ? ZibStringLib::getNumberString(ended.globalLb->Rank) : "100+");
}

void TourneyRewardPopupView::UpdateWinners() {
    const auto& table =
        Tournament().leagueLb ? Tournament().leagueLb->Table : std::vector<TourneyLeaderboardItem>();
    for (size_t i = 0; i < winnerObjects.size(); ++i) {
        winnerObjects[i]->SetActive(i < table.size());
        if (i >= table.size())
            continue;
        const PlayerCard card = TourneyItemView::CardOf(table[i]);
        AvatarSetter.at(i)->SetIconFromId(card.face);
        winnerName.at(i)->Set(card.name);
        winnerStars.at(i)->Set(ZibStringLib::getNumberString(table[i].Score));
    }
    const int rank = table.empty() ? 0 : Tournament().leagueLb->Rank;
    const bool isOnSteps = rank > 0 && rank <= int(winnerObjects.size());
    const auto own = std::ranges::find_if(table, &TourneyLeaderboardItem::IsMe);
    ownPlace->GetObject().SetActive(!isOnSteps && own != table.end());
    if (ownPlace->GetObject().IsActive())
        ownPlace->Show(*own, rank, Tournament().LeaguePrize);
    title->Set(TextStrings::Get(isOnSteps ? rowIds::ID_TOURNEY_YOU_WON : rowIds::ID_TOURNEY_STAR));
}

// --- What is given

void TourneyRewardPopupView::OnRewardClick(TourneyRewardView& chest) {
    if (chest.Collected)
        return;
    Tournament().Pay({chest.board}, chest.Reward);
    std::erase(RewardViewList, Ref<TourneyRewardView>(&chest));
    collectButton->SetActive(!RewardViewList.empty());
    chest.Open();
    GiveFrom(chest.GetObject(), chest.Reward);
}

void TourneyRewardPopupView::GiveRewards() {
    if (RewardViewList.empty())
        return;
    std::vector<ZibasTournamentManager::Board> boards;
    std::vector<GiftReward> gifts;
    for (const Ref<TourneyRewardView>& chest : std::exchange(RewardViewList, {})) {
        boards.push_back(chest->board);
        for (const GiftReward& gift : chest->Reward) {
            const auto same = std::ranges::find(gifts, gift.type, &GiftReward::type);
            if (same == gifts.end())
                gifts.push_back(gift);
            else
                same->quantity += gift.quantity;
        }
        chest->Open();
    }
    Tournament().Pay(boards, gifts);
    collectButton->SetActive(false);
    GiveFrom(GetObject(), gifts);
}

/// They are the player's already. With the last one the window closes.
void TourneyRewardPopupView::GiveFrom(const Object& place, const std::vector<GiftReward>& gifts) {
    const Ref<TourneyRewardPopupView> self = this;
    GiftManager::Instance()->Delay(OPENING, [self, gifts, from = place.Position()] {
        GiftManager::Instance()->GivePending(gifts, from, [self] {
            if (self && self->RewardViewList.empty())
                self->Leave();
        });
    });
}

void TourneyRewardPopupView::OnClose() {
    RewardViewList.empty() ? Leave() : GiveRewards();
}

void TourneyRewardPopupView::Leave() {
    GetObject().Get<PlaneTweener>()->Close([] {
        if (MapUI::HasInstance())
            MapUI::Instance()->ShowMap();
    });
}

} // namespace orbrush
