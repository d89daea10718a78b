#pragma once

#include "game/accounts/login/social_login.h"
#include "game/ui/input/button.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

class PlaneTweener;
class PlayerRow;
struct PlayerCard;

/// The leaderboard's own screen, over everything else.
class LeaderboardUI final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<PlayerRow> row; // copied for each player
    Ref<Object> wait;   // until the others are here
    Ref<Object> join;   // for who isn't signed in: why to do so, and where
    Ref<Object> change; // for who is

    static void Open(const SocialLogin& service);
    void Close();
    void SignIn();
    static void Describe(Members& members);

private:
    void Ask();
    void Show(const std::optional<Leaderboard>& board, const std::string& player);
    void AddRow(int rank, const PlayerCard& player, int64_t score);
    void AddOwnRow(int rank, int64_t score);
    Routine Reveal(Ref<PlayerRow> own);

    const SocialLogin* service = nullptr;
    std::vector<Ref<PlayerRow>> rows;
    Ref<Object> canvas; // it stands on
};

/// Opens it. Nobody needs an account to look at it.
class LeaderboardButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
