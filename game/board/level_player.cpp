#include "game/board/level_player.h"

#include <algorithm>

namespace orbrush {

const PlayerSkill PlayerSkill::GOOD{"good", 0.4f, 0.97f, 1.0f, 1.0f, true, true, true};
const PlayerSkill PlayerSkill::AVERAGE{"average", 1.2f, 0.75f, 0.7f, 0.4f, true, true, false};
const PlayerSkill PlayerSkill::CARELESS{"careless", 2.0f, 0.5f, 0.5f, 0.0f, false, false, false};

namespace {
constexpr float VICTORY = 500; // what a shot that wins is worth
}

void LevelPlayer::Play(LevelPlay& play) {
    play.FinishTurn();
    while (play.CanShoot())
        PlayTurn(play);
}

void LevelPlayer::PlayTurn(LevelPlay& play) {
    Choice choice = ChooseShot(play);
    if (choice.swap)
        play.SwapCannonBubbles();
    play.PlayTurn(choice.angle + Normal() * skill.aimError);
}

void LevelPlayer::FindWays(const LevelPlay& play) {
    constexpr float STEP = 1.75f;
    if (ways && cannon == play.Get().cannon)
        return;
    cannon = play.Get().cannon;
    std::vector<Way> sweep;
    for (float angle = LevelPlay::MIN_ROTATION_ANGLE; angle <= LevelPlay::MAX_ROTATION_ANGLE; angle += STEP)
        sweep.push_back({angle, play.board.FlyFreely(cannon, play.VelocityOf(angle))});
    ways = std::make_shared<const std::vector<Way>>(std::move(sweep));
}

/// Sweeps the aim over the board and notes each cell that a shot can reach, with the widest way there.
void LevelPlayer::FindTargets(const LevelPlay& play) {
    FindWays(play);
    targets.clear();
    const int id = play.board.Get(play.LoadedBubble()).ID;
    // What two shots hit, the one between them hits as well.
    landings.resize(ways->size());
    for (size_t i = 0; i < ways->size(); i += 2)
        landings[i] = play.board.PredictLanding(id, (*ways)[i].flight);
    for (size_t i = 1; i < ways->size(); i += 2) {
        const BubbleBoard::Landing& left = landings[i - 1];
        const bool isBetween = i + 1 < ways->size() && left.lands && landings[i + 1].lands &&
                               left.cell == landings[i + 1].cell && left.bounces == landings[i + 1].bounces;
        landings[i] = isBetween ? left : play.board.PredictLanding(id, (*ways)[i].flight);
    }
    for (size_t i = 0; i < ways->size(); ++i) {
        const float angle = (*ways)[i].angle;
        const BubbleBoard::Landing& landing = landings[i];
        const bool isHidden = landing.cell.y >= play.board.FirstHiddenRow();
        if (!landing.lands || isHidden || (landing.bounces > 0 && skill.banks == 0))
            continue;
        if (!targets.empty() && targets.back().cell == landing.cell &&
            targets.back().bounces == landing.bounces)
            targets.back().to = angle;
        else
            targets.push_back({landing.cell, angle, angle, landing.bounces});
    }
    std::stable_sort(targets.begin(), targets.end(), [](const Target& x, const Target& y) {
        return x.to - x.from - float(x.bounces) * 2 > y.to - y.from - float(y.bounces) * 2;
    });
    std::vector<Target> widest;
    for (const Target& target : targets)
        if (std::none_of(widest.begin(), widest.end(),
                         [&](const Target& t) { return t.cell == target.cell; }))
            widest.push_back(target);
    targets.swap(widest);
}

LevelPlayer::Choice LevelPlayer::ChooseShot(const LevelPlay& play) {
    if (!trial)
        trial.emplace(play);
    FindTargets(play);
    const BubbleRef waiting = play.WaitingBubble();
    const bool canSwap = skill.swaps && waiting != NO_BUBBLE;
    const bool isSwapIdle = canSwap && play.board.Get(waiting).ID == play.board.Get(play.LoadedBubble()).ID;
    choices.assign(1, {random.Range(45.0f, 135.0f), false, -1e9f});
    for (const Target& target : targets) {
        if (random.Unit() > skill.sight * (target.bounces ? skill.banks : 1))
            continue;
        const float loaded = ValueOf(play, target, false);
        for (bool swap : {false, true}) {
            if (swap && !canSwap)
                continue;
            float value = swap && !isSwapIdle ? ValueOf(play, target, true) : loaded;
            value *= 1 + Normal() * (1 - skill.judgement);
            value += Normal() * (1 - skill.judgement) * 4;
            choices.push_back({(target.from + target.to) / 2, swap, value});
        }
    }
    std::stable_sort(choices.begin(), choices.end(),
                     [](const Choice& x, const Choice& y) { return x.value > y.value; });
    return skill.plansAhead ? PlanAhead(play) : choices.front();
}

/// Of the best few shots, the one after which the next is best as well.
LevelPlayer::Choice LevelPlayer::PlanAhead(const LevelPlay& play) {
    constexpr size_t CONSIDERED = 4;
    if (choices.front().value > VICTORY / 2)
        return choices.front(); // there is no next shot
    if (!follower) {
        PlayerSkill next = skill;
        next.plansAhead = false;
        follower = std::make_unique<LevelPlayer>(next, 0);
        follower->ways = ways;
        follower->cannon = cannon;
    }
    follower->random.Seed(random.Next());
    Choice best = choices.front();
    float bestValue = -1e9f;
    for (size_t i = 0; i < std::min(CONSIDERED, choices.size()); ++i) {
        *trial = play;
        trial->board.recordEvents = false;
        if (choices[i].swap)
            trial->SwapCannonBubbles();
        trial->PlayTurn(choices[i].angle);
        float value = choices[i].value + (trial->CanShoot() ? follower->ChooseShot(*trial).value * 0.8f : 0);
        if (value > bestValue) {
            best = choices[i];
            bestValue = value;
        }
    }
    return best;
}

float LevelPlayer::ValueOf(const LevelPlay& play, const Target& target, bool swap) {
    const BubbleBoard& board = play.board;
    int id = board.Get(swap ? play.WaitingBubble() : play.LoadedBubble()).ID;
    bool answers = !IsColor(id); // somebody around the cell will react to the shot
    int alike = 0, covered = 0;
    board.ForEachBubbleAround(target.cell, [&](BubbleRef neighbour) {
        const Bubble& n = board.Get(neighbour);
        bool matches = !n.isFreezed && (n.ID == id || n.special == DoubleWith(id));
        alike += matches;
        covered += IsColor(n.ID) && !matches;
        answers = answers || matches || n.ID > 7;
    });
    // A shot that pops nothing should at least prepare something, and cover little.
    float quiet = float(alike) * 1.5f - float(covered) * 0.7f - 2;
    if (!answers)
        return quiet;

    *trial = play;
    trial->board.recordEvents = false;
    if (swap)
        trial->SwapCannonBubbles();
    int before = int(board.getBubbleList().size());
    trial->PlayTurn((target.from + target.to) / 2);
    if (trial->Get().levelCleared)
        return VICTORY;
    int gone = before + 1 - int(trial->board.getBubbleList().size());
    if (gone <= 1)
        return quiet;
    int popped = trial->board.ChainCount;
    float value = float(skill.seesFalls ? gone : popped) + 2;
    value += 12 * float(trial->Get().currentSquirrel - play.Get().currentSquirrel);
    value += 2 * float(trial->ShotsLeft() + 1 - play.ShotsLeft());
    return value;
}

/// Roughly normal, with a spread of 1.
float LevelPlayer::Normal() {
    return (random.Unit() + random.Unit() + random.Unit() + random.Unit() - 2) * 1.732f;
}

} // namespace orbrush
