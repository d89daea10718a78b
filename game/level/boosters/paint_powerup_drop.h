#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"
#include "game/board/bubble.h"

#include <vector>

namespace orbrush {

/// A drop of paint that flies in a bow to a bubble, splashes and colours it.
///
///     drop->SetColorID(3);
///     drop->Throw(bubble);
class PaintPowerupDrop final : public Component {
public:
    std::vector<Picture> dropSprites, splashSprites; // by colour - 1
    float speed = 6;                                 // world units a second

    /// 1 to 7.
    int ColorID() const { return colorID + 1; }
    void SetColorID(int color);
    void Throw(BubbleRef bubble);

    void OnStep() override;
    static void Describe(Members& members);

private:
    void ApplyColor();

    int colorID = 0;
    BubbleRef target = NO_BUBBLE;
    float bow = 0; // to which side of the straight way, and how far
    bool isAlive = false;
};

} // namespace orbrush
