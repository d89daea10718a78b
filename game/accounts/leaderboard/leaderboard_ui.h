#pragma once

#include "game/ui/input/button.h"

#include <optional>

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

    static void Open(const SocialLogin& service);
    void Close();
    static void Describe(Members& members);

private:
    void Show(const std::optional<Leaderboard>& board, const std::string& player);
    void AddRow(int rank, const std::string& name, int64_t score, bool isOwn);

    Ref<Object> canvas; // it stands on
};

/// Opens it, after signing in to the service that has it.
class LeaderboardButton final : public ZibButtonInteractable {
public:
    void OnEnabled() override;
    void OnClick() override;

private:
    void SignedIn();
    bool isWaiting = false; // for the player to sign in
};

} // namespace orbrush
