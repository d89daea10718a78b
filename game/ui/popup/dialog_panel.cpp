#include "game/ui/popup/dialog_panel.h"

#include "engine/object/component_type.h"
#include "engine/reflect/describe.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/ui/popup/dialog_button.h"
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

void IZibDialog::Offer(ZibDialogButton& button, const DialogAnswer& answer) {
    button.Set(answer.text, [self = Ref<IZibDialog>(this), then = answer.then](const std::string& label) {
        self->Finish(label, then ? then : self->otherwise);
    });
}

/// While it closes it can still be touched: a second answer would undo the first.
void IZibDialog::Finish(const std::string& label, const std::function<void()>& then) {
    if (std::exchange(hasAnswered, true))
        return;
    ZibLog::Dbg(GetType().name + ". Button clicked:" + label);
    Closed(label);
    if (then)
        Guarded("the answer to a dialog", then);
    tweener->CloseDestroy();
}

} // namespace orbrush
