#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// On what is only for players who see advertisements: "Every purchase removes them".
class NoAdsObjectOnly final : public Component {
public:
    bool disableOnly = false; // it may come back

    void OnCreated() override;
    void OnEnabled() override { Check(); }
    static void Describe(Members& members);

private:
    void Check();
};

} // namespace orbrush
