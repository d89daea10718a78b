#pragma once

#include "game/core/singleton.h"

#include <map>
#include <string>

namespace orbrush {

/// What can be bought with money. Nothing yet: no shop is connected, and nobody is offered anything.
class BillingManager : public ZibSingleton<BillingManager> {
public:
    /// What a product holds.
    struct Currency {
        int Gold = 0, Diamond = 0;
        int Bomb = 0, Colorful = 0, Lightning = 0, Fireball = 0; // boosters
        int Hearts = 0, InfiniteLifeHours = 0;
    };
    struct Product {
        std::string price; // as the shop writes it
        Currency content;
    };
    bool isConnected = false;
    std::map<std::string, Product> products; // by their ids

    static bool IsBillingConnected() { return HasInstance() && Instance()->isConnected; }
    /// Ends with one of the news below. The source is for the makers.
    virtual void Purchase(const std::string& productId, const std::string& source) { OnPurchasedFailed()(); }

    // The product's id: it is paid for; and then, what it holds is the player's.
    static Signal<const std::string&>& OnPurchasedSuccess() { return App().Service<Notices>().success; }
    static Signal<const std::string&>& ProductAwarded() { return App().Service<Notices>().awarded; }
    static Signal<>& OnPurchasedFailed() { return App().Service<Notices>().failed; }

private:
    struct Notices {
        Signal<const std::string&> success, awarded;
        Signal<> failed;
    };
};

} // namespace orbrush
