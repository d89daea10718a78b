#include "game/level/items/item_counter.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "engine/ui/progress_bar.h"
#include "game/ui/popup/tween_me.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<ItemCounter> ITEM_COUNTER("ItemCounter");

void ItemCounter::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ItemCounter, tweener, icon, progression, progressionSlider, arrival);
}

void ItemCounter::Begin(const EventItem::Progress& progress, const Picture& picture, float secondsSeen) {
    count = progress;
    activeTime = secondsSeen;
    icon->sprite = picture;
    progressionSlider->GetObject().SetActive(count.target > 0);
    ShowCount(0);
}

void ItemCounter::Expect() {
    constexpr float BEFORE = 0.3f;
    if (inFlight++ > 0)
        return;
    CancelDelays();
    Delay(BEFORE, [this] {
        if (!tweener->GetObject().IsActive())
            tweener->Show();
    });
}

void ItemCounter::UpdateHUD() {
    ++count.collected;
    ShowCount(0.3f);
    arrival->Play();
    if (--inFlight == 0)
        Delay(activeTime, [this] { tweener->CloseDisable(); });
}

/// Never more than is asked for: those that are over count for nothing.
void ItemCounter::ShowCount(float seconds) {
    if (count.target <= 0)
        return progression->SetText(std::to_string(count.collected));
    const int shown = std::min(count.collected, count.target);
    progression->SetText(std::to_string(shown) + "/" + std::to_string(count.target));
    progressionSlider->SetValue(float(shown) / float(count.target), seconds);
}

} // namespace orbrush
