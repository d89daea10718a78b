#include "game/events/love_tale/love_tale_garden.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/ease.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/tween.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_pop_ups.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<LoveTaleEndPositionCheckMark> END_POSITION("LoveTaleEndPositionCheckMark");
const ComponentName<LoveTaleLevel> LEVEL("LoveTaleLevel");
const ComponentName<LoveTaleMapButtonsDecorator> BUTTONS("LoveTaleMapButtonsDecorator");
const ComponentName<LoveTaleStory> STORY("LoveTaleStory");

const LoveTaleModel& Run() {
    static const LoveTaleModel nobodys;
    const LoveTaleModel* run = LoveTaleHandler::Instance()->Run();
    return run ? *run : nobodys;
}

} // namespace

void LoveTaleEndPositionCheckMark::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleEndPositionCheckMark, startPoint, endPoint);
}

// --- Stones

void LoveTaleLevel::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("levelNumber", &LoveTaleLevel::levelNumber);
    ORBRUSH_REQUIRED(m, LoveTaleLevel, stone, currentStone, levelText);
    ORBRUSH_MEMBERS(m, LoveTaleLevel, lantern, litLantern);
}

void LoveTaleLevel::Setup(Look look) {
    const char* picture = look == Look::Done     ? "events/love_tale/stone_done"
                          : look == Look::Locked ? "events/love_tale/stone_locked"
                                                 : "events/love_tale/stone_open";
    stone->sprite = App().pictures->Find(picture);
    stone->GetObject().SetActive(look != Look::Current);
    currentStone->SetActive(look == Look::Current);
    levelText->GetObject().SetActive(look == Look::Current || look == Look::Open);
    levelText->Set(std::to_string(levelNumber));
    if (lantern)
        lantern->SetActive(look != Look::Done);
    if (litLantern)
        litLantern->SetActive(look == Look::Done);
}

void LoveTaleLevel::OnClick() {
    ZibButtonInteractable::OnClick();
    CheckAndPlayRequestedLevels();
}

void LoveTaleLevel::CheckAndPlayRequestedLevels() {
    const Ref<LoveTaleHandler> tale = LoveTaleHandler::Instance();
    if (tale->IsLoveTaleEventLive() && !tale->GiftingInProgress() && !Run().IsGiftAvailable() &&
        levelNumber == Run().currentLevelIndex + 1)
        LoveTalePreLevelPopup::Open(levelNumber);
}

void LoveTaleMapButtonsDecorator::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleMapButtonsDecorator, loveTaleLevels, indicator);
}

void LoveTaleMapButtonsDecorator::OnStarted() {
    Refresh();
    const int next = Run().currentLevelIndex;
    indicator->SetLocalPosition(PlaceOf(next));
    const bool isOnTheWayRight = PlaceOf(next + 1).x > PlaceOf(next).x;
    indicator->SetLocalScale({isOnTheWayRight ? -1.0f : 1.0f, 1, 1}); // he is drawn the other way
    if (LoveTaleHandler::Instance()->TakeLastWin() && next > 0)
        HopFrom(PlaceOf(next - 1));
}

void LoveTaleMapButtonsDecorator::Refresh() {
    const int next = Run().currentLevelIndex;
    const int openStage = Run().FinishedStages();
    for (int i = 0; i < int(loveTaleLevels.size()); ++i) {
        using enum LoveTaleLevel::Look;
        const bool isOpen = LoveTaleModel::GetStageIndex(i) <= openStage;
        loveTaleLevels[size_t(i)]->Setup(i < next ? Done : i == next ? Current : isOpen ? Open : Locked);
    }
}

void LoveTaleMapButtonsDecorator::PlayCurrentLevel() {
    const int last = int(loveTaleLevels.size()) - 1;
    loveTaleLevels.at(size_t(std::clamp(Run().currentLevelIndex, 0, last)))->CheckAndPlayRequestedLevels();
}

Vec3 LoveTaleMapButtonsDecorator::PlaceOf(int levelIndex) const {
    const int last = int(loveTaleLevels.size()) - 1;
    return loveTaleLevels.at(size_t(std::clamp(levelIndex, 0, last)))->GetObject().LocalPosition();
}

void LoveTaleMapButtonsDecorator::HopFrom(Vec3 start) {
    constexpr float HEIGHT = 45, SECONDS = 0.7f, DELAY = 0.3f;
    const Vec3 end = indicator->LocalPosition();
    indicator->SetLocalPosition(start);
    LoveTaleHandler::OnMapAfter(DELAY, [this, start, end] {
        Tween(indicator)
            .Value(0.0f, 1.0f, SECONDS,
                   [this, start, end](float part) {
                       Vec3 place = start + (end - start) * part;
                       place.y += HEIGHT * std::sin(part * PI);
                       indicator->SetLocalPosition(place);
                   })
            .OnComplete(
                [] { BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxMap.arrival, 1); });
    });
}

// --- Chapters

void LoveTaleStory::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleStory, letter, bridge, brokenBridge, walker, lonely, couple, boxes, hearts);
}

void LoveTaleStory::OnStarted() {
    LoveTaleHandler::onGiftingStart.Add(this, &LoveTaleStory::ShowBoxes);
    constexpr float DELAY = 1.1f; // he has hopped on, and the box isn't open yet
    const int chapters = Run().FinishedStages();
    if (!Run().IsGiftAvailable())
        return Show(chapters);
    Show(chapters - 1);
    LoveTaleHandler::OnMapAfter(DELAY, [this, chapters] {
        Show(chapters);
        Tell(chapters);
    });
}

void LoveTaleStory::Show(int chapters) {
    letter->SetActive(chapters >= 1);
    bridge->SetActive(chapters >= 2);
    brokenBridge->SetActive(chapters < 2);
    walker->SetActive(chapters < 3);
    lonely->SetActive(chapters < 3);
    couple->SetActive(chapters >= 3);
    ShowBoxes();
}

void LoveTaleStory::ShowBoxes() {
    for (size_t stage = 0; stage < boxes.size(); ++stage)
        boxes[stage]->SetActive(Run().rewardStages.at(stage) == 0);
}

void LoveTaleStory::Tell(int chapter) {
    constexpr float FLIGHT = 0.8f;
    if (chapter != 1)
        return Land(chapter == 2 ? *bridge : *couple);
    const Vec3 place = letter->LocalPosition(); // she has written to him
    letter->SetPosition(lonely->Position());
    Tween(letter).MoveLocal(place, FLIGHT).SetEase(Ease::InOutQuad).OnComplete([this] { Land(*letter); });
}

void LoveTaleStory::Land(Object& thing) {
    constexpr float SMALL = 0.8f, SECONDS = 0.5f;
    const Vec3 scale = thing.LocalScale();
    thing.SetLocalScale(scale * SMALL);
    Tween(thing).Scale(scale, SECONDS).SetEase(Ease::OutBack);
    hearts->GetObject().SetPosition(thing.Position());
    hearts->Play();
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.starLands, 1);
}

} // namespace orbrush
