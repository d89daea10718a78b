#pragma once

#include "game/core/updater.h"

#include <string>

namespace orbrush {

class PassGift;
class ZibButtonInteractable;
class ZibText;

/// Opens the screens of the pass over the map.
class PassPopUpsManager {
public:
    static constexpr const char *PASS_INFO_POPUP = "GoldenPassInfoPrompt",
                                *PASS_PURCHASE_POPUP = "GoldenPassPurchasePrompt",
                                *PASS_TIERS_POPUP = "SeasonPassTierPopup",
                                *PASS_FINISH_POPUP = "GoldenPassEndPopup[OFF]";

    static void JoinMap();

    /// The end of the season takes its place when it is due.
    static void ShowPassTiersPopup();
    static void ShowPassInfoPopup() { Show(PASS_INFO_POPUP); }
    /// None when there is nothing to sell.
    static Ref<Object> ShowPassPurchasePopup();
    /// Tells of the end, which is told once.
    static Ref<Object> ShowPassFinishPopup();

private:
    static Ref<Object> Show(const std::string& name);
};

/// Sells the pass. The season begins with it.
class PassPurchasePopUp final : public ZibUpdater {
public:
    Ref<ZibText> priceText;
    Ref<ZibText> eventTimer;     // how long the season still lasts
    Ref<PassGift> splashIconRef; // the first reward, which flies from there
    Ref<ZibButtonInteractable> purchaseBtn;

    void PurchasePass();
    void OnCloseBtnClick();

    void ZibUpdate() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void OnPurchaseFailed();
    void OnPassPurchased();
    Routine CloseAfterGifts();
};

/// Tells how the pass works.
class PassInfoPopup final : public Component {
public:
    Ref<Object> m_PurchaseButton;

    void OnGetGoldenPass();

    void OnEnabled() override;
    static void Describe(Members& members);
};

/// All rewards are taken.
class PassEndPopup final : public Component {
public:
    Ref<ZibText> bannerText;
    Ref<Object> m_PurchaseButton; // for who has the free ones only

    void OnGetGoldenPass();

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
