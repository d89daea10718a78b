#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"

#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// The event that a tester has started, on the page of the events.
class LiveEventCard final : public Component {
public:
    Ref<Image> picture;
    Ref<ZibText> title;
    std::vector<Picture> pictures; // by LiveEvent

    void ShowInfo();
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
