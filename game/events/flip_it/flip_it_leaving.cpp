#include "game/events/flip_it/flip_it_leaving.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/random.h"
#include "game/economy/item_manager.h"
#include "game/events/flip_it/flip_it_manager.h"
#include "game/events/flip_it/flip_it_question.h"
#include "game/events/flip_it/flipit_card.h"
#include "game/map/map_pop_ups.h"
#include "game/services/adv_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<FlipItContinuePopup> CONTINUE("FlipItContinuePopup");
const ComponentName<FlipItWinPopup> LEAVE("FlipItWinPopup");
const ComponentName<FlipItMegaRewardUI> GRAND_PRIZE("FlipItMegaRewardUI");

void Open(const std::string& popUp) {
    MapPopUps::Show(ZibAssetBundleManager::Instance()->GetFlipItPopup(popUp));
}

} // namespace

// --- After the skull

void FlipItContinuePopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItContinuePopup, tweener, priceText, videoBtn, flipitGifts);
    m.Operation("ContinueVideo", &FlipItContinuePopup::ContinueVideo);
    m.Operation("ContinueBuy", &FlipItContinuePopup::ContinueBuy);
    m.Operation("CloseConfirmation", &FlipItContinuePopup::CloseConfirmation);
}

void FlipItContinuePopup::Open() {
    Flip().OfferContinue();
    orbrush::Open("FlipItContinuePopup");
}

void FlipItContinuePopup::OnEnabled() {
    ItemManager::GemsChanged.Add(this, &FlipItContinuePopup::SetContinuePriceValue);
    AdvManager::VideosChanged.Add(this, &FlipItContinuePopup::ShowVideoButton);
    if (!Flip().Run())
        return;
    FlipItGift::ShowCollected(flipitGifts, Flip().Run()->Collected());
    SetContinuePriceValue();
    ShowVideoButton();
}

void FlipItContinuePopup::SetContinuePriceValue() {
    constexpr Color RED{1, 0, 0, 1};
    const int price = Flip().GetContinuePrice();
    priceText->Set(std::to_string(price));
    priceText->SetColor(ItemManager::Gems() >= price ? Color() : RED);
}

void FlipItContinuePopup::ShowVideoButton() {
    videoBtn->SetActive(AdvManager::HasRewardedVideo() && Flip().Run() && Flip().Run()->ContinueCount == 1);
}

void FlipItContinuePopup::ContinueVideo() {
    const Ref<FlipItContinuePopup> self(this);
    const auto close = [self] {
        if (self)
            self->tweener->Close();
    };
    AdvManager::ShowRewardedVideo(
        {"FlipIT", "FlipItContinuePopup"}, close, nullptr, [] { Flip().Continue(); },
        [self] { return bool(self); });
}

void FlipItContinuePopup::ContinueBuy() {
    Flip().ReportContinuePress();
    const int price = Flip().GetContinuePrice();
    if (ItemManager::Gems() < price)
        return PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "FlipIt");
    AskAtTable(TextStrings::GetFmt(rowIds::ID_FLIP_IT_CONTINUE_CONFIRMATION, price), rowIds::ID_CONTINUE,
               "icons/coin_large", [me = Ref<FlipItContinuePopup>(this)] {
                   if (Flip().PayContinue() && me)
                       me->tweener->Close();
               });
}

void FlipItContinuePopup::CloseConfirmation() {
    AskAtTable(TextStrings::Get(rowIds::ID_FLIP_IT_EXIT_CONFIRMATION), rowIds::ID_LEAVE,
               "events/flip_it/skull", [me = Ref<FlipItContinuePopup>(this)] {
                   if (me)
                       me->tweener->Close();
                   Flip().GiveUp();
               });
}

// --- Leaving in time

void FlipItWinPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItWinPopup, tweener, closeBtn, flipitGifts, description);
    m.Operation("Claim", &FlipItWinPopup::Claim);
}

void FlipItWinPopup::Open() {
    orbrush::Open("FlipItCongratulationPopup");
}

void FlipItWinPopup::OnEnabled() {
    constexpr int FEW = 6, MANY = 16;
    using enum rowIds;
    if (!Flip().Run())
        return;
    const int tier = Flip().Run()->CurrentTier;
    closeBtn->SetActive(!Flip().Run()->IsWon());
    FlipItGift::ShowCollected(flipitGifts, Flip().Run()->Collected());
    description->Set(TextStrings::Get(
        Flip().Run()->IsWon() ? ID_FLIPIT_CLAIM_INFO
        : tier < FEW          ? ID_LEAVE_CONFIRMATION_1
        : tier < MANY
            ? ZibRandom::pickRandom(ID_LEAVE_CONFIRMATION_2, ID_LEAVE_CONFIRMATION_3, ID_LEAVE_CONFIRMATION_4)
            : ZibRandom::pickRandom(ID_LEAVE_CONFIRMATION_5, ID_LEAVE_CONFIRMATION_6,
                                    ID_LEAVE_CONFIRMATION_7)));
}

void FlipItWinPopup::Claim() {
    Flip().Leave([this](const std::vector<GiftReward>& collected) {
        GiftManager::Instance()->GiveGiftsInBurst(collected, GiftPositions());
    });
    tweener->Close();
}

std::vector<GiftManager::StartPosition> FlipItWinPopup::GiftPositions() const {
    std::vector<GiftManager::StartPosition> places;
    for (const Ref<FlipItGift>& gift : flipitGifts)
        places.emplace_back(gift->GetObject().Position());
    return places;
}

// --- The grand prize

void FlipItMegaRewardUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItMegaRewardUI, tweener, closedGift, openGift, claimBtn);
    m.Operation("Claim", &FlipItMegaRewardUI::Claim);
}

void FlipItMegaRewardUI::Open() {
    orbrush::Open("FlipItWinPopup");
}

void FlipItMegaRewardUI::OnEnabled() {
    closedGift->SetActive(true);
    openGift->SetActive(false);
    claimBtn->SetActive(true);
}

void FlipItMegaRewardUI::Claim() {
    claimBtn->SetActive(false);
    closedGift->SetActive(false);
    openGift->SetActive(true);
    GiftManager::Instance()->GivePending(Flip().GrandPrize(), closedGift->Position(),
                                         [me = Ref<FlipItMegaRewardUI>(this)] {
                                             if (!me)
                                                 return;
                                             me->tweener->Close();
                                             FlipItWinPopup::Open();
                                         });
}

} // namespace orbrush
