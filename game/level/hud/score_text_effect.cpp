#include "game/level/hud/score_text_effect.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/string_lib.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/text_effects.h"
#include "game/level/level_stage.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace orbrush {
namespace {

const ComponentName<ScoreText> SCORE_TEXT("ScoreText");
const ComponentName<ScoreTextEffect> SCORE_TEXT_EFFECT("ScoreTextEffect");

constexpr float CHAIN_END = 0.3f;      // seconds
constexpr float EDGE = 0.12f;          // between a text and the picture's side
constexpr float HIGHEST_POINTS = 0.4f; // below the top bar, where the level's number hangs
constexpr float LINE = 1.25f;          // between two groups' points, in the height of their text
constexpr float HIGHEST_PRAISE = 1;    // where it ends, however few bubbles are left
constexpr float WIN_WORDS = 1.15f;     // where those end that tell of a won level
constexpr int BIG_COMBO = 10;          // bubbles; a larger group is praised

std::string PraiseFor(int chainCount) {
    static constexpr rowIds TIER1[] = {rowIds::ID_GREAT, rowIds::ID_AWESOME, rowIds::ID_GOOD},
                            TIER2[] = {rowIds::ID_LOVABLE, rowIds::ID_WOW, rowIds::ID_CUTE},
                            TIER3[] = {rowIds::ID_SUPERB, rowIds::ID_WONDERFUL};
    const std::span<const rowIds> words = chainCount < 15   ? std::span<const rowIds>(TIER1)
                                          : chainCount < 21 ? std::span<const rowIds>(TIER2)
                                                            : std::span<const rowIds>(TIER3);
    return TextStrings::Get(words[size_t(App().random.Range(0, int(words.size())))]);
}

/// There the number of shots is to be read, not the points of a shot that came back.
bool IsBelowCannon(Vec2 place) {
    return place.y < GameplayController::Instance()->Play().Get().cannon.y;
}

} // namespace

// --- ScoreText

void ScoreText::Describe(Members& m) {
    Component::Describe(m);
    m.Add("txt", &ScoreText::txt).Required();
    ORBRUSH_MEMBERS(m, ScoreText, visibleDuration, heightFactor, fadeDelay, ease);
}

void ScoreText::Set(Vec2 position, const std::string& text) {
    txt->SetText(text);
    const Rect screen = Camera::Main()->ViewRect();
    const float reach = std::max(0.0f, (screen.width - txt->PreferredSize().x) / 2 - EDGE);
    start = {Clamp(position.x, screen.Center().x - reach, screen.Center().x + reach), position.y};
    age = 0;
    GetObject().SetActive(true);
    OnStep();
}

void ScoreText::OnStep() {
    const float part = age / visibleDuration, risen = ease.At(std::min(part, 1.0f));
    age += App().clock.GameStep();
    if (part >= 1)
        return GetObject().SetActive(false);
    GetObject().SetPosition(Vec3(start + Vec2{0, heightFactor * risen}, GetObject().Position().z));
    GetObject().SetLocalScale(0.8f + 0.2f * risen);
    txt->color.a = std::min((1 - part) * (1 + fadeDelay), 1.0f);
}

// --- ScoreTextEffect

void ScoreTextEffect::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ScoreTextEffect, scoreTextTemplate, initialPoolSize);
    ORBRUSH_REQUIRED(m, ScoreTextEffect, megaScoreTxt, poppedScoreTxt, fallenScoreTxt);
    m.Add("showComboTextEffect", &ScoreTextEffect::showComboTextEffect);
}

void ScoreTextEffect::OnStarted() {
    for (int i = 0; i < initialPoolSize; ++i)
        GetNewBubbleInstance();
    GameplayController::Instance()->view->Seen.Add(this, &ScoreTextEffect::OnBoardEvent);
}

Ref<ScoreText> ScoreTextEffect::GetNewBubbleInstance() {
    const Ref<Object> copy = scoreTextTemplate.Copy(&GetObject());
    copy->SetActive(false);
    return textInstances.emplace_back(copy->Get<ScoreText>());
}

Ref<ScoreText> ScoreTextEffect::GetFreeInstance() {
    for (const Ref<ScoreText>& text : textInstances)
        if (text && !text->GetObject().IsActive())
            return text;
    return GetNewBubbleInstance();
}

void ScoreTextEffect::ShowScoreTxt(Vec2 position, int score, bool isLastBubble, int chainCount) {
    if (!isLastBubble)
        return GetFreeInstance()->Set(position, ZibStringLib::getNumberString(score));
    const GameplayController& level = *GameplayController::Instance();
    const bool isCombo = level.textEffects->IsComboEffectVisible(),
               isPraised = isCombo || level.textEffects->IsAlmostThereVisible();
    const std::string text =
        ZibStringLib::getNumberString(score) + (isPraised ? "" : "\n" + PraiseFor(chainCount));
    megaScoreTxt->txt->SetText(text); // to be measured
    const LevelPlay& play = level.Play();
    const Vec2 words = level.textEffects->comboEffect->Position().XY();
    const float top = isCombo ? words.y : std::min(play.board.LowerEdge(), HIGHEST_PRAISE),
                halfHeight = megaScoreTxt->txt->PreferredSize().y / 2;
    position = {isCombo ? words.x : position.x, play.Get().levelCleared
                                                    ? WIN_WORDS + halfHeight
                                                    : top - megaScoreTxt->heightFactor - halfHeight};
    megaScoreTxt->Set(position, text);
}

void ScoreTextEffect::GroupScore::Add(const BoardEvent& event) {
    points += event.points;
    ++bubbles;
    middle = Lerp(middle, event.position, 1 / float(bubbles));
}

void ScoreTextEffect::GroupScore::Show(ScoreText& text, Vec2 place) const {
    if (points > 0)
        text.Set(place, ZibStringLib::getNumberString(points));
    else
        text.GetObject().SetActive(false); // it is the last shot's
}

/// They rise together, a line apart: close to each other they would read as one number.
void ScoreTextEffect::ShowGroups() {
    const float highest = LevelStage::TopBarEdge() - HIGHEST_POINTS - poppedScoreTxt->heightFactor,
                line = LINE * poppedScoreTxt->txt->PreferredSize().y;
    const Vec2 pop{popped.middle.x, std::min(popped.middle.y, highest)};
    Vec2 fall{fallen.middle.x, std::min(fallen.middle.y, highest)};
    if (popped.points > 0 && std::abs(fall.y - pop.y) < line)
        fall.y = pop.y + (IsBelowCannon(pop - Vec2{0, line}) ? line : -line);
    popped.Show(*poppedScoreTxt, pop);
    fallen.Show(*fallenScoreTxt, fall);
}

void ScoreTextEffect::OnBoardEvent(const BoardEvent& event) {
    shotScore += event.points;
    switch (event.kind) {
    case BoardEvent::ShotAttached:
        BeginShot();
        break;
    case BoardEvent::Burning: // a fireball takes no cell
        if (event.value == 0)
            BeginShot();
        break;
    case BoardEvent::Popped:
    case BoardEvent::Fell:
        if (!event.isHidden && event.points > 0 && !IsBelowCannon(event.position))
            CountGone(event);
        break;
    case BoardEvent::Combo:
        if (event.value > 1 && event.other > BIG_COMBO)
            ShowCombo(event.other);
        break;
    default:
        break;
    }
}

/// One that hits while a long chain still bursts is praised with it.
void ScoreTextEffect::BeginShot() {
    if (longChain && GameplayController::Instance()->view->HasMoreToGo())
        return;
    if (longChain)
        PraiseChain();
    shotScore = 0;
    popped = fallen = {};
}

void ScoreTextEffect::CountGone(const BoardEvent& event) {
    if (!poppedScoreTxt->GetObject().IsActive() && !fallenScoreTxt->GetObject().IsActive())
        popped = fallen = {}; // an earlier shot's have risen, and this one may have hit nothing
    (event.kind == BoardEvent::Popped ? popped : fallen).Add(event);
    ShowGroups();
    if (event.isLast)
        longChain = {event.position, event.value};
    if (!longChain)
        return;
    praise.Cancel();
    praise = Tween(this)
                 .After(CHAIN_END,
                        [this] {
                            if (!GameplayController::Instance()->view->HasMoreToGo())
                                PraiseChain();
                        })
                 .SetRepeat(-1);
}

/// When all that it takes with it has gone, too. The sum takes the place of its parts.
void ScoreTextEffect::PraiseChain() {
    praise.Cancel();
    poppedScoreTxt->GetObject().SetActive(false);
    fallenScoreTxt->GetObject().SetActive(false);
    const LongChain chain = *std::exchange(longChain, std::nullopt);
    if (std::exchange(showComboTextEffect, false))
        ShowCombo(chain.bubbles);
    ShowScoreTxt(chain.end, shotScore, true, chain.bubbles);
}

void ScoreTextEffect::ShowCombo(int count) {
    TextEffects& words = *GameplayController::Instance()->textEffects;
    words.Combo(count);
    if (words.IsComboEffectVisible()) // the last shot's praise makes room for it
        megaScoreTxt->GetObject().SetActive(false);
    GameplayAnimReporter::Instance()->SpecialAnim(SpecialState::Combo);
}

} // namespace orbrush
