#include "game/gifts/local_gift_ui_pro.h"

#include "engine/draw/text.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/play_gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/local_analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<LocalGiftUIPro> LOCAL_GIFT_UI_PRO("LocalGiftUIPro");

std::string KeepPlaying() {
    return TextStrings::GetFmt(rowIds::ID_LOCAL_GIFT_IN,
                               PlayGiftManager::Instance()->GetRemainingTimeString());
}

} // namespace

void LocalGiftUIPro::Describe(Members& m) {
    LocalGiftWidget::Describe(m);
    ORBRUSH_REQUIRED(m, LocalGiftUIPro, timerText, anim, rotatingBG);
    m.Operation("ButtonClicked", &LocalGiftUIPro::ButtonClicked);
}

void LocalGiftUIPro::OnStarted() {
    isLocked = !(AppConfig::TEST)() && !IsUnlocked();
    GetObject().SetActive(!isLocked);
    ShowReady(false);
    ZibUpdate();
}

void LocalGiftUIPro::ShowReady(bool on) {
    rotatingBG->SetActive(on);
    on ? anim->Play() : anim->Stop();
}

void LocalGiftUIPro::ZibUpdate() {
    if (isGiftReady || isLocked)
        return;
    isGiftReady = PlayGiftManager::Instance()->IsAvailable();
    if (isGiftReady)
        ShowReady(true);
    timerText->SetText(isGiftReady ? TextStrings::Get(rowIds::ID_READY)
                                   : PlayGiftManager::Instance()->GetRemainingTimeString());
    if (countdown && !isGiftReady)
        countdown->descriptionTxt->Set(KeepPlaying());
}

void LocalGiftUIPro::ButtonClicked() {
    ZibFirebaseAnalytics::SendButtonHit("LocalGift", "MapButton");
    if (isGiftReady)
        AwardGift(0.3f);
    else
        countdown = ZibDialog::Instance()->Show({.text = KeepPlaying(),
                                                 .title = TextStrings::Get(rowIds::ID_TREASURE),
                                                 .showClose = true,
                                                 .icon = SpriteLoader::Instance()->others.giftBox});
}

GiftReward LocalGiftUIPro::GiveSelectedGift(size_t selected) {
    GiftReward given = LocalGiftWidget::GiveSelectedGift(selected);
    ShowReady(false);
    ZibUpdate();
    return given;
}

int LocalGiftUIPro::GetMyQuantity(GiftType type) const {
    if (type != GiftType::GEMS)
        return 1;
    return ZibRandom::pickRandom(
        GiftUI::IsFirstGift(ReasonLabel::LocalGift)     ? AppConfig::FirstGoldGift::GoldGiftLocal.Get()
        : LocalAnalytics::GetDollarsInAppPurchase() < 1 ? AppConfig::GoldGiftLocal_FreeUser.Get()
                                                        : AppConfig::GoldGiftLocal.Get());
}

} // namespace orbrush
