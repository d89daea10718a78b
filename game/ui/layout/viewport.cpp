#include "game/ui/layout/viewport.h"

#include "engine/draw/camera.h"

#include <limits>

namespace orbrush {

void ViewPortRectManager::Init() {
    ZibSingleton<ViewPortRectManager>::Init();
    CalculateViewPortRect();
    App().scenes.Loaded.Add(this, &ViewPortRectManager::OnSceneLoaded);
}

void ViewPortRectManager::CalculateViewPortRect(bool force) {
    if (position && size && !force)
        return;
    needAdjustment = false;
    const float ratio = App().AspectRatio();
    if (ratio > TALLEST_PHONE + 0.001f) {
        const float part = TALLEST / ratio;
        needAdjustment = true;
        position = {0, (1 - part) / 2};
        size = {1, part};
    } else if (ratio < BROADEST) {
        const float part = ratio / BROADEST;
        needAdjustment = true;
        position = {(1 - part) / 2, 0};
        size = {part, 1};
    }
}

void ViewPortRectManager::OnScreenResized() {
    const bool hadBars = needAdjustment;
    CalculateViewPortRect(true);
    SetCameraViewport();
    if (const Ref<Camera> main = Camera::Main(); main && hadBars && !needAdjustment)
        main->viewport = {0, 0, 1, 1};
}

void ViewPortRectManager::SetCameraViewport() {
    const Ref<Camera> main = Camera::Main();
    if (!needAdjustment || !main)
        return;
    if (!blackCam) {
        blackCam = &GetObject().Add<Camera>();
        blackCam->isMain = false;
        blackCam->depth = std::numeric_limits<float>::lowest();
        blackCam->layers = 0;
        blackCam->clearColor = {0, 0, 0, 1};
        blackCam->halfHeight = main->halfHeight;
    }
    main->viewport = {position->x, position->y, size->x, size->y};
}

} // namespace orbrush
