#include "game/ui/popup/pop_ups.h"

#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"

#include <map>

namespace orbrush {
namespace {
struct PopUpCopies {
    std::map<std::string, Ref<Object>> all; // by the paths of their templates
};
} // namespace

Ref<Object> PopUps::Show(const ObjectTemplate& popUp) {
    return Show(popUp, *PopupCanvas::Instance()->GeneralPopUpParent);
}

Ref<Object> PopUps::Show(const ObjectTemplate& popUp, Object& parent) {
    Ref<Object>& copy = App().Service<PopUpCopies>().all[popUp.Path()];
    if (!copy || copy->Get<PlaneTweener>()->IsLeavingForGood())
        copy = popUp.Copy(&parent);
    if (!copy)
        return nullptr;
    copy->SetAsLastSibling();
    if (const Ref<PlaneTweener> panel = copy->Get<PlaneTweener>(); !panel->IsOpen())
        panel->Show();
    return copy;
}

Ref<Object> PopUps::FindOpen(const ObjectTemplate& popUp) {
    const std::map<std::string, Ref<Object>>& all = App().Service<PopUpCopies>().all;
    const auto copy = all.find(popUp.Path());
    return copy != all.end() && copy->second && copy->second->Get<PlaneTweener>()->IsOpen() ? copy->second
                                                                                            : nullptr;
}

} // namespace orbrush
