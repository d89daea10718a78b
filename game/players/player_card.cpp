#include "game/players/player_card.h"

#include "engine/base/random.h"
#include "game/core/store/random_name.h"

namespace orbrush {
namespace {
constexpr int FACES = 5; // that the invented ones share
} // namespace

PlayerCard PlayerCard::Invent(uint64_t seed) {
    Random random(seed);
    const std::string name = RandomNameUtil::GetRandomName(random);
    return {.id = "i" + std::to_string(seed), .name = name, .face = random.Range(0, FACES)};
}

} // namespace orbrush
