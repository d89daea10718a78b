#include "game/players/player_card.h"

#include "engine/base/random.h"
#include "game/core/store/random_name.h"
#include "game/players/customization_data.h"

#include <algorithm>

namespace orbrush {

PlayerCard PlayerCard::Invent(uint64_t seed) {
    Random random(seed);
    const std::string name = RandomNameUtil::GetRandomName(random);
    const CustomizationData& looks = CustomizationData::Instance();
    const int face = random.Range(0, int(looks.FreeAvatars.size()));
    // The lower of two: the dear ones are rare.
    const int frame = std::min(random.Range(0, int(looks.FramesData.size())),
                               random.Range(0, int(looks.FramesData.size())));
    return {.id = "i" + std::to_string(seed),
            .name = name,
            .face = looks.FreeAvatars.at(size_t(face)).uniqueid,
            .frame = looks.FramesData.at(size_t(frame)).uniqueid};
}

} // namespace orbrush
