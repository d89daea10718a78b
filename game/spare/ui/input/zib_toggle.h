#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"

namespace orbrush {

class Image;
class Toggle;

/// Shows another picture, or another object, while the toggle beside it is on.
class ZibToggle : public Component {
public:
    Picture on, off;
    Ref<Image> valueImage; // wears them; without it one of the objects below is shown
    Ref<Object> onObj, offObj;

    virtual void SetToggle(bool value);
    void Flip();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    Ref<Toggle> myToggle;
};

} // namespace orbrush
