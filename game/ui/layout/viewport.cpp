#include "game/ui/layout/viewport.h"

#include "engine/draw/camera.h"

#include <limits>

namespace orbrush {

void ViewPortRectManager::Init() {
    ZibSingleton<ViewPortRectManager>::Init();
    CalculateViewPortRect();
    App().scenes.Loaded.Add(this, &ViewPortRectManager::OnSceneLoaded);
}

Vec2 ViewPortRectManager::ShownSize() {
    const Vec2 window = App().ScreenSize();
    const float ratio = window.y / window.x;
    if (ratio > TALLEST_PHONE + 0.001f)
        return {window.x, window.x * TALLEST};
    if (ratio < BROADEST)
        return {window.y / BROADEST, window.y};
    return window;
}

void ViewPortRectManager::CalculateViewPortRect(bool force) {
    if (position && size && !force)
        return;
    needAdjustment = ShownSize() != App().ScreenSize();
    const Vec2 shown = ShownSize(), window = App().ScreenSize();
    size = {shown.x / window.x, shown.y / window.y};
    position = (Vec2{1, 1} - *size) / 2;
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
