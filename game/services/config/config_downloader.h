#pragma once

#include "engine/base/date_time.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/services/config/admin_gift.h"
#include "game/services/config/promo_app.h"
#include "game/services/config/zibas_goals.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// The game configuration that the makers' own service sends with the device sync, or a built-in one.
class ConfigDownloader : public ZibSingleton<ConfigDownloader> {
public:
    /// The names are those of the service.
    struct Config {
        struct Setting {
            int MinGap = 60;
            float Adjust = 1;       // of prices
            DateTime NewLevelsTime; // when the next levels come
            std::string GoogleDevUrl;
            // The first levels with advertisements that nobody asked for, by place.
            int AdLevelQuest = 50;
            int AdLevelSpinWheel = 50;
            int AdLevelLocalGift = 50;
            int AdLevelMap = 75;
            int AdLevelMenu = 100;
            int AdLevelUnderground = 20;

            bool ENABLE_BABY_RESCUE = false;
            bool ENABLE_ICERUSH = false;
            bool ENABLE_KEY_RUSH = false;
            bool ENABLE_LIVE_OPS = true;
            bool ENABLE_BONUS_WORLD = true;
            bool ENABLE_PAYWALL = true;
            bool ENABLE_BIRD_TREAT = false;
            bool ENABLE_PLAYER_HELPER = false;
            bool ENABLE_SEASONS = false;
            bool ENABLE_SWEET_RUSH = false;
            bool ENABLE_TOURNEY = false;
            bool ENABLE_IPGEO = true;

            Setting();
            int GetMinGapAdLocation() const { return 0; }
            static void Describe(Members& members);
        };

        DateTime DateCreated;
        Setting setting;
        std::string PromoAppDir;        // where the pictures of the advertised games are
        std::map<int, int> LevelMapFix; // levels that are played in place of others
        std::vector<PromoApp> toPromote;
        std::vector<AdminGift> toAward;
        std::vector<ZibasGoals> zibasGoals;
        bool IsTester = false;
        bool IsAppsflyerTrackingEnabled = false;
        bool allowRewardedOff = true;
        bool IsAppleForcingATT = false;
        std::map<std::string, int> adPrecisionMap{{"us", 20}, {"default", 1}};

        Config();
        /// The most that one advertisement may count for in a country, when its worth is only estimated.
        int GetAdPrecisionVal(const std::string& country) const;
        static void Describe(Members& members);
    };

    const Config& config();
    /// As the service said last. False until this manager exists.
    static bool IsTester();

    static constexpr Notice<> ConfigUpdated;
    void Init() override;
    /// For the device sync, once it has stored a new one.
    void ConfigDownloaded(const std::optional<Config>& newConfig);

private:
    std::optional<Config> defaultConfig;
};

} // namespace orbrush
