#pragma once

#include "game/core/singleton.h"
#include "game/services/config/promo_app.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// Knows which of the makers' other games this player doesn't have yet, and picks the one to advertise next.
/// They come with the game configuration.
class AppInstallChecker : public ZibSingleton<AppInstallChecker> {
public:
    static constexpr const char* PP_KEY = "AppInstallChecker.ViewCount";

    /// The same one until a picture of any was seen. None when there is nothing to advertise.
    std::optional<PromoApp> GetAppToPromote();

    /// Has the pictures fetched that will be shown next, so that they are there by then.
    void CacheApp(const PromoApp& app) const;

    /// Of several pictures the one that was seen least; the first of equals. Empty without any.
    std::string GetLowestViewed(const std::vector<std::string>& urls) const;
    int GetViewCount(const std::string& url) const;
    void Viewed(const std::string& url);

    void Init() override;
    void RefreshPause() override { ReadViewCount(); }
    void OnStep() override;

private:
    void UpdatePromoApps();
    void ReadViewCount();
    std::optional<PromoApp> CalculateNextAppToPromote();
    void AddtoCanPromote(const PromoApp& app);
    bool CanPromoteContains(const PromoApp& app) const;

    std::vector<PromoApp> toPromote;  // as the configuration lists them, with what is found out about each
    std::vector<PromoApp> canPromote; // those that aren't installed, with whole addresses
    std::map<std::string, int> viewCount;
    std::optional<PromoApp> toPromoteNext;
    bool AllChecked = false;
};

} // namespace orbrush
