#include "game/events/dice_roll/dice_roll_board.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/curve.h"
#include "engine/object/component_type.h"
#include "game/events/dice_roll/dice_roll_plan.h"
#include "game/events/dice_roll/dice_throw.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<DiceRollBoardPanel> PANEL("DiceRollBoardPanel");
const ComponentName<DiceRollBoard> BOARD("DiceRollBoard");
constexpr float GROW = 0.1f, BUBBLE_GROWS = 0.3f, BUBBLE_STAYS = 2; // seconds
constexpr float ABOVE_STALL = 84;
} // namespace

// --- A stall

void DiceRollBoardPanel::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DiceRollBoardPanel, picture, highLightImage);
    m.Operation("OnClickPanel", &DiceRollBoardPanel::OnClickPanel);
}

void DiceRollBoardPanel::OnClickPanel() {
    GetObject().GetAbove<DiceRollBoard>()->ShowSpeechBubble(index);
}

void DiceRollBoardPanel::Highlight(bool on) {
    highLightImage->SetActive(true);
    Tween(*highLightImage).Scale(on ? 1.0f : 0.0f, GROW);
}

// --- All of them

void DiceRollBoard::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DiceRollBoard, panel, panels, speechBubble, tail, speechText);
}

/// What is nearer stands in front.
void DiceRollBoard::OnCreated() {
    const size_t count = DiceRollPlan::Get().Stalls().size();
    for (size_t i = 0; i < count; ++i) {
        const Ref<Object> copy = panel.Copy(&*panels);
        copy->SetAnchoredPosition(PlaceOf(int(i)));
        const Ref<DiceRollBoardPanel> stall = copy->Get<DiceRollBoardPanel>();
        stall->index = int(i);
        mDiceRollBoardBasePanels.push_back(stall);
    }
    std::vector<Ref<DiceRollBoardPanel>> byDepth = mDiceRollBoardBasePanels;
    std::ranges::stable_sort(byDepth, std::greater(),
                             [this](const auto& stall) { return PlaceOf(stall->index).y; });
    for (const Ref<DiceRollBoardPanel>& stall : byDepth)
        stall->GetObject().SetAsLastSibling();
}

void DiceRollBoard::OnEnabled() {
    for (const Ref<DiceRollBoardPanel>& stall : mDiceRollBoardBasePanels) {
        stall->picture->sprite = App().pictures->Find(DiceThrow::StallAt(stall->index).picture);
        stall->highLightImage->SetLocalScale(0);
    }
    CloseSpeechBubble();
}

Vec2 DiceRollBoard::PlaceOf(int index) const {
    return DiceRollPlan::Get()[index].place;
}

/// Where the bubble has to be for all of it to be seen, but no further away than its tail reaches.
float DiceRollBoard::InSight(float x) const {
    constexpr float MARGIN = 12, TAIL_REACH = 90;
    const float scale = GetObject().LocalScale().x, middle = -GetObject().AnchoredPosition().x / scale;
    const float reach =
        (GetObject().GetParent()->LocalRect().width - speechBubble->LocalRect().width) / 2 / scale - MARGIN;
    return std::clamp(std::clamp(x, middle - reach, middle + reach), x - TAIL_REACH, x + TAIL_REACH);
}

void DiceRollBoard::ShowSpeechBubble(int index) {
    CloseSpeechBubble();
    if (!canShowSpeechBubble)
        return;
    speechText->Set(TextStrings::Get(DiceThrow::StallAt(index).words));
    const Vec2 place = PlaceOf(index) + Vec2(0, ABOVE_STALL);
    const float x = InSight(place.x);
    speechBubble->SetAnchoredPosition({x, place.y});
    tail->SetAnchoredPosition({place.x - x, tail->AnchoredPosition().y});
    speechBubble->SetActive(true);
    const float full = 1 / GetObject().LocalScale().x; // it can be read however small the board is
    Tween(*speechBubble).Scale(full, BUBBLE_GROWS).SetEase(Ease::OutBack);
    bubble = Tween(this).After(BUBBLE_GROWS + BUBBLE_STAYS, [this] {
        Tween(*speechBubble).Scale(0, BUBBLE_GROWS).SetEase(Ease::InBack).OnComplete([this] {
            speechBubble->SetActive(false);
        });
    });
}

void DiceRollBoard::CloseSpeechBubble() {
    bubble.Cancel();
    App().tweens.Cancel(*speechBubble);
    speechBubble->SetLocalScale(0);
    speechBubble->SetActive(false);
}

} // namespace orbrush
