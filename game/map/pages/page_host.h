#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// A friend who stands below the cards of a page, as long as they leave room.
class PageHost final : public Component {
public:
    Ref<Object> cards, host;

    void OnStep() override;
    static void Describe(Members& members);
};

} // namespace orbrush
