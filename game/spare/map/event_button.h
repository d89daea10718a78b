#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

/// Stood for all live events once. Whoever switches it on gets the quests' button, which has its place.
class EventButton final : public ZibButtonInteractable {
public:
    Ref<Object> QuestButton;

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
