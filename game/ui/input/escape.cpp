#include "game/ui/input/escape.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<DisableZibEscape> DISABLE("DisableZibEscape");
} // namespace

void ZibEscape::RemoveFirst(const IEscape* handler) {
    auto known =
        std::find_if(escapeList.begin(), escapeList.end(), [&](auto& each) { return each == handler; });
    if (known != escapeList.end())
        escapeList.erase(known);
}

void ZibEscape::Disable() {
    isEnabled = false;
    Component::Delay(MAX_DISABLE_TIME, [this] { Enable(); });
}

void ZibEscape::Enable() {
    CancelDelays();
    isEnabled = true;
    RegisterEscape();
}

void ZibEscape::RegisterEscape() {
    blockTillTime = App().clock.realTime + minEscapeGap;
}

bool ZibEscape::IsEscape() {
    if (!App().input.IsHeld(Key::Escape) || App().clock.realTime <= blockTillTime)
        return false;
    RegisterEscape();
    return true;
}

void ZibEscape::OnPause(bool paused) {
    ZibSingleton<ZibEscape>::OnPause(paused);
    RegisterEscape();
}

void ZibEscape::OnStep() {
    std::erase(escapeList, nullptr);
    if (isEnabled && !escapeList.empty() && IsEscape())
        escapeList.back()->Escaped();
}

void DisableZibEscape::OnEnabled() {
    ZibEscape::Instance()->Add(this);
}

void DisableZibEscape::OnDisabled() {
    if (ZibEscape::HasInstance())
        ZibEscape::Instance()->Remove(this);
}

} // namespace orbrush
