#pragma once

#include "engine/object/object.h"

namespace orbrush {

class Image;

/// Shows what another image shows.
class DuplicateImage final : public Component {
public:
    Ref<Image> referenceImage;
    Ref<Image> selfImage; // its own unless set

    void Set();
    void UpdateReferenceImage(const Object& obj);

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
