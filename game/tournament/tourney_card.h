#pragma once

#include "engine/object/component.h"

namespace orbrush {

class Object;
class ZibText;

/// On the tournament's page, until there are tournaments: the level from which they are, or that they come.
class TourneyCard final : public Component {
public:
    Ref<ZibText> words;
    Ref<Object> lock;

    static void JoinMap();
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
