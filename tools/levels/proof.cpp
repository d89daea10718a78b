#include "tools/levels/proof.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// The same hand and eye, for somebody who can't bounce, swap or plan ahead.
PlayerSkill Blind(PlayerSkill skill) {
    skill.banks = 0;
    skill.swaps = skill.plansAhead = false;
    return skill;
}

} // namespace

Evidence Prove(const MapData& with, const MapData& without, Proof proof, int level, const PointRules& rules,
               int games, uint64_t seed) {
    constexpr float ENOUGH = 3; // times the shots: nobody needs to know how much worse it gets
    bool isBlind = proof == Proof::BLIND;
    auto need = [&](const MapData& mapData, const PlayerSkill& skill, int shots) {
        int count =
            skill.plansAhead ? games / 2 : games; // good players are slow, but much the same each time
        return MeanNeed(PlayMany(mapData, level, shots, rules, skill, count, seed));
    };
    Evidence evidence{need(with, PlayerSkill::GOOD, PLENTY), need(with, PlayerSkill::AVERAGE, PLENTY)};
    auto needWithout = [&](const PlayerSkill& skill, float before) {
        int shots = std::min(PLENTY, int(std::ceil(before * ENOUGH)));
        return need(without, isBlind ? Blind(skill) : skill, shots);
    };
    evidence.goodWithout = needWithout(PlayerSkill::GOOD, evidence.good);
    evidence.averageWithout = needWithout(PlayerSkill::AVERAGE, evidence.average);
    return evidence;
}

Evidence Prove(const Board& board, Proof proof, int level, const PointRules& rules, int games,
               uint64_t seed) {
    MapData with = board.ToMap();
    return Prove(with, proof == Proof::BLIND ? with : board.ToCounterMap(), proof, level, rules, games, seed);
}

bool Matters(Proof proof, float factor) {
    return proof == Proof::HARMLESS ? factor <= 0.8f : factor >= 1.3f;
}

} // namespace orbrush::levels
