#pragma once

#include "game/core/singleton.h"
#include "platform/social_network/social_network.h"

#include <vector>

namespace orbrush {

class PlaneTweener;
class PlayerRow;
class ZibText;

/// What the social network asks the player, on a sheet of its own over everything else.
class NetworkSheet : public Component {
public:
    Ref<PlaneTweener> tweener;

    /// Once, with the question that it is made for.
    virtual void Ask(const SocialNetwork::Question& question) = 0;
    void Cancel() { Network().Cancel(); }
    static void Describe(Members& members);

protected:
    static SocialNetwork& Network() { return App().Service<SocialNetwork>(); }
};

/// Friends who don't play yet. All are chosen until the player says otherwise.
class InviteSheet final : public NetworkSheet {
public:
    Ref<ZibText> title, message;
    Ref<PlayerRow> friendRow; // copied for each

    void Ask(const SocialNetwork::Question& question) override;
    void Confirm();
    static void Describe(Members& members);

private:
    std::vector<Ref<PlayerRow>> candidates;
};

/// What friends will read of the game.
class PostSheet final : public NetworkSheet {
public:
    Ref<ZibText> title, message;

    void Ask(const SocialNetwork::Question& question) override;
    void Confirm() { Network().Send(); }
    static void Describe(Members& members);
};

/// Opens the sheet for each question, wherever in the game it is asked.
class NetworkSheets final : public ZibSingleton<NetworkSheets> {
public:
    void Init() override;

private:
    void Refresh();
    void TellOfFailure(const SocialResult& result);
    Ref<NetworkSheet> sheet;
    Ref<Object> canvas; // it stands on
};

} // namespace orbrush
