#pragma once

namespace orbrush {

/// What the game sells for money, by the names that all of it uses. What each one costs and holds
/// stands in "Products" of resources/settings/AppConfig.json, how the stores call it in
/// ZibBillingSettings.json.
struct ProductIds {
    static constexpr const char *GOLD_S = "GemSmall", *GOLD_M = "GemMedium", *GOLD_L = "GemLarge",
                                *GOLD_XL = "GemExtraLarge", *GOLD_XXL = "GemExtraExtraLarge";
    static constexpr const char* COIN_PACKS[] = {GOLD_S, GOLD_M, GOLD_L, GOLD_XL, GOLD_XXL};

    // Packs of boosters, and bundles with coins, too
    static constexpr const char *WELCOME_PACK = "WelcomePack", *PREMIUM_PACK = "PremiumPack",
                                *CHRISTMAS_PACK = "ChristmasPack";
    static constexpr const char *MINI_BUNDLE = "MiniBundle", *MEGA_BUNDLE = "MegaBundle",
                                *PRO_BUNDLE = "ProBundle", *ELITE_PACK = "ElitePack",
                                *SUPREME_PACK = "SupremePack", *TITAN_PACK = "TitanPack";
    static constexpr const char *DEAL_PACK_1 = "DealPack1", *DEAL_PACK_2 = "DealPack2",
                                *DEAL_PACK_3 = "DealPack3";
    static constexpr const char *PRE_LEVEL_IAP_1 = "PreLevelIAP1", *PRE_LEVEL_IAP_2 = "PreLevelIAP2",
                                *PRE_LEVEL_IAP_3 = "PreLevelIAP3";
    static constexpr const char *LEVEL_FAILED_PACK = "LevelFailedPack",
                                *LEVEL_FAILED_PACK_2 = "LevelFailedPack2";

    // What a feature gives, and others ask about. Most features name their own.
    static constexpr const char *LEVEL_CONTINUE = "LevelContinue", *PIGGY_BANK = "PiggyBank";
    static constexpr const char *GOLDEN_PASS = "GoldenPass", *GOLDEN_SUBSCRIPTION = "GoldenPlanSubscription";
};

} // namespace orbrush
