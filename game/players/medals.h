#pragma once

#include "engine/object/component.h"

#include <cstdint>

namespace orbrush {

class Image;
class ZibText;

/// One of them, grey until the player has it.
class AchievementMedal final : public Component {
public:
    Ref<Image> picture;
    Ref<ZibText> level;
    Ref<Object> done;
    static void Describe(Members& members);
};

/// The achievements of the games service, which come by the highest level that was won.
class MedalGrid final : public Component {
public:
    Ref<AchievementMedal> medal; // copied for each

    void Show(int64_t highestLevel);
    static void Describe(Members& members);
};

} // namespace orbrush
