#include "game/events/love_tale/love_tale_parts.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/core/extensions.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_timer.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<LoveTaleClock> CLOCK("LoveTaleClock");
const ComponentName<LoveTaleProgress> PROGRESS("LoveTaleProgress");
} // namespace

void LoveTaleClock::OnEnabled() {
    LoveTaleTimer::onTimerUpdate.Add(this, &LoveTaleClock::Show);
    Show(ZibExtensions::ToZibString(LoveTaleHandler::Instance()->GetRemainingTime()));
}

void LoveTaleClock::OnDisabled() {
    LoveTaleTimer::onTimerUpdate.Remove(this, &LoveTaleClock::Show);
}

void LoveTaleClock::Show(const std::string& left) {
    GetObject().Get<ZibText>()->Set(left);
}

// --- A stage

void LoveTaleProgress::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoveTaleProgress, title, steps, gift);
}

void LoveTaleProgress::ShowNext() {
    const LoveTaleModel& run = *LoveTaleHandler::Instance()->Run();
    const bool isMapForm = run.IsGiftAvailable(); // a full stage stays until its gift is paid
    const int next = std::min(run.currentLevelIndex, LoveTaleModel::TOTAL_LEVEL);
    const int stage = LoveTaleModel::GetStageIndex(next, !isMapForm);
    Show(stage, LoveTaleModel::GetMappedIndex(next, !isMapForm), Next::Open);
}

void LoveTaleProgress::ShowLast(Next result) {
    const int level = LoveTaleHandler::Instance()->GetChosenLevel() - 1;
    Show(LoveTaleModel::GetStageIndex(level), LoveTaleModel::GetMappedIndex(level), result);
}

void LoveTaleProgress::Show(int stage, int done, Next next) {
    constexpr const char* GIFTS[] = {"gifts/red", "gifts/purple", "gifts/gold"};
    const auto picture = [](const char* name) {
        return App().pictures->Find("events/love_tale/step_" + std::string(name));
    };
    const int before = LoveTaleModel::GetFirstLevelOf(stage);
    title->Set(LoveTaleHandler::GetStage(before + 1));
    gift->sprite = App().pictures->Find(GIFTS[stage]);
    for (int i = 0; i < int(steps.size()); ++i) {
        const bool isNext = i == done;
        steps[size_t(i)]->SetActive(i < LoveTaleModel::GetMaxCountPerStage(stage));
        steps[size_t(i)]->Get<Image>()->sprite = picture(i < done || (isNext && next == Next::Won) ? "done"
                                                         : isNext && next == Next::Lost            ? "lost"
                                                         : isNext                                  ? "current"
                                                                  : "locked");
        steps[size_t(i)]->Find("Number")->SetActive(isNext && next == Next::Open);
        steps[size_t(i)]->Find("Number")->Get<ZibText>()->Set(std::to_string(before + i + 1));
    }
}

} // namespace orbrush
