#pragma once

#include "engine/object/object.h"

namespace orbrush {

class LevelPlay;
class PlaneTweener;
class ZibText;

/// A few shots for a video, once in a level: a sign comes up when hardly any are left, and neither are
/// bubbles.
class FreeBubbles final : public Component {
public:
    static constexpr int VIDEO_ICON_ROW_REQUIRE = 5; // fewer shots, and fewer rows

    // --- Set in the template
    Ref<Object> videoIcon;
    Ref<PlaneTweener> freeBubblePopUp;
    Ref<ZibText> videoRewardText, videoRewardTextInPopUp;

    static void JoinLevels();
    void VideoIconClicked();
    void ShowAdAndGiveBubbles();
    void ClosePopUp();

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    static void Offer(LevelPlay& play);
    bool IsTime() const;

    int balls = 0;
    bool wasTaken = false;
};

} // namespace orbrush
