#pragma once

#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

struct WonLevel;

/// Shares a photo of the screen. One stands beside each won level.
class ShareScreenshotButton final : public ZibButtonInteractable {
public:
    bool shareTextOnly = false;

    static void JoinLevels();
    void OnClick() override;
    static void Describe(Members& members);

private:
    static void OfferFor(const WonLevel& won);
    void ComeBack(const Picture& photo);
    void ShowAround(bool on);
    std::vector<Ref<Object>> notInPhoto; // itself, the way on, and what is offered
};

/// Another badge each time it is shown.
class ScreenshotBanner final : public Component {
public:
    std::vector<Picture> badges;

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
