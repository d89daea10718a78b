#pragma once

#include "engine/object/notice.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/services/config/fire_config.h"
#include "game/services/seasonal_pack_manager.h"

#include <optional>

namespace orbrush {

/// More that could be asked about the season and the packs than SeasonalPackManager tells.
struct SeasonQueries {
    using PackType = SeasonalPackManager::PackType;

    static constexpr Notice<> onThemePackstart;

    static ThemeCode GetThemeCode() { return SeasonalPackManager::Instance()->season; }
    static std::optional<ThemeCode> GetTestingTheme() { return SeasonalPackManager::ThemeForTest(); }
    static bool IsHalloWeenDay() { return GetThemeCode() == ThemeCode::Halloween; }
    static bool IsValenTines() { return GetThemeCode() == ThemeCode::Valentines; }
    static bool IsEaster() { return GetThemeCode() == ThemeCode::Easter; }
    static bool IsIndependence() { return false; }
    static int GetThemePeriodInDays(ThemeCode theme) { return theme == ThemeCode::Christmas ? 2 : 1; }

    // None for a pack that was never seen, or bought.
    static std::optional<DateTime> GetPackSeenTime(PackType pack) {
        return SeasonalPackManager::IsPackSeen(pack) ? TimeOf(pack, "SeenTime") : std::nullopt;
    }
    static std::optional<DateTime> GetPackPurchaseTime(PackType pack) {
        return SeasonalPackManager::IsPackPurchased(pack) ? TimeOf(pack, "PurchaseTime") : std::nullopt;
    }

    /// Keeps what the makers say about seasons for the time until they can be asked again.
    static void UpdateSeasonalPreferences() {
        App().obscuredStore->SetBool(PP_ENABLE_SEASONS, ZibFireConfig::ENABLE_SEASONS);
        ZibLog::Info("Prefeences Updated :" + TrueOrFalse(IsEnableSeasons()));
    }
    static bool IsEnableSeasons() { return App().obscuredStore->GetBool(PP_ENABLE_SEASONS); }

private:
    static constexpr const char* PP_ENABLE_SEASONS = "IsEnableSeasons";

    static std::optional<DateTime> TimeOf(PackType pack, const char* which) {
        const std::string text = App().obscuredStore->GetText(SeasonalPackManager::KeyOf(pack) + which);
        DateTime date;
        std::string problem;
        return !text.empty() && ParseText(date, text, problem) ? std::optional(date) : std::nullopt;
    }
};

} // namespace orbrush
