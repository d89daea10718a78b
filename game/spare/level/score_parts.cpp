#include "game/spare/level/score_parts.h"

#include "engine/draw/text.h"
#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<BubbleCountUpdater> BUBBLE_COUNT_UPDATER("BubbleCountUpdater");
static const ComponentName<ScoreBarLinesHandler> SCORE_BAR_LINES_HANDLER("ScoreBarLinesHandler");

void ScoreBarLinesHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("line1", &ScoreBarLinesHandler::line1).Required();
    m.Add("line2", &ScoreBarLinesHandler::line2).Required();
    m.Add("line3", &ScoreBarLinesHandler::line3).Required();
    m.Add("star1", &ScoreBarLinesHandler::star1).Required();
    m.Add("star2", &ScoreBarLinesHandler::star2).Required();
    m.Add("star3", &ScoreBarLinesHandler::star3).Required();
}

void ScoreBarLinesHandler::OnStarted() {
    const std::pair<Ref<Object>, Ref<Object>> pairs[] = {{line1, star1}, {line2, star2}, {line3, star3}};
    for (auto& [line, star] : pairs) {
        const Vec3 place = line->Position();
        line->SetPosition({star->Position().x, place.y, place.z});
    }
}

void BubbleCountUpdater::Describe(Members& m) {
    Component::Describe(m);
    m.Add("countText", &BubbleCountUpdater::countText).Required();
    m.Add("txtRemainingBubble", &BubbleCountUpdater::txtRemainingBubble).Required();
}

void BubbleCountUpdater::OnStarted() {
    countText->SetText(txtRemainingBubble->text);
}

} // namespace orbrush
