#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Leafs through all languages of the game.
class LanguagesPage : public Component {
public:
    void OnCreated() override;
    void Next() { Turn(1); }
    void Previous() { Turn(-1); }
    static void Describe(Members& members);

private:
    void Turn(int by);
};

} // namespace orbrush
