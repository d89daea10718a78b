#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ProgressBar;
class TweenMe;
class ZibText;

/// The player's stars, of all that there are up to the end of the region in which they play.
class TotalStarButton final : public Component {
public:
    Ref<ProgressBar> progressBar;
    Ref<TweenMe> tweenMe;
    Ref<ZibText> starTxt;

    static int TotalLevels(); // in stars
    static int GetStarCountForRegion(int level);

    void Show();
    void Close();

    static void Describe(Members& members);
};

} // namespace orbrush
