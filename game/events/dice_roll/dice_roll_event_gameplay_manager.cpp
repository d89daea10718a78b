#include "game/events/dice_roll/dice_roll_event_gameplay_manager.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/events/dice_roll/dice_roll.h"
#include "game/events/dice_roll/dice_roll_board.h"
#include "game/events/dice_roll/dice_roll_board_player.h"
#include "game/events/dice_roll/dice_roll_pan_zoom_camera.h"
#include "game/events/dice_roll/dice_throw.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {
const ComponentName<DiceRollEventGameplayManager> MANAGER("DiceRollEventGameplayManager");
// Seconds.
constexpr float LOOK_AT_VALUE = 0.5f, DICE_COMES_OR_GOES = 0.4f, BEFORE_JUMP = 0.5f, SHAKES = 0.25f;
constexpr float LOOK_AT_PAWN = 0.2f, LOOK_AT_GIFT = 1, LOOK_AT_SHOTS = 3;
constexpr float SHAKE_WIDTH = 12; // units

} // namespace

void DiceRollEventGameplayManager::Describe(Members& m) {
    using Self = DiceRollEventGameplayManager;
    Component::Describe(m);
    m.Add("diceRoll", &Self::diceRoll).Required();
    m.Add("dice", &Self::dice).Required();
    m.Add("shadow", &Self::shadow).Required();
    m.Add("dust", &Self::dust).Required();
    m.Add("diceRollBoard", &Self::diceRollBoard).Required();
    m.Add("player", &Self::player).Required();
    m.Add("diceRollObjectForMovement", &Self::diceRollObjectForMovement).Required();
    m.Add("fox", &Self::fox).Required();
    m.Add("extraMovesRewardObject", &Self::extraMovesRewardObject).Required();
}

void DiceRollEventGameplayManager::Begin() {
    diceTween.Cancel();
    dice->SetLocalScale(1);
    dust->SetActive(true);
    extraMovesRewardObject->SetActive(false);
    player->Put(DiceThrow::PlayerPosition());
    ReleaseCamera(true);
}

/// The higher it is, the smaller is its shadow.
void DiceRollEventGameplayManager::OnLateStep() {
    shadow->SetLocalScale(1 - 0.35f * diceRoll->Height());
}

void DiceRollEventGameplayManager::ReleaseCamera(bool on) {
    diceRollObjectForMovement->canMoveCamera = on;
    diceRollBoard->canShowSpeechBubble = on;
    diceRollBoard->CloseSpeechBubble();
}

void DiceRollEventGameplayManager::WaitAndDiceActiveOrHide(bool on) {
    diceTween.Cancel();
    diceTween =
        Tween(*dice).Scale(on ? 1.0f : 0.0f, DICE_COMES_OR_GOES).SetEase(on ? Ease::OutBack : Ease::InBack);
}

Routine DiceRollEventGameplayManager::Play(DiceThrow thrown) {
    ReleaseCamera(false);
    diceRollObjectForMovement->SetCameraToPawn(player->GetObject().AnchoredPosition(), LOOK_AT_PAWN);
    co_await Roll(thrown.value);
    WaitAndDiceActiveOrHide(false);
    co_await player->MovePlayer(thrown.landings.front());
    for (size_t i = 1; i < thrown.landings.size(); ++i) {
        co_await Seconds(BEFORE_JUMP);
        Shake(thrown.landings[i - 1]);
        co_await Seconds(SHAKES);
        co_await player->Jump(thrown.landings[i]);
    }
    co_await ShowReward(std::move(thrown));
    ReleaseCamera(true);
}

Routine DiceRollEventGameplayManager::Roll(int value) {
    diceTween.Cancel();
    dice->SetLocalScale(1);
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxDiceRoll.diceRoll, 1);
    diceRoll->RollDice(value);
    dust->SetActive(false);
    co_await Seconds(DiceRoll::TIME * DiceRoll::LANDS);
    dust->SetActive(true);
    co_await Seconds(DiceRoll::TIME * (1 - DiceRoll::LANDS) + LOOK_AT_VALUE);
}

void DiceRollEventGameplayManager::Shake(int index) {
    Object& stall = diceRollBoard->At(index).GetObject();
    const Vec2 rest = diceRollBoard->PlaceOf(index);
    Tween(stall)
        .Value(1.0f, 0.0f, SHAKES,
               [&stall, rest](float) {
                   const auto some = [] { return SHAKE_WIDTH * (2 * App().random.Unit() - 1); };
                   stall.SetAnchoredPosition(rest + Vec2(some(), some()));
               })
        .OnComplete([&stall, rest] { stall.SetAnchoredPosition(rest); });
}

/// It is the player's already.
Routine DiceRollEventGameplayManager::ShowReward(DiceThrow thrown) {
    if (thrown.gift) {
        GiftManager::Instance()->GivePending(*thrown.gift, player->GetObject().Position());
        fox->Play("Win");
        fox->PlayNext("Idle", true);
        co_await Seconds(LOOK_AT_GIFT);
        co_await Until(GiftUI::HasLanded); // the bar lies on the button for the next throw
    } else if (thrown.shots > 0) {
        extraMovesRewardObject->SetActive(true);
        fox->Play("Win");
        fox->PlayNext("Idle", true);
        co_await Seconds(LOOK_AT_SHOTS);
        extraMovesRewardObject->SetActive(false);
    }
}

} // namespace orbrush
