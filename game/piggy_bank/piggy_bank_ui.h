#pragma once

#include "game/core/updater.h"

namespace orbrush {

class PiggyCoinCounter;
class ProgressBar;
class ZibText;

/// The piggy bank of the event, near at hand. It has five faces, of which each copy shows one: the event
/// begins, how it goes, there is enough to break it, what the event has left, and how it works.
class PiggyBankUI final : public ZibUpdater {
public:
    using Face = void (PiggyBankUI::*)();
    static Ref<Object> Open(Face face);
    /// With enough in it, for sale.
    static void OpenAsItIs();

    // --- Set in the template
    Ref<Object> unlockPopUp, infoPopUp, fullPiggyPopUp, oldPiggyDealPopUp, piggyDescPopUp;
    Ref<ZibText> piggyInfoDescription, timeLeftText, fullPiggyDescription, priceText, oldDealPriceText,
        heading, message, coinValue;
    Ref<Object> coins, timer; // with their pictures
    Ref<Object> infoBtn, closeBtn;
    Ref<PiggyCoinCounter> coinCounter;
    Ref<::orbrush::ProgressBar> ProgressBar;

    void ShowPiggyUnlockPopUp();
    void ShowPiggyInfoPopUp();
    void ShowFullPiggyPopUp();
    void ShowOldPiggyDeal();
    void ShowPiggyDescriptionPopUp();

    void OnInfoBtnClick();
    void BreakPiggy();
    void BreakOldPiggyDeal() { BreakPiggy(); }
    /// Declines what the event has left.
    void OnResetBtnClick();
    void ClosePopUp();

    void OnEnabled() override;
    void OnDisabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void ShowFace(const Ref<Object>& face);
    void ShowRate();

    bool isOldDealShown = false, isUnlockPopUpShown = false, resetInProgress = false;
};

/// The way to it from the page of the events.
class PiggyBankCard final : public ZibUpdater {
public:
    Ref<ZibText> timeLeft;

    void Open();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

} // namespace orbrush
