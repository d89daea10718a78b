#pragma once

#include "engine/object/object.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

class AvatarSetter;
class TourneyItemView;
class TourneyRewardView;
class ZibText;

/// The end of a tournament that has won the player something: where he came in, the three best of the league,
/// and a chest for each prize. A chest is paid for when it is opened, and whatever is still closed when the
/// window goes.
class TourneyRewardPopupView final : public Component {
public:
    Ref<TourneyRewardView> LeagueRewardView, GlobalRewardView;
    Ref<ZibText> title, LeagueRank, GlobalRank;
    Ref<Object> collectButton;
    Ref<TourneyItemView> ownPlace; // in the league, of who isn't among the three best
    // By the place:
    std::vector<Ref<Object>> winnerObjects;
    std::vector<Ref<::orbrush::AvatarSetter>> AvatarSetter;
    std::vector<Ref<ZibText>> winnerName, winnerStars;

    void GiveRewards();
    void OnClose();

    void OnStarted() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void PopulateChests();
    void UpdateWinners();
    void OnLeagueChest() { OnRewardClick(*LeagueRewardView); }
    void OnGlobalChest() { OnRewardClick(*GlobalRewardView); }
    void OnRewardClick(TourneyRewardView& chest);
    void GiveFrom(const Object& place, const std::vector<GiftReward>& gifts);
    void Leave();

    std::vector<Ref<TourneyRewardView>> RewardViewList; // those that are still closed
};

} // namespace orbrush
