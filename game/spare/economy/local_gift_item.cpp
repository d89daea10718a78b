#include "game/spare/economy/local_gift_item.h"

#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/play_gift_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/global_data.h"

namespace orbrush {
namespace {
const ComponentName<LocalGiftItem> LOCAL_GIFT_ITEM("LocalGiftItem");
constexpr int FIRST_LEVEL = 9;
} // namespace

void LocalGiftItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LocalGiftItem, image, fallbackIcon, animation);
}

bool LocalGiftItem::IsReady() {
    return (AppConfig::TEST)() ||
           (UnlockManager::MaxLevelUnlocked() >= FIRST_LEVEL && PlayGiftManager::Instance()->IsAvailable());
}

void LocalGiftItem::OnEnabled() {
    if (!GlobalData::IsBonusWorldActive())
        return GetObject().SetActive(false);
    Show();
}

void LocalGiftItem::OnStep() {
    if (isGiftReady != IsReady())
        Show();
}

void LocalGiftItem::Show() {
    isGiftReady = IsReady();
    image->SetActive(isGiftReady);
    fallbackIcon->SetActive(!isGiftReady);
    isGiftReady ? animation->Play() : animation->Stop();
}

} // namespace orbrush
