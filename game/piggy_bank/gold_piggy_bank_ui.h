#pragma once

#include "engine/object/object.h"

namespace orbrush {

class PlaneTweener;
class ProgressBar_Controller;
class ZibText;

/// Shows how full the gold piggy bank is, and sells what is in it.
class GoldPiggyBankUI final : public Component {
public:
    // --- Set in the template
    Ref<PlaneTweener> tweenMe;
    Ref<ZibText> messageTxt;
    Ref<Object> fullPiggyBank, emptyPiggyBank, warningPiggyBank;
    Ref<ProgressBar_Controller> progressBarController;
    Ref<ZibText> progressBarTxt, priceTxt;
    Ref<Object> breakWord;       // before the price
    Ref<Object> btnLocked;       // over the button while there is too little to buy
    Ref<Object> closeButton;     // not for the free bank, which wants to be broken
    Ref<Object> notNow;          // declines the last offer
    Ref<Object> tutorialOverlay; // shows how, for the free one

    void BreakPiggy();
    void PlayLevels();
    void ClosePopUp();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ShowNewPiggyBankUI();
    std::string Message(int coins, int capacity) const;

    bool isLastChance = false;
};

/// The way to it from the page of the events.
class GoldPiggyBankCard final : public Component {
public:
    Ref<ZibText> count;
    Ref<Object> breakButton; // as soon as there is enough in it

    void Open();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void ShowCount();
};

} // namespace orbrush
