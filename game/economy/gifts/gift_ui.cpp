#include "game/economy/gifts/gift_ui.h"

#include "engine/motion/tween.h"
#include "game/core/audio_source.h"
#include "game/core/log.h"
#include "game/core/store/preferences.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/move_me.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/services/adv_manager.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/widgets/top_bar.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<GiftUI> GIFT_UI("GiftUI");

constexpr float TO_HIGHLIGHT_TIME = 0.7f, TO_GRID_TIME = 0.8f; // seconds
constexpr float BAR_DELAY_IN_SEQUENCE = 0.75f;                 // likewise

void AskForAd(ReasonLabel reason) {
    switch (reason) {
    case ReasonLabel::QuestGift:
        AdvLocationManager::ShowAd(AdLocation::QUEST_COMPLETE, 1);
        break;
    case ReasonLabel::LocalGift:
        AdvLocationManager::ShowAd(AdLocation::LOCAL_GIFT, 1);
        break;
    case ReasonLabel::SpinWheelGift:
        AdvLocationManager::ShowAd(AdLocation::SPIN_WHEEL, 1);
        break;
    default:
        break;
    }
}

std::string FirstGiftKey(ReasonLabel reason) {
    return GiftUI::FIRST_GIFT_GIVEN_KEY + NameOf(reason);
}

void NoteFirstGift(const GiftReward& gift) {
    if (gift.type == GiftType::GEMS && GiftUI::IsFirstGift(gift.reason))
        ZibPlayerPrefs::SetBool(FirstGiftKey(gift.reason), true);
}

} // namespace

void GiftUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, GiftUI, gemMover, bombMover, colorfulMover, fireballMover, thunderMover,
                    diceRollTicketMover, plusFiveBubblesMover, gemDestination, bombDestination,
                    colorfulDestination, fireballDestination, thunderDestination, eventDestination,
                    diceRollTicketDestination, plusFiveBubblesDestination);
    ORBRUSH_REQUIRED(m, GiftUI, usualMover, usualDestination, highLightDest);
    ORBRUSH_MEMBERS(m, GiftUI, giftBoostUI, giftPiggyBank, giftTopBar, layover);
}

bool GiftUI::HasLanded() {
    if (!HasInstance())
        return true;
    const Ref<GiftUI> gifts = Instance();
    return gifts->IsNotAwardingGift() && !(gifts->giftBoostUI && gifts->giftBoostUI->GetObject().IsActive());
}

void GiftUI::OnCreated() {
    ZibSingletonScene::OnCreated();
    GiftManager::Instance(); // has the map ask for pending gifts
    if (layover)
        layover->GetObject().SetActive(false);
    if (ZibToast::HasInstance() && giftBoostUI)
        ZibToast::Instance()->giftBar = &giftBoostUI->GetObject();
}

/// Nobody's gifts have none.
GiftWay GiftUI::WayOf(GiftType type) const {
    const GiftKind* kind = GiftKind::Find(type);
    if (!kind)
        return {};
    GiftWay way = kind->way ? kind->way(*this) : GiftWay();
    return {way.mover ? way.mover : usualMover, way.destination ? way.destination : usualDestination};
}

bool GiftUI::IsFirstGift(ReasonLabel reasonLabel) {
    return !ZibPlayerPrefs::GetBool(FirstGiftKey(reasonLabel), false);
}

// --- What is given together

std::shared_ptr<GiftUI::Award> GiftUI::Begin(std::vector<GiftReward>& gifts, Action onAwarded) {
    std::erase_if(gifts, [this](const GiftReward& gift) {
        const GiftWay way = WayOf(gift.type);
        const bool canFly = way.mover && way.destination;
        if (!canFly)
            PendingGifts::Award(gift);
        return !canFly;
    });
    for (const GiftReward& gift : gifts)
        inHand.push_back(gift.Id);
    auto award = std::make_shared<Award>(Award{gifts.size(), std::move(onAwarded)});
    if (++awards == 1 && layover && award->open > 0)
        layover->Show();
    EndWhenDone(award);
    return award;
}

void GiftUI::EndWhenDone(const std::shared_ptr<Award>& award) {
    if (award->open > 0)
        return;
    if (--awards == 0 && layover && layover->GetObject().IsActive())
        layover->CloseDisable();
    if (award->onAwarded)
        award->onAwarded();
}

// --- One gift

GiftUI::FlightRef GiftUI::Prepare(const GiftReward& gift, const std::shared_ptr<Award>& award,
                                  StartPosition start, bool giftSound) {
    const GiftWay way = WayOf(gift.type);
    Object& copy = *way.mover->GetObject().Copy(&GetObject());
    auto flight = std::make_shared<Flight>(Flight{gift, copy.Get<MoveMe>(), award});
    if (const GiftKind* kind = GiftKind::Find(gift.type); kind->look)
        flight->item->SetPicture(kind->look(gift));
    else if (way.mover == usualMover)
        flight->item->SetPicture(ZibGiftExtensions::GiftIcon(gift.type));
    flight->item->destination = way.destination;
    flight->item->travelTime = TRAVEL_TIME;
    if (start)
        copy.SetPosition({start->x, start->y, 0});
    if (Ref<ZibAudioSource> sound = copy.Get<ZibAudioSource>())
        sound->SetEnabled(giftSound);
    flights.push_back(flight);
    if (gift.type == GiftType::GEMS)
        ItemManager::Instance()->GemsAreComing();
    return flight;
}

void GiftUI::Launch(const FlightRef& flight) {
    NoteFirstGift(flight->gift);
    RaiseBars(*flight);
    flight->item->Show(
        flight->gift.GetRewardText(), [=, this] { Land(flight); }, flight->unscaledTime);
}

void GiftUI::Land(const FlightRef& flight) {
    if (std::erase(flights, flight) == 0)
        return;
    PendingGifts::Award(flight->gift);
    std::erase(inHand, flight->gift.Id);
    LowerBars(*flight);
    AskForAd(flight->gift.reason);
    --flight->award->open;
    EndWhenDone(flight->award);
}

void GiftUI::OnStep() {
    // A picture that something has taken away takes no gift with it.
    for (const FlightRef& flight : std::vector(flights))
        if (!flight->item || !flight->item->IsActiveAndEnabled())
            Land(flight);
}

void GiftUI::RaiseBars(Flight& flight) {
    const Object& destination = *flight.item->destination;
    flight.raisedTop = giftTopBar && destination.IsBelow(giftTopBar->GetObject());
    if (flight.raisedTop) {
        giftTopBar->ShowGift();
        if (++topUsers == 1)
            giftTopBar->GetObject().Get<TweenMe>()->Show();
    }
    for (const Ref<TweenMe>& bar : {giftBoostUI, giftPiggyBank}) {
        if (!bar || !destination.IsBelow(bar->GetObject()))
            continue;
        if (std::ranges::find(raisedBars, bar) == raisedBars.end())
            bar->Show();
        raisedBars.push_back(flight.raisedBar = bar);
    }
}

void GiftUI::LowerBars(const Flight& flight) {
    if (flight.raisedTop)
        Tween(this)
            .After(flight.barDelay,
                   [this] {
                       giftTopBar->Reset();
                       if (--topUsers == 0)
                           giftTopBar->GetObject().Get<TweenMe>()->CloseDisable();
                   })
            .SetRealTime(flight.unscaledTime);
    if (flight.raisedBar)
        Tween(this)
            .After(flight.barDelay,
                   [this, bar = flight.raisedBar] {
                       raisedBars.erase(std::ranges::find(raisedBars, bar));
                       if (std::ranges::find(raisedBars, bar) == raisedBars.end())
                           bar->CloseDisable();
                   })
            .SetRealTime(flight.unscaledTime);
}

// --- The ways to give

void GiftUI::GiveGift(const GiftReward& mygift, StartPosition initialPos, Action onAwarded, bool unscaledTime,
                      bool giftSound) {
    ZibLog::Info("Awarding: " + mygift.ToString());
    std::vector<GiftReward> gifts = {mygift};
    PendingGifts::Keep(gifts);
    const auto award = Begin(gifts, std::move(onAwarded));
    for (const GiftReward& gift : gifts) {
        const FlightRef flight = Prepare(gift, award, initialPos, giftSound);
        flight->unscaledTime = unscaledTime;
        Launch(flight);
    }
}

void GiftUI::GiveGifts(const std::vector<GiftReward>& myGiftsList, Action callback) {
    std::vector<GiftReward> gifts = myGiftsList;
    PendingGifts::Keep(gifts);
    LaunchFan(gifts, Begin(gifts, std::move(callback)));
}

void GiftUI::LaunchFan(const std::vector<GiftReward>& gifts, const std::shared_ptr<Award>& award) {
    constexpr float COLUMNS[] = {-1, 1, 0};
    for (size_t i = 0; i < gifts.size(); ++i) {
        const Vec3 start = GetObject().Position() + Vec3(GIFT_X_DELTA * COLUMNS[i % std::size(COLUMNS)],
                                                         GIFT_Y_DELTA * float(i / std::size(COLUMNS)), 0);
        Launch(Prepare(gifts[i], award, start, i == 0));
    }
}

void GiftUI::GiveGiftsInSequence(const std::vector<GiftReward>& myGiftsList, StartPosition initialPos,
                                 std::optional<float> delayInSeq, Action onAwarded) {
    std::vector<GiftReward> gifts = myGiftsList;
    PendingGifts::Keep(gifts);
    const auto award = Begin(gifts, std::move(onAwarded));
    StartRoutine(LaunchInSequence(gifts, initialPos, delayInSeq, award));
}

Routine GiftUI::LaunchInSequence(std::vector<GiftReward> gifts, StartPosition start,
                                 std::optional<float> delay, std::shared_ptr<Award> award) {
    for (size_t i = 0; i < gifts.size(); ++i) {
        const FlightRef flight = Prepare(gifts[i], award, start, true);
        flight->barDelay = BAR_DELAY_IN_SEQUENCE;
        NoteFirstGift(flight->gift);
        flight->item->Show(
            flight->gift.GetRewardText(), highLightDest->Position(), TO_HIGHLIGHT_TIME,
            [=, this] { RaiseBars(*flight); }, [=, this] { Land(flight); }, false);
        if (delay)
            co_await Seconds(*delay);
        else
            co_await Until([=, this] { return std::ranges::find(flights, flight) == flights.end(); });
    }
}

void GiftUI::GiveGiftInBurst(const std::vector<GiftReward>& myGiftsList,
                             const std::vector<StartPosition>& initialPos, Vec3 secPos, Action onAwarded) {
    std::vector<GiftReward> gifts = myGiftsList;
    PendingGifts::Keep(gifts);
    const auto award = Begin(gifts, std::move(onAwarded));
    StartRoutine(LaunchBurst(gifts, initialPos, secPos, award));
}

Routine GiftUI::LaunchBurst(std::vector<GiftReward> gifts, std::vector<StartPosition> starts, Vec3 offset,
                            std::shared_ptr<Award> award) {
    const std::vector<Vec2> cells = BurstCells(int(gifts.size()));
    std::vector<FlightRef> burst;
    float longestFade = 0;
    for (size_t i = 0; i < gifts.size(); ++i) {
        const StartPosition start = starts.empty() ? StartPosition() : starts[std::min(i, starts.size() - 1)];
        const FlightRef flight = Prepare(gifts[i], award, start, true);
        burst.push_back(flight);
        longestFade = std::max(longestFade, flight->item->showTime);
        const Vec2 place = highLightDest->ToWorld(cells[i] * GIFT_GRID_DELTA + Vec2(offset.x, offset.y));
        flight->item->SetupItemInBurst(
            flight->gift.GetRewardText(), [=, this] { Land(flight); }, false,
            [=] {
                flight->item->MoveItemToSecondaryPoint({place.x, place.y, 0}, TO_GRID_TIME, false, nullptr,
                                                       Ease::OutCubic);
            });
    }
    co_await Seconds(longestFade + TO_GRID_TIME);
    for (const FlightRef& flight : burst)
        if (flight->item) {
            RaiseBars(*flight);
            flight->item->MoveItemToDestination(false);
        }
}

std::vector<Vec2> GiftUI::BurstCells(int count) {
    const int width = count == 5 || count == 6 ? 3 : 4;
    const int rows = (count + width - 1) / width;
    // The middle of an even number lies between two cells.
    const auto first = [](int cells) { return -float(cells / 2) + (cells % 2 == 0 ? 0.5f : 0); };
    std::vector<Vec2> cells;
    for (int i = 0; i < count; ++i) {
        const int row = i / width, inRow = std::min(width, count - row * width);
        cells.push_back({first(inRow) + float(i % width), first(rows) + float(row)});
    }
    return cells;
}

bool GiftUI::AwardPendingGifts() {
    std::vector<GiftReward> gifts = PendingGifts::All();
    std::erase_if(
        gifts, [this](const GiftReward& gift) { return std::ranges::find(inHand, gift.Id) != inHand.end(); });
    if (gifts.empty())
        return false;
    ZibLog::Warn("User have pending gifts: " + std::to_string(gifts.size()));
    LaunchFan(gifts, Begin(gifts, nullptr));
    return true;
}

} // namespace orbrush
