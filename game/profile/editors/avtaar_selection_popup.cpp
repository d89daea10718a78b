#include "game/profile/editors/avtaar_selection_popup.h"

#include "game/core/store/setting.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<AvtaarView> AVTAAR_VIEW("AvtaarView");
const ComponentName<AvtaarSelectionPopUp> AVTAAR_SELECTION_POP_UP("AvtaarSelectionPopUp");
} // namespace

void AvtaarView::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("Id", &AvtaarView::Id);
    m.Add("Selection", &AvtaarView::Selection).Required();
}

void AvtaarView::OnClick() {
    ZibButtonInteractable::OnClick();
    GetObject().GetAbove<AvtaarSelectionPopUp>()->OnAvtaarClick(*this);
}

void AvtaarSelectionPopUp::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("ClosePopUp", &AvtaarSelectionPopUp::ClosePopUp);
}

void AvtaarSelectionPopUp::OnAvtaarClick(const AvtaarView& view) {
    if (selectedAvtaar)
        selectedAvtaar->SetActive(false);
    selectedAvtaar = view.Selection;
    selectedAvtaar->SetActive(true);
    ZibSetting::Instance()->userSetting.SetAvtaarIconId(view.Id);
}

void AvtaarSelectionPopUp::ClosePopUp() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

} // namespace orbrush
