#include "game/events/flip_it/flip_it_event_ui.h"

#include "engine/motion/curve.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/random.h"
#include "game/events/flip_it/flip_it_info_popup.h"
#include "game/events/flip_it/flip_it_leaving.h"
#include "game/events/flip_it/flip_it_manager.h"
#include "game/events/flip_it/flip_it_tier_progress.h"
#include "game/events/flip_it/flipit_card.h"
#include "game/map/map_pop_ups.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/sound/base_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<FlipItEventUI> BOARD("FlipItEventUI");

} // namespace

void FlipItEventUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItEventUI, tweener, m_Cards, collectedSlots, tierProgress, raycastBlocker,
                     magician, blast);
    m.Operation("CardSelected", &FlipItEventUI::CardSelected);
    m.Operation("ShowInfo", &FlipItEventUI::ShowInfo);
    m.Operation("Close", &FlipItEventUI::Close);
}

/// A run has begun.
void FlipItEventUI::Open() {
    MapPopUps::Show(ZibAssetBundleManager::Instance()->GetFlipItPopup("FlipItEventPopup"));
}

void FlipItEventUI::OnStarted() {
    FlipItManager::Changed.Add(this, &FlipItEventUI::FollowRun);
}

void FlipItEventUI::OnEnabled() {
    Show();
    if (Flip().CanShowFirstTimeFTUE())
        Delay(0.5f, [this] { ShowInfo(); });
}

void FlipItEventUI::Show() {
    if (!Flip().Run())
        return;
    const std::string look =
        std::string("events/flip_it/back_") + ZibRandom::pickRandom("star", "moon", "heart");
    for (const Ref<FlipitCard>& card : m_Cards)
        card->ResetCard(look);
    PutInPlace();
    ShowCollected();
    tierProgress->ShowProgress(Flip().Run()->CurrentTier);
    raycastBlocker->SetActive(false);
}

/// Who left the last time while the cards were gathered finds them dealt.
void FlipItEventUI::PutInPlace() {
    std::vector<Object*> things;
    for (const Ref<FlipitCard>& card : m_Cards)
        things.push_back(&card->GetObject());
    things.push_back(&*magician);
    if (places.empty())
        for (const Object* thing : things)
            places.push_back(thing->LocalPosition());
    for (size_t i = 0; i < things.size(); ++i)
        things[i]->SetLocalPosition(places[i]);
}

void FlipItEventUI::ShowCollected() {
    const std::vector<int>& collected = Flip().Run()->CollectedRewards;
    for (size_t i = 0; i < std::min(collectedSlots.size(), collected.size()); ++i)
        collectedSlots[i]->Set(FlipItRun::TYPES.at(i), collected[i]);
}

/// It ends wherever the player leaves it.
void FlipItEventUI::FollowRun() {
    if (Flip().Run() || !GetObject().IsActive())
        return;
    StopRoutines();
    tweener->Close();
}

void FlipItEventUI::ShowInfo() {
    FlipItInfoPopup::Open();
}

void FlipItEventUI::Close() {
    if (!Flip().Run() || Flip().Run()->Collected().empty())
        return Flip().Leave(nullptr);
    FlipItWinPopup::Open();
}

// --- A card is turned

void FlipItEventUI::CardSelected(int selectedIndex) {
    if (raycastBlocker->IsActive() || !Flip().Run())
        return;
    raycastBlocker->SetActive(true);
    StartRoutine(Play(size_t(selectedIndex)));
}

Routine FlipItEventUI::Play(size_t selected) {
    constexpr float LOOK = 1;
    const FlipItRun before = *Flip().Run();
    const FlipItFace face = Flip().Turn();
    const BaseManager& sounds = *BaseManager::Instance();
    BaseManager::Instance()->PlayOneShot(
        face.IsSkull() ? sounds.ingameEffect.minusBubbleSound : sounds.sfxBoosts.magic, 1);
    m_Cards.at(selected)->Reveal(face);
    Cheer(!face.IsSkull(), selected);
    co_await Seconds(LOOK);
    if (face.IsSkull())
        FlipItContinuePopup::Open();
    else
        co_await AddCollectedReward(selected, face.rewards, before);
    if (Flip().Run()->IsWon())
        FlipItMegaRewardUI::Open();
    co_await Reset(!face.IsSkull());
}

Routine FlipItEventUI::AddCollectedReward(size_t selected, std::vector<GiftReward> rewards,
                                          FlipItRun before) {
    size_t flying = rewards.size();
    for (size_t i = 0; i < rewards.size(); ++i) {
        const size_t type =
            size_t(std::ranges::find(FlipItRun::TYPES, rewards[i].type) - FlipItRun::TYPES.begin());
        const int total = Flip().Run()->CollectedRewards.at(type);
        FlipItGift& slot = *collectedSlots.at(type);
        m_Cards.at(selected)->MoveGift(i, slot, [=, &slot, &flying] {
            slot.Set(FlipItRun::TYPES.at(type), total);
            --flying;
        });
    }
    co_await Until([&] { return flying == 0; });
    tierProgress->ShowProgress(Flip().Run()->CurrentTier);
    RevealOthers(selected, before);
}

/// One of them held something as well.
void FlipItEventUI::RevealOthers(size_t selected, const FlipItRun& before) {
    bool hasReward = ZibRandom::getRandomBool();
    for (size_t i = 0; i < m_Cards.size(); ++i)
        if (i != selected) {
            m_Cards[i]->Reveal(hasReward ? FlipItFace{before.GetRandomReward()} : FlipItFace());
            hasReward = !hasReward;
        }
}

Routine FlipItEventUI::Reset(bool playSound) {
    constexpr float LOOK = 2, BREATH = 1;
    co_await Seconds(LOOK);
    for (const Ref<FlipitCard>& card : m_Cards)
        card->FlipBack();
    if (playSound)
        BaseManager::Instance()->CreatePlayAudioObject(BaseManager::Instance()->sfxUI.open);
    co_await Seconds(BREATH);
    co_await MoveCards();
    co_await Seconds(BREATH);
    co_await Until([] { return Flip().Run() && !Flip().Run()->IsLost && !Flip().Run()->IsWon(); });
    raycastBlocker->SetActive(false);
}

/// They are gathered and dealt again, while he looks over them. It is but a show.
Routine FlipItEventUI::MoveCards() {
    constexpr float GATHER = 0.3f, PAUSE = 1, DEAL = 0.4f, APART = 0.15f, GROWN = 1.2f, LOWER = 1.25f;
    const Vec3 middle = m_Cards.at(1)->GetObject().Position() - Vec3{0, LOWER, 0};
    Tween(magician).Move(magician->Position() - Vec3{0, LOWER, 0}, GATHER);
    for (const Ref<FlipitCard>& card : m_Cards) {
        Tween(card).Scale(GROWN, GATHER);
        Tween(card).Move(middle, GATHER);
    }
    co_await Seconds(GATHER + PAUSE);
    Tween(magician).MoveLocal(places.back(), DEAL).SetDelay(APART).SetEase(Ease::OutBack);
    for (size_t i = 0; i < m_Cards.size(); ++i) {
        Tween(m_Cards[i]).Scale(1, DEAL).SetDelay(APART * float(i));
        Tween(m_Cards[i]).MoveLocal(places[i], DEAL).SetDelay(APART * float(i)).SetEase(Ease::OutBack);
    }
    co_await Seconds(DEAL + APART * float(m_Cards.size() - 1));
}

/// He jumps for joy as the stars fly, or sinks behind the card.
void FlipItEventUI::Cheer(bool isWon, size_t selected) {
    constexpr float HEIGHT = 34, TIME = 0.22f;
    const float rest = magician->AnchoredPosition().y;
    Tween(magician)
        .MoveAnchored(Axis::Y, rest + (isWon ? HEIGHT : -HEIGHT), TIME)
        .SetEase(Ease::OutQuad)
        .SetPingPong(isWon ? 2 : 1);
    if (!isWon)
        return;
    blast->GetObject().SetPosition(m_Cards.at(selected)->GetObject().Position());
    blast->Play();
}

} // namespace orbrush
