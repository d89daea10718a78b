#include "game/ui/popup/dialog_panel.h"

#include "engine/object/component_type.h"
#include "engine/reflect/describe.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {

void IZibDialog::Describe(Members& members) {
    Component::Describe(members);
    members.Add("Closed", &IZibDialog::Closed);
    members.Operation("ButtonClicked", &IZibDialog::ButtonClicked);
}

void IZibDialog::OnCreated() {
    tweener = GetObject().Get<PlaneTweener>();
}

void IZibDialog::SetPivot(ZibPivot pivot) {
    if (!ZibExtensions::IsNone(pivot))
        GetObject().SetPivot(ZibExtensions::ToVector2(pivot));
}

std::function<void(const std::string&)> IZibDialog::Answer() {
    return [self = Ref<IZibDialog>(this)](const std::string& label) { self->ButtonClicked(label); };
}

/// While it closes it can still be touched: a second answer would undo the first.
void IZibDialog::ButtonClicked(std::string label) {
    if (std::exchange(hasAnswered, true))
        return;
    ZibLog::Dbg(GetType().name + ". Button clicked:" + label);
    Closed(label);
    tweener->CloseDestroy();
}

} // namespace orbrush
