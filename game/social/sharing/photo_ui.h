#pragma once

#include "engine/draw/picture.h"
#include "game/core/singleton.h"

namespace orbrush {

class Image;
class PlaneTweener;

/// Takes a picture of the screen, shows it like a photo that was just taken, and shares it.
class PhotoUI final : public ZibSingletonSafe<PhotoUI> {
public:
    static constexpr float initialScale = 2.2f, scaleTweenTime = 0.9f, PAUSE = 0.15f; // seconds

    // --- Set in the template
    Ref<Image> myImageToShow;
    Ref<Object> frame; // as large as the picture wants, within the place that it has
    Ref<PlaneTweener> myTweener;
    Ref<Object> screenshotItems; // seen in the picture only

    /// Without a photo it shares a text at once.
    void Show(bool canSharePhoto);
    void Close();

    void Init() override;
    static void Describe(Members& members);

private:
    void HandleScreenCaptured(const Picture& picture);
    void Fit(const Picture& picture);
    void ShareNow();
    void OnSceneLoaded(Scene& scene, bool isAdded);

    Picture prevTex;
    bool isCapturing = false;
};

} // namespace orbrush
