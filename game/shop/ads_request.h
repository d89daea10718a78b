#pragma once

#include "engine/object/object.h"
#include "engine/object/signal.h"

#include <string>

namespace orbrush {

class PlaneTweener;

/// Asks whether the player would rather buy something than see advertisements: once before a break on the
/// map, and once when the welcome pack was refused.
class ShowAdsRequestUI final : public Component {
public:
    enum class Origin { None, WelcomePopup, AdLevel };
    enum class Target { None, WelcomePopup, Shop };
    static constexpr const char *SHOW_ADS = "RequestShowAds", *PURCHASE = "Purchase";
    static constexpr const char* SHOWN = "ShowAdPopup.ShownReqestAds"; // misspelt in the player's saves
    static constexpr const char* SHOWN_AFTER_WELCOME = "ZibPackDialogUI.ShownAfterWelcome";

    static void JoinMap();
    static void Show(Origin origin);
    /// The player has closed the welcome pack without buying it.
    static void WelcomePackRefused();

    Target TargetPurchaseLocation = Target::None; // where a purchase leads
    Ref<PlaneTweener> tweener;
    Signal<const std::string&> Closed; // one of the two answers

    void ShowAds();
    void Purchase();
    static void Describe(Members& members);

private:
    void Answer(const std::string& answer);
};

} // namespace orbrush
