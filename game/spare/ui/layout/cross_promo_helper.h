#pragma once

#include "engine/object/object.h"

namespace orbrush {

class Image;

/// One background for two offers at the end of a level: there as long as one of them is.
class CrossPromoHelper : public Component {
public:
    Ref<Object> appPromoAdButton, winMenuRewardVideoButton;
    Ref<Image> bgImage;

    void RequireImage(bool isRequire);
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Check();
};

} // namespace orbrush
