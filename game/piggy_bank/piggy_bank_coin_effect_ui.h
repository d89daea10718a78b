#pragma once

#include "game/core/asset_bundle_manager.h"

#include <functional>
#include <vector>

namespace orbrush {

class ProgressBar_Controller_Radial;
class Skeleton;
class TweenMe;
class ZibText;

/// Before the screen of a won level: what the level has brought flies into the piggy bank, coin by coin (the
/// template "piggy_bank/CoinEffect").
class PiggyBankCoinEffectUI final : public ZibSingletonScene<PiggyBankCoinEffectUI> {
public:
    static void JoinLevels();

    // --- Set in the template
    Ref<TweenMe> shade, message;
    Ref<TweenMe> rewardCoinsObj; // the heap from which they fly
    Ref<TweenMe> bank;           // one of these two, and the gauge around it
    Ref<Object> fullPiggyBankObj, emptyPiggyBankObj;
    Ref<Skeleton> hostSkeleton;              // of the one with room
    std::vector<Ref<Object>> coinMovers;     // as many as three stars bring
    Ref<Object> emptyBankPath, fullBankPath; // whose children are points of the way
    Ref<ZibText> messageTxt, messageTxtInBanner, progressBarTxt, earnedCoins;
    Ref<Object> coinAddTxt; // "+6"
    ObjectTemplate coinCollectPfx;
    Ref<Object> coinCollectPfxPosition;
    Ref<ProgressBar_Controller_Radial> progressBarController;
    float coinMoveDurationFull = 1, coinMoveDurationEmpty = 0.75f, delayInCoins = 0.3f; // seconds

    bool isEeffctInProgress = false; // the coins are on their way

    void ShowCoinEffect(bool isBankFull, std::function<void()> onComplete);

    void OnCreated() override;
    static void Describe(Members& members);

private:
    Routine Show();
    Routine Close();
    void Launch(size_t coin);
    void Land(size_t coin);
    void ShowCount();
    void ForbidHurry(bool& may) { may = may && !isEeffctInProgress; }

    bool isPiggyBankFull = false;
    std::function<void()> effectCompleteCallback;
    int collectedCoins = 0, maxCoins = 0;
};

} // namespace orbrush
