#include "game/ui/popup/purchase_failed.h"

#include "engine/object/component_type.h"
#include "game/ui/popup/plane_tweener.h"

#include <utility>

namespace orbrush {

static const ComponentName<PurchaseFailedUI> PURCHASE_FAILED_UI("PurchaseFailedUI");

void PurchaseFailedUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("myTweener", &PurchaseFailedUI::myTweener).Required();
    m.Operation("Close", &PurchaseFailedUI::Close);
}

void PurchaseFailedUI::Show(std::function<void()> closeCallback) {
    onClose = std::move(closeCallback);
    myTweener->Show();
}

void PurchaseFailedUI::Close() {
    myTweener->Close([closed = std::exchange(onClose, nullptr)] {
        if (closed)
            closed();
    });
}

} // namespace orbrush
