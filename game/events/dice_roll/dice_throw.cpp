#include "game/events/dice_roll/dice_throw.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/economy/dice_tickets.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/dice_roll/dice_roll_plan.h"
#include "game/level/extra_shots.h"

#include <algorithm>

namespace orbrush {
namespace {

using StallKind = DiceRollStall::Kind;

constexpr int FIRST_VALUE = 4; // so that the first throw of all ends well
constexpr GiftType BOOSTERS[] = {GiftType::BOMB, GiftType::THUNDER, GiftType::COLORFUL, GiftType::FIREBALL};

PreferenceStore& Store() {
    return *App().obscuredStore;
}

bool IsUsable(GiftType booster) {
    const std::optional<BoostType> boost = ZibGiftExtensions::ToBoost(booster);
    return boost && UnlockManager::Instance()->IsUnlocked(*boost);
}

/// Once drawn, it stays the same on the whole board.
GiftType ReplacedBooster() {
    if (const int saved = Store().GetInt(DiceThrow::REPLACED_BOOSTER, -1);
        saved >= 0 && saved < int(std::size(BOOSTERS)) && IsUsable(BOOSTERS[saved]))
        return BOOSTERS[saved];
    std::vector<int> usable;
    for (int i = 0; i < int(std::size(BOOSTERS)); ++i)
        if (IsUsable(BOOSTERS[i]))
            usable.push_back(i);
    const int drawn = ZibRandom::pickRandom(usable);
    Store().SetInt(DiceThrow::REPLACED_BOOSTER, drawn);
    return BOOSTERS[drawn];
}

} // namespace

int DiceThrow::PlayerPosition() {
    return std::clamp(Store().GetInt(PLAYER_POSITION), 0, int(DiceRollPlan::Get().Stalls().size()) - 1);
}

const DiceRollStall& DiceThrow::StallAt(int place) {
    const DiceRollPlan& plan = DiceRollPlan::Get();
    const DiceRollStall& own = plan[place];
    if (own.kind != StallKind::Booster || IsUsable(own.booster))
        return own;
    const auto other = std::ranges::find(plan.Stalls(), ReplacedBooster(), &DiceRollStall::booster);
    return other == plan.Stalls().end() ? own : *other;
}

bool DiceThrow::IsFree() {
    return Store().GetBool(FREE_THROW);
}

void DiceThrow::GiveFreeThrow() {
    Store().SetBool(FREE_THROW, true);
}

bool DiceThrow::CanPay() {
    return IsFree() || DiceTickets::Count() > 0;
}

DiceThrow DiceThrow::Pay() {
    const bool isFirst = Store().GetInt(ROLL_COUNT) == 0;
    DiceThrow thrown;
    Store().Together([&] {
        if (IsFree())
            Store().SetBool(FREE_THROW, false);
        else
            DiceTickets::Spend();
        thrown = Settle(isFirst ? FIRST_VALUE : App().random.Range(1, 7));
    });
    return thrown;
}

DiceThrow DiceThrow::Force(int value) {
    return Settle(std::clamp(value, 1, 6));
}

DiceThrow DiceThrow::Settle(int value) {
    DiceThrow thrown{.value = value, .landings = DiceRollPlan::Get().Landings(PlayerPosition(), value)};
    Store().Together([&] {
        Store().SetInt(ROLL_COUNT, Store().GetInt(ROLL_COUNT) + 1);
        Store().SetInt(PLAYER_POSITION, thrown.landings.back());
        thrown.TakeReward();
    });
    return thrown;
}

void DiceThrow::TakeReward() {
    const int place = landings.back();
    const DiceRollStall& stall = StallAt(place);
    if (stall.kind == StallKind::Nothing || stall.kind == StallKind::Jump)
        return;
    if (stall.kind == StallKind::Shots)
        ExtraShots::KeepPrize(shots = stall.most);
    else if (stall.kind == StallKind::Coins)
        gift.emplace(GiftType::GEMS, App().random.Range(stall.least, stall.most + 1),
                     ReasonLabel::DiceRollReward);
    else
        gift.emplace(stall.booster, 1, ReasonLabel::DiceRollReward);
    if (gift)
        PendingGifts::Add({*gift});

    auto collected = ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(REWARDS_COLLECTED);
    if (std::ranges::find(collected, place) != collected.end())
        return;
    collected.push_back(place);
    ZibJsonConvert::SerializeObscuredPrefs(REWARDS_COLLECTED, collected);
}

} // namespace orbrush
