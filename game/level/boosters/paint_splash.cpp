#include "game/level/boosters/paint_splash.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/kinds/boost_type.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/boosters/paint_powerup_drop.h"
#include "game/level/gameplay_controller.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/sound/base_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<PaintSplash> PAINT_SPLASH("PaintSplash");

BubbleBoard& Board() {
    return Level().Play().board;
}
bool CanBePainted(int color) {
    return color >= 1 && color <= PaintSplash::COLORS;
}

} // namespace

void PaintSplash::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PaintSplash, mp_Popup, mp_Bottles);
    ORBRUSH_MEMBERS(m, PaintSplash, mp_BubblePointers, mp_Descriptions);
    ORBRUSH_REQUIRED(m, PaintSplash, descriptionBase, shade);
    m.Add("mp_paintDropTemplate", &PaintSplash::mp_paintDropTemplate);
    m.Operation("Set_PainterBucketID", &PaintSplash::Set_PainterBucketID);
}

/// With a single colour there is nothing to choose.
void PaintSplash::ActivateSplashBoost() {
    bubblesOfColor.assign(COLORS + 1, 0);
    for (const BubbleRef bubble : Board().getBubbleList())
        if (const int color = Board().Get(bubble).ID; CanBePainted(color))
            ++bubblesOfColor[size_t(color)];
    if (std::ranges::count_if(bubblesOfColor, [](int count) { return count > 0; }) < 2)
        return Level().boosters->PreLvlBoostActivated(BoostType::Splash);
    selectedColor = bucketColor = 0;
    Level().LockTouch(TouchLock::Paint);
    shade->SetActive(true);
    mp_Popup->GetObject().SetActive(true);
    mp_Popup->Show([this] { OpenTray(); });
}

void PaintSplash::OpenTray() {
    isColorTrayActive = true;
    for (int color = 1; color <= COLORS; ++color)
        mp_Bottles[size_t(color - 1)]->SetActive(bubblesOfColor[size_t(color)] > 0);
    descriptionBase->Show();
    ShowHint(0, 0);
}

void PaintSplash::ShowHint(size_t pointer, size_t description) {
    for (size_t i = 0; i < mp_BubblePointers.size(); ++i)
        mp_BubblePointers[i]->SetActive(i == pointer);
    for (size_t i = 0; i < mp_Descriptions.size(); ++i)
        mp_Descriptions[i]->SetActive(i == description);
}

void PaintSplash::OnStep() {
    if (!isColorTrayActive || bucketColor)
        return;
    for (const Touch& touch : App().input.Touches())
        if (touch.phase == TouchPhase::Began)
            SelectBubbleAt(Camera::Main()->PixelsToWorld(touch.position));
}

void PaintSplash::SelectBubbleAt(Vec2 touch) {
    const std::vector<BubbleRef>& bubbles = Board().getBubbleList();
    const auto hit = std::find_if(bubbles.rbegin(), bubbles.rend(), [&](BubbleRef bubble) {
        return (Level().view->PositionOf(bubble) - touch).Length() < TOUCH_REACH;
    });
    if (hit == bubbles.rend() || !CanBePainted(Board().Get(*hit).ID) || Board().Get(*hit).ID == selectedColor)
        return;
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxUI.button, 0.3f);
    selectedColor = Board().Get(*hit).ID;
    Level().view->Set_Highlight(selectedColor);
    OfferBottles();
}

/// Some of the other colours, from a random one on.
void PaintSplash::OfferBottles() {
    const int first = App().random.Range(0, COLORS);
    int offered = 0;
    for (int i = 0; i < COLORS; ++i) {
        const int color = (first + i) % COLORS + 1;
        const bool isOffered =
            offered < OFFERED_BOTTLES && color != selectedColor && bubblesOfColor[size_t(color)] > 0;
        mp_Bottles[size_t(color - 1)]->SetActive(isOffered);
        offered += isOffered;
    }
    ShowHint(offered == OFFERED_BOTTLES ? 2 : 1, 1);
}

void PaintSplash::Set_PainterBucketID(int color) {
    if (!selectedColor || bucketColor || !isColorTrayActive)
        return;
    bucketColor = color;
    isColorTrayActive = false;
    ShowHint(mp_BubblePointers.size(), mp_Descriptions.size());
    descriptionBase->CloseDisable();
    Level().view->Set_Highlight(0);
    StartRoutine(PaintBurstEffect());
}

Routine PaintSplash::PaintBurstEffect() {
    co_await Seconds(0.25);
    const Vec3 bottle = mp_Bottles[size_t(bucketColor - 1)]->Position();
    const std::vector<BubbleRef> bubbles = Board().getBubbleList();
    for (auto bubble = bubbles.rbegin(); bubble != bubbles.rend() && mp_MaxDropCount > 0; ++bubble) {
        const Bubble& b = Board().Get(*bubble);
        if (b.ID != selectedColor || b._positionY > Board().MinYSplash())
            continue;
        --mp_MaxDropCount;
        const Ref<Object> drop = mp_paintDropTemplate.Copy();
        drop->SetPosition(bottle);
        drop->Get<PaintPowerupDrop>()->SetColorID(bucketColor);
        drop->Get<PaintPowerupDrop>()->Throw(*bubble);
        co_await Seconds(mp_targetEffectDelay);
    }
    PaintCannon();
    co_await Seconds(1.25);
    mp_Popup->Close();
    shade->SetActive(false);
    co_await Seconds(0.5);
    Applied();
}

/// What is about to be shot must still be of use.
void PaintSplash::PaintCannon() {
    const LevelPlay& play = Level().Play();
    if (play.LoadedBubble() != NO_BUBBLE && IsColor(Board().Get(play.LoadedBubble()).ID))
        Board().SetBubbleColor(play.LoadedBubble(), bucketColor);
    if (play.WaitingBubble() != NO_BUBBLE && Board().Get(play.WaitingBubble()).ID == selectedColor)
        Board().SetBubbleColor(play.WaitingBubble(), bucketColor);
}

void PaintSplash::Applied() {
    Level().boosters->PreLvlBoostActivated(BoostType::Splash);
    Level().UnlockTouch(TouchLock::Paint);
}

} // namespace orbrush
