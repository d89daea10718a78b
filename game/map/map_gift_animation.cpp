#include "game/map/map_gift_animation.h"

#include "engine/motion/particles/particles.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/motion/tween.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"

namespace orbrush {
namespace {

const ComponentName<MapGiftAnimation> MAP_GIFT_ANIMATION("MapGiftAnimation");

constexpr float FADE_TIME = 0.3f, OPEN_TIME = 2; // seconds
constexpr Vec3 ABOVE_BOX{0, 1.1f, 0};

} // namespace

void MapGiftAnimation::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MapGiftAnimation, boxAnim, overlay);
    m.Add("blastPFX", &MapGiftAnimation::blastPFX);
}

void MapGiftAnimation::StartGiftAnimation(const GiftReward& reward, std::function<void()> onComplete,
                                          const std::string& box) {
    PendingGifts::Add({reward});
    OpenPending({reward}, std::move(onComplete), box);
}

void MapGiftAnimation::OpenPending(std::vector<GiftReward> gifts, std::function<void()> onComplete,
                                   const std::string& box) {
    boxAnim->figure = box;
    StartRoutine(Open(std::move(gifts), std::move(onComplete)));
}

Routine MapGiftAnimation::Open(std::vector<GiftReward> gifts, std::function<void()> onComplete) {
    overlay->SetActive(true);
    Tween(overlay).Alpha(1, FADE_TIME);
    boxAnim->Rebuild();
    boxAnim->Play("Open");
    co_await Seconds(boxAnim->DurationOf("Open"));

    HandOut(std::move(gifts), std::move(onComplete));
    boxAnim->Play("Opened");
    co_await Seconds(OPEN_TIME);

    Tween(overlay).Alpha(0, FADE_TIME);
    co_await Seconds(FADE_TIME);
    overlay->SetActive(false);
}

void MapGiftAnimation::HandOut(std::vector<GiftReward> gifts, std::function<void()> onComplete) {
    GiftManager::Instance()->GivePending(std::move(gifts), boxAnim->GetObject().Position() + ABOVE_BOX,
                                         std::move(onComplete));
    if (blastPFX)
        blastPFX->Play();
}

} // namespace orbrush
