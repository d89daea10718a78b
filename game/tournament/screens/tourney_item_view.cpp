#include "game/tournament/screens/tourney_item_view.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/string_lib.h"
#include "game/economy/subscription_manager.h"
#include "game/players/player_row.h"
#include "game/players/profile_handler.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<TourneyItemView> TOURNEY_ITEM_VIEW("TourneyItemView");

void TourneyItemView::Describe(Members& m) {
    Component::Describe(m);
    m.Add("row", &TourneyItemView::row).Required();
    m.Add("VIPObj", &TourneyItemView::VIPObj).Required();
    m.Add("prize", &TourneyItemView::prize).Required();
    m.Add("prizeGifts", &TourneyItemView::prizeGifts).Required();
    m.Add("coins", &TourneyItemView::coins).Required();
    m.Add("gifts", &TourneyItemView::gifts).Required();
}

PlayerCard TourneyItemView::CardOf(const TourneyLeaderboardItem& item) {
    PlayerCard card = item.IsMe() ? ProfileHandler::Instance()->GetCard()
                                  : item.PlayerData.value_or(PlayerData()).ToCard(item.PlayerId);
    if (card.name.empty())
        card.name = item.PlayerId;
    return card;
}

void TourneyItemView::Show(const TourneyLeaderboardItem& item, int rank, const std::optional<Prize>& wins) {
    const ZibasTournamentManager& tournament = *ZibasTournamentManager::Instance();
    const bool isMe = item.IsMe(), isOld = isMe && tournament.IsMyScoreOldOnLeaderboard;
    row->Show(CardOf(item));
    row->ShowPlace(rank);
    row->MarkAsOwn(isMe);
    row->score->Set(
        ZibStringLib::getNumberString(std::max(isOld ? tournament.GetStarOfPlayer() : item.Score, 0)));
    VIPObj->SetActive(isMe && SubscriptionManager::IsGoldenSubscriptionActive());
    prize->SetActive(wins.has_value());
    if (wins) {
        coins->Set(ZibStringLib::getNumberString(wins->Coin));
        gifts->Set(ZibStringLib::getNumberString(wins->PowerUp));
        prizeGifts->SetActive(wins->PowerUp > 0);
    }
}

} // namespace orbrush
