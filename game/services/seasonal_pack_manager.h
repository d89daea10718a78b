#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/core/time/interval.h"
#include "game/services/theme_pack.h"

#include <optional>
#include <string>

namespace orbrush {

class Scene;

/// Which season the game dresses up for, which packs the player has seen and bought, and the offer of the
/// season.
class SeasonalPackManager : public ZibSingleton<SeasonalPackManager> {
public:
    enum PackType {
        NONE,
        WELCOME,
        PREMIUM,
        INDEPENDENCE,
        CHRISTMAS,
        VALENTINES,
        EASTER,
        ENVIRONMENTDAY,
        HALLOWEEN // the packs of the season's offer, whatever the season
    };
    friend EnumNames NamesOf(PackType) {
        return {{"NONE", NONE},           {"WELCOME", WELCOME},
                {"PREMIUM", PREMIUM},     {"INDEPENDENCE", INDEPENDENCE},
                {"CHRISTMAS", CHRISTMAS}, {"VALENTINES", VALENTINES},
                {"EASTER", EASTER},       {"ENVIRONMENTDAY", ENVIRONMENTDAY},
                {"HALLOWEEN", HALLOWEEN}};
    }

    // --- The season
    ThemeCode season = ThemeCode::Regular;
    bool IsChristmas = false; // scenes stay dressed for it until the next one
    /// What is sold or played for Christmas ends with it, also while a scene stands open.
    bool IsChristmasLive() const { return IsChristmas && GetChristmasSaleTimeRemaining() > TimeSpan(); }
    std::string GetThemeName() const { return NameOf(season); }
    std::string GetFolder() const; // of its own pictures and templates: "christmas"
    void Refresh();
    /// The season, or its offer, is another one.
    static constexpr Notice<> onThemeChange;
    /// Testers choose a season for themselves.
    static std::optional<ThemeCode>& ThemeForTest() { return App().Service<Notices>().themeForTest; }

    // --- What was seen and bought
    static std::string KeyOf(PackType pack); // by which its flags begin in the player's saves
    static bool IsPackPurchased(PackType pack);
    static bool IsPackSeen(PackType pack);
    static void SetPackSeen(PackType pack);
    void SetPackPurchased(PackType pack);

    // --- The season's offer
    std::optional<ThemePack> CurrentThemePackData;
    bool IsPackLive() const;
    int GetThemePackVariant() const { return CurrentThemePackData ? CurrentThemePackData->CurrentPack : -1; }
    std::string GetThemePackBillingId() const; // the product; empty without an offer
    TimeSpan CurrentPackRemaingTime() const;
    void CheckCurrentThemePack();

    // --- The Christmas pack goes with its season
    std::string GetSaleTimeRemaining(PackType pack) const; // empty for a pack that stays
    TimeSpan GetChristmasSaleTimeRemaining() const;

    void Init() override;
    void RefreshPause() override { Refresh(); }

private:
    static constexpr const char* PP_CURRENT_THEME_PACK_KEY = "SeasonalPackManager.PP_CURRENT_THEME_PACK_KEY";
    struct Notices {
        std::optional<ThemeCode> themeForTest;
    };

    void OnSceneLoaded(Scene& scene, bool isAdded);
    std::optional<ThemeCode> LiveSeason();
    bool CanShowThemePack();
    void ReadOffer();
    void StartOffer(const ThemePack& offer);
    void SaveOffer() const;

    std::optional<DateInterval> ChristmasTime, ValentinesTime, HalloWeenTime; // of this year
    bool IsEligibleToShowThemePack = false;
    std::optional<DateTime> timeToStartThemePack; // a day after the welcome pack was bought
};

} // namespace orbrush
