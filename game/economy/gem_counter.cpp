#include "game/economy/gem_counter.h"

#include "game/core/string_lib.h"
#include "game/economy/item_manager.h"
#include "game/ui/popup/frost_overlay.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<GemCounter> GEM_COUNTER("GemCounter");
} // namespace

void GemCounter::Describe(Members& m) {
    ZibText::Describe(m);
    m.Add("isInHeader", &GemCounter::isInHeader);
}

Ref<Object> GemCounter::SignInSight(const Object& screen) {
    if (FrostOverlay::HasPopUp())
        return nullptr;
    for (const Ref<GemCounter>& counter : App().world.FindAll<GemCounter>())
        if (counter->isInHeader &&
            screen.LocalRect().Contains(screen.ToLocal(counter->GetObject().Position().XY())))
            return counter->GetObject().GetParent()->FindBelow("Icon");
    return nullptr;
}

void GemCounter::OnCreated() {
    origValue = ItemManager::Gems();
    ZibText::OnCreated();
    ItemManager::GemsChanged.Add(this, &GemCounter::RefreshCounter);
}

/// Each language writes numbers in its own way.
void GemCounter::Refresh() {
    ZibText::Refresh();
    Set(ZibStringLib::getNumberString(origValue));
}

float GemCounter::GetTime(int oldVal, int newVal) {
    return std::clamp(float(newVal - oldVal) / 100, 0.5f, 3.0f);
}

void GemCounter::RefreshCounter() {
    counting.Cancel();
    const int from = origValue, gems = ItemManager::Gems();
    if (gems == from)
        return Set(ZibStringLib::getNumberString(gems));
    counting = Tween(this).Value(0, 1, GetTime(from, gems), [=, this](float part) {
        origValue = from + int(double(gems - from) * part);
        Set(ZibStringLib::getNumberString(origValue));
    });
    counting.SetRealTime();
}

} // namespace orbrush
