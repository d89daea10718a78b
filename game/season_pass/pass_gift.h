#pragma once

#include "engine/object/component.h"

namespace orbrush {

class Image;
class ZibText;
struct GiftReward;

/// One gift of the pass, with its number.
class PassGift final : public Component {
public:
    Ref<Image> icon;
    Ref<ZibText> count;

    void Show(const GiftReward& gift);
    static void Describe(Members& members);
};

} // namespace orbrush
