#pragma once

#include "game/ui/input/button.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

class PlaneTweener;
class SocialLogin;
class ZibText;
struct Leaderboard;

/// One player on it.
class LeaderboardRow final : public Component {
public:
    Ref<ZibText> rank, name, score;
    Ref<Object> own; // what marks the player's own
    static void Describe(Members& members);
};

/// The leaderboard's own screen, over everything else.
class LeaderboardUI final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<LeaderboardRow> row; // copied for each player
    Ref<Object> wait;        // until the others are here
    Ref<Object> join;        // for who isn't signed in: why to do so, and where

    static void Open(const SocialLogin& service);
    void Close();
    void SignIn();
    static void Describe(Members& members);

private:
    void Ask();
    void Show(const std::optional<Leaderboard>& board, const std::string& player);
    void AddRow(int rank, const std::string& name, int64_t score, bool isOwn);

    const SocialLogin* service = nullptr;
    std::vector<Ref<Object>> rows;
    Ref<Object> canvas; // it stands on
};

/// Opens it. Nobody needs an account to look at it.
class LeaderboardButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
