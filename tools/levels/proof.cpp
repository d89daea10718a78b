#include "tools/levels/proof.h"

namespace orbrush::levels {
namespace {

/// The same hand and eye, for somebody who can't bounce, swap or plan ahead.
PlayerSkill Blind(PlayerSkill skill) {
    skill.banks = 0;
    skill.swaps = skill.plansAhead = false;
    return skill;
}

} // namespace

Evidence Prove(const Board& board, Proof proof, int level, const PointRules& rules, int games, uint64_t seed) {
    bool isBlind = proof == Proof::BLIND;
    MapData with = board.ToMap(), without = isBlind ? with : board.ToCounterMap();
    auto need = [&](const MapData& mapData, const PlayerSkill& skill) {
        int count = skill.plansAhead ? games / 2 : games; // good players are slow, but much the same each time
        return MeanNeed(PlayMany(mapData, level, PLENTY, rules, skill, count, seed));
    };
    const PlayerSkill &good = PlayerSkill::GOOD, &average = PlayerSkill::AVERAGE;
    return {need(with, good), need(with, average), need(without, isBlind ? Blind(good) : good),
            need(without, isBlind ? Blind(average) : average)};
}

bool Matters(Proof proof, float factor) {
    return proof == Proof::HARMLESS ? factor <= 0.8f : factor >= 1.3f;
}

} // namespace orbrush::levels
