/*
 * Two components that copy something once, at the start: the places of three stars to three lines,
 * and one text to another. Neither follows a later change.
 */
#include "game/spare/level/score_parts.h"

#include "engine/draw/text.h"
#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<BubbleCountUpdater> BUBBLE_COUNT_UPDATER("BubbleCountUpdater");
static const ComponentName<ScoreBarLinesHandler> SCORE_BAR_LINES_HANDLER("ScoreBarLinesHandler");

void ScoreBarLinesHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ScoreBarLinesHandler, line1, line2, line3, star1, star2, star3);
}

void ScoreBarLinesHandler::OnStarted() {
    const std::pair<Ref<Object>, Ref<Object>> pairs[] = {{line1, star1}, {line2, star2}, {line3, star3}};
    for (auto& [line, star] : pairs) {
        const Vec3 place = line->Position();
        // Only x comes from the star: a line at (1, 2, 0) with its star at x = 3 goes to (3, 2,
        // 0).
        line->SetPosition({star->Position().x, place.y, place.z});
    }
}

void BubbleCountUpdater::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, BubbleCountUpdater, countText, txtRemainingBubble);
}

void BubbleCountUpdater::OnStarted() {
    // The other text must be filled in by now, or its earlier content is what gets shown.
    countText->SetText(txtRemainingBubble->text);
}

} // namespace orbrush
