#include "game/ui/layout/viewport.h"

#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"
#include "game/ui/layout/blurred_scene.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/zib_loading.h"

#include <limits>

namespace orbrush {
namespace {
constexpr int BARS_LAYER = 30;
constexpr float FAR_AWAY = -1000; // where no other camera comes

/// Without anything over it.
bool IsSceneSeen() {
    return !FrostOverlay::HasPopUp() &&
           (!ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden());
}

} // namespace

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
    if (bars)
        StretchBars();
    filling.Stop();
    filling = StartRoutine(FillBars());
}

void ViewPortRectManager::OnSceneLoaded(Scene&, bool isAdded) {
    SetCameraViewport();
    if (isAdded)
        return;
    filling.Stop();
    filling = StartRoutine(FillBars());
}

/// Once for each scene, so that they cost nothing afterwards.
Routine ViewPortRectManager::FillBars() {
    constexpr float SETTLED = 0.3f, FADE = 0.5f;
    do { // while somebody draws at the window's edge it is resized again and again
        co_await Until(IsSceneSeen);
        co_await Seconds(SETTLED); // dialogs in a level stop the time
    } while (!IsSceneSeen());
    co_await EndOfFrame();
    const Ref<Camera> main = Camera::Main();
    if (!needAdjustment || !main || !blackCam)
        co_return;
    const Picture scene = BlurredScene(App().screen->Draw(), main->PictureArea());
    const Ref<Object> last = std::exchange(bars, &GetObject().AddChild("Bars"));
    bars->layer = BARS_LAYER;
    SpriteRenderer& picture = bars->Add<SpriteRenderer>();
    picture.sprite = scene;
    StretchBars();
    picture.order = last ? last->Get<SpriteRenderer>()->order + 1 : 0;
    picture.FadeTo(0, 0);
    picture.FadeTo(1, FADE);
    if (last)
        last->Destroy(FADE);
}

void ViewPortRectManager::StretchBars() {
    const Vec2 view = blackCam->ViewSize() * ART_UNITS, size = bars->Get<SpriteRenderer>()->sprite->Size();
    bars->SetLocalScale({view.x / size.x, view.y / size.y, 1});
}

void ViewPortRectManager::SetCameraViewport() {
    const Ref<Camera> main = Camera::Main();
    if (!needAdjustment || !main)
        return;
    if (!blackCam) {
        blackCam = &GetObject().Add<Camera>();
        blackCam->isMain = false;
        blackCam->depth = std::numeric_limits<float>::lowest();
        blackCam->layers = 1 << BARS_LAYER;
        GetObject().SetPosition({FAR_AWAY, 0, 0});
        blackCam->clearColor = {0, 0, 0, 1};
        blackCam->halfHeight = main->halfHeight;
    }
    main->viewport = {position->x, position->y, size->x, size->y};
}

} // namespace orbrush
