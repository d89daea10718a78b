#include "game/piggy_bank/piggy_bank_coin_effect_ui.h"

#include "engine/draw/pictures.h"
#include "engine/motion/path.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/store/obscured_store.h"
#include "game/board/level_play.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/progress/global_data.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/progress_bars.h"

#include <algorithm>
#include <memory>

namespace orbrush {
namespace {

const ComponentName<PiggyBankCoinEffectUI> COIN_EFFECT("PiggyBankCoinEffectUI");

constexpr const char* PP_DISPLAY_INDEX = "PiggyBankCoinEffectUI.MessageDisplayIndex"; // how often it was seen
constexpr int LAST_WITH_BANNER = 3;
constexpr float LOOK_AT_HEAP = 1, HURRY = 1.5f, LOOK_AT_SUM = 0.7f; // the first and last are seconds
constexpr float DELAY_WHEN_FULL = 0.06f; // seconds: nobody counts coins for which there is no room

Path WayAlong(const Object& points) {
    std::vector<Vec3> places;
    for (size_t i = 0; i < points.ChildCount(); ++i)
        places.push_back(points.Child(i).Position());
    return Path::Through(places);
}

// --- In a level

void LoadPictures(const LevelPlay&, WonLevel& won) {
    if (won.Brought(GoldPiggyBankManager::COINS) > 0)
        App().pictures->Preload("piggy");
}

void ShowBeforeWinScreen(const WonLevel& won, LevelNews::Shows& shows) {
    const bool isInHurry = App().clock.timeScale > 1;
    if (won.Brought(GoldPiggyBankManager::COINS) < 1 || isInHurry)
        return;
    const auto isOver = std::make_shared<bool>(false);
    App()
        .templates.Make("piggy_bank/CoinEffect")
        ->Get<PiggyBankCoinEffectUI>()
        ->ShowCoinEffect(GoldBank().IsPiggyBankFull(), [isOver] { *isOver = true; });
    shows.push_back([isOver] { return *isOver || !PiggyBankCoinEffectUI::HasInstance(); });
}

/// On the win screen, where a video may multiply them.
void AddReward(const WonLevel& won, std::vector<WinReward>& rewards) {
    const int coins = won.Brought(GoldPiggyBankManager::COINS);
    const bool isNewest = UnlockManager::MaxLevelUnlocked() == won.level + 1;
    if (coins < 1 || !isNewest || !GoldPiggyBankManager::IsUnlocked() || GoldBank().IsFreePiggyBank() ||
        GoldBank().IsOnlyPiggyFull())
        return;
    rewards.push_back({.picture = App().pictures->Find("stakes/piggy"),
                       .count = "+" + std::to_string(coins),
                       .name = TextStrings::Get(rowIds::ID_PIGGY_BANK),
                       .amount = coins,
                       .areCoins = true,
                       .most = coins + GoldBank().MaxCoinToCollect() - GoldBank().CollectedCoin(),
                       .giveMore = [](int more) { GoldBank().AddCoins(more); }});
}

/// Only what a win would add: the bank keeps what is in it.
void AddStake(std::vector<LevelStake>& stakes) {
    const int room = GoldBank().MaxCoinToCollect() - GoldBank().CollectedCoin();
    const int coins =
        std::min(GoldPiggyBankManager::CoinsFor(GameplayController::Instance()->Play().GetStar()), room);
    if (GoldPiggyBankManager::IsUnlocked() && GlobalData::Level() == UnlockManager::MaxLevelUnlocked() &&
        !GoldBank().IsFreePiggyBank() && coins > 0)
        stakes.push_back({App().pictures->Find("stakes/piggy"), rowIds::ID_COINS, coins});
}

void AddFirstTryReward(std::vector<Picture>& rewards) {
    if (GoldPiggyBankManager::IsUnlocked() && !GoldBank().IsFreePiggyBank())
        rewards.push_back(App().pictures->Find("stakes/piggy"));
}

} // namespace

void PiggyBankCoinEffectUI::JoinLevels() {
    PreLevelPopUp::FirstTryRewards.Add(AddFirstTryReward);
    LevelNews::Kept.Add(LoadPictures);
    LevelNews::BeforeWinScreen.Add(ShowBeforeWinScreen);
    LevelNews::Rewards.Add(AddReward);
    LevelNews::AtStake.Add(AddStake);
}

// --- The show

void PiggyBankCoinEffectUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PiggyBankCoinEffectUI, bank, shade, message, rewardCoinsObj, fullPiggyBankObj,
                     emptyPiggyBankObj, hostSkeleton, coinMovers, emptyBankPath, fullBankPath, messageTxt,
                     messageTxtInBanner, progressBarTxt, earnedCoins, coinAddTxt);
    m.Add("coinCollectPfx", &PiggyBankCoinEffectUI::coinCollectPfx);
    ORBRUSH_REQUIRED(m, PiggyBankCoinEffectUI, coinCollectPfxPosition, progressBarController);
    ORBRUSH_MEMBERS(m, PiggyBankCoinEffectUI, coinMoveDurationFull, coinMoveDurationEmpty, delayInCoins);
}

void PiggyBankCoinEffectUI::OnCreated() {
    ZibSingletonScene::OnCreated();
    LevelNews::MayHurry.Add(this, &PiggyBankCoinEffectUI::ForbidHurry);
}

void PiggyBankCoinEffectUI::ShowCoinEffect(bool isBankFull, std::function<void()> onComplete) {
    isPiggyBankFull = isBankFull;
    effectCompleteCallback = std::move(onComplete);
    maxCoins = GoldBank().MaxCoinToCollect();
    const bool isBeingFilled = GoldBank().IsFreePiggyBank() && !isBankFull;
    collectedCoins = isBeingFilled ? maxCoins - GoldBank().GetCoinsAdded() : GoldBank().CollectedCoin();
    earnedCoins->Set(std::to_string(GoldBank().GetCoinsAdded()));
    ShowCount();
    StartRoutine(Show());
}

void PiggyBankCoinEffectUI::ShowCount() {
    collectedCoins = std::clamp(collectedCoins, 0, maxCoins);
    progressBarController->SetCurValue(maxCoins > 0 ? float(collectedCoins) / float(maxCoins) : 0);
    progressBarTxt->Set(std::to_string(collectedCoins) + "/" + std::to_string(maxCoins));
}

Routine PiggyBankCoinEffectUI::Show() {
    isEeffctInProgress = true;
    PreferenceStore& store = *App().obscuredStore;
    const int seen = store.GetInt(PP_DISPLAY_INDEX);
    store.SetInt(PP_DISPLAY_INDEX, seen + 1);
    const int soon = collectedCoins + GoldBank().GetCoinsAdded();
    messageTxt->Set(TextStrings::Get(soon >= maxCoins       ? rowIds::ID_PIGGY_COLLECT_COINS
                                     : 2 * soon >= maxCoins ? rowIds::ID_PIGGY_FILL_FULL
                                                            : rowIds::ID_PIGGY_FILL_HALF));
    if (isPiggyBankFull && seen <= LAST_WITH_BANNER)
        messageTxtInBanner->Set(TextStrings::Get(rowIds::ID_PIGGY_FULL));

    shade->Show();
    message->Show();
    rewardCoinsObj->GetObject().SetActive(true);
    rewardCoinsObj->Show();
    (isPiggyBankFull ? fullPiggyBankObj : emptyPiggyBankObj)->SetActive(true);
    hostSkeleton->Play("Appear");
    co_await Seconds(LOOK_AT_HEAP);

    const size_t coins = std::min(size_t(GoldBank().GetCoinsAdded()), coinMovers.size());
    for (size_t i = 0; i < coins; ++i) {
        Launch(i);
        co_await Seconds(isPiggyBankFull ? DELAY_WHEN_FULL : delayInCoins);
    }
    rewardCoinsObj->CloseDisable();
    isEeffctInProgress = false;
    co_await Close();
}

void PiggyBankCoinEffectUI::Launch(size_t coin) {
    Object& mover = *coinMovers[coin];
    const Path way = WayAlong(isPiggyBankFull ? *fullBankPath : *emptyBankPath);
    mover.SetPosition(way.At(0));
    mover.SetActive(true);
    Tween(mover)
        .Move(way, (isPiggyBankFull ? coinMoveDurationFull : coinMoveDurationEmpty) / HURRY)
        .SetEase(isPiggyBankFull ? Ease::InOutCubic : Ease::InQuad)
        .OnComplete([this, coin] { Land(coin); });
}

void PiggyBankCoinEffectUI::Land(size_t coin) {
    coinMovers[coin]->SetActive(false);
    BaseManager::Instance()->PlayHigher(BaseManager::Instance()->sfxReward.coinAdded, int(coin), 0.6f);
    if (!isPiggyBankFull) {
        hostSkeleton->Play("Fill");
        if (coin == 1) {
            coinAddTxt->FindBelow("Sum")->Get<ZibText>()->Set("+" +
                                                              std::to_string(GoldBank().GetCoinsAdded()));
            coinAddTxt->SetActive(true);
        }
    }
    ++collectedCoins;
    ShowCount();
    coinCollectPfx.Copy(&*coinCollectPfxPosition);
}

Routine PiggyBankCoinEffectUI::Close() {
    co_await Seconds(LOOK_AT_SUM);
    message->Close();
    bank->CloseDisable();
    shade->Close([self = Ref<PiggyBankCoinEffectUI>(this)] {
        if (!self)
            return;
        if (self->effectCompleteCallback)
            self->effectCompleteCallback();
        self->GetObject().Destroy();
    });
}

} // namespace orbrush
