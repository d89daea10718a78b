#include "game/gifts/free_gift_ui.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/economy/gifts/gift_box.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/video_gift.h"
#include "game/gifts/local_gift_widget.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/countdown_timer.h"

namespace orbrush {
namespace {
constexpr const char* LOCAL_GIFT_DOUBLE_UP = "LocalGift_DoubleUp";
const ComponentName<FreeGiftUI> FREE_GIFT_UI("FreeGiftUI");
} // namespace

void FreeGiftUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FreeGiftUI, tween, giftBoxes, boxButtons, closeButton, doubleUp, countdownTimer, hint,
                     headerText);
    m.Operation("OnCollectReward", &FreeGiftUI::OnCollectReward);
    m.Operation("OnDoubleUp", &FreeGiftUI::OnDoubleUp);
    m.Operation("Close", &FreeGiftUI::CloseNow);
}

// --- It comes and goes

void FreeGiftUI::Show(float time, Ref<LocalGiftWidget> from) {
    localGiftUI = from;
    Clean();
    headerText->Set(TextStrings::Get(rowIds::ID_FREE_GIFT));
    AdvManager::HasRewardedVideo(); // has one loaded until it is wanted
    tween->showTime = time;
    tween->Show([this] { StartRoutine(SpawnBoxes()); });
}

void FreeGiftUI::Close(float time) {
    StopRoutines();
    tween->closeTime = time;
    tween->Close();
}

void FreeGiftUI::OnDisabled() {
    StopRoutines();
}

void FreeGiftUI::Clean() {
    isCollecting = false;
    for (const Ref<GiftBox>& box : giftBoxes)
        box->Reset();
    LetChoose(false);
    closeButton->GetObject().SetActive(true);
    doubleUp->SetActive(false);
    hint->SetActive(false);
}

// --- The choice

void FreeGiftUI::LetChoose(bool on) {
    for (const Ref<ZibButtonInteractable>& button : boxButtons)
        button->SetInteractable(on);
}

Routine FreeGiftUI::SpawnBoxes() {
    co_await Seconds(0.05f);
    for (size_t i = 0; i < giftBoxes.size(); ++i) {
        giftBoxes[i]->SetReward(localGiftUI->Rewards().at(i));
        giftBoxes[i]->Spawn(0.85f + 0.2f * float(i)); // they don't shake in step
        co_await Seconds(0.15f);
    }
    LetChoose(true);
    hint->SetActive(true);
}

void FreeGiftUI::OnCollectReward(int box) {
    if (std::exchange(isCollecting, true))
        return;
    LetChoose(false);
    hint->SetActive(false);
    closeButton->GetObject().SetActive(false);
    doubleGift = localGiftUI->GiveSelectedGift(size_t(box));
    StartRoutine(OpenChosen(size_t(box)));
}

Routine FreeGiftUI::OpenChosen(size_t chosen) {
    constexpr float MARVEL = 0.7f; // seconds, before it flies off
    const Ref<GiftBox> box = giftBoxes.at(chosen);
    co_await box->Open(true);
    co_await Seconds(MARVEL);
    GiftManager::Instance()->GivePending(doubleGift, box->reward->GetObject().Position());
    box->HideReward();
    co_await Until([] { return !GiftUI::HasInstance() || GiftUI::Instance()->IsNotAwardingGift(); });

    for (const Ref<GiftBox>& other : giftBoxes)
        if (other != box)
            other->ShowUncollectedReward();
    co_await Seconds(LOOK_TIME);
    if (AdvManager::HasRewardedVideo()) {
        for (const Ref<GiftBox>& each : giftBoxes) // what can be doubled is what there is to see
            each == box ? each->ShowReward() : each->HideReward();
        closeButton->GetObject().SetActive(true);
        headerText->Set(TextStrings::Get(rowIds::ID_DOUBLEUP_INFO));
        doubleUp->SetActive(true);
        countdownTimer->StartTimer(DOUBLE_UP_TIME, nullptr);
        co_await Seconds(DOUBLE_UP_TIME);
    }
    CloseNow();
}

// --- The same once more

void FreeGiftUI::OnDoubleUp() {
    countdownTimer->Stop();
    Close(0);
    VideoGift::Watch({LOCAL_GIFT_DOUBLE_UP}, doubleGift,
                     [](const GiftReward& won) { GiftManager::Instance()->GivePending(won); });
}

} // namespace orbrush
