#include "game/ui/popup/exit_dialog.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/ui/input/escape.h"
#include "game/ui/popup/dialog_button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ZibExitDialogUI> ZIB_EXIT_DIALOG_UI("ZibExitDialogUI");

} // namespace

void ZibExitDialogUI::Describe(Members& members) {
    IZibDialog::Describe(members);
    members.Add("descriptionTxt", &ZibExitDialogUI::descriptionTxt).Required();
    members.Add("titleTxt", &ZibExitDialogUI::titleTxt).Required();
    members.Add("disableEscape", &ZibExitDialogUI::disableEscape).Required();
    members.Add("button1", &ZibExitDialogUI::button1).Required();
    members.Add("button2", &ZibExitDialogUI::button2).Required();
    members.Add("btnClose", &ZibExitDialogUI::btnClose).Required();
    members.Add("atStake", &ZibExitDialogUI::atStake).Required();
}

/// Above the answers.
void ZibExitDialogUI::Warn(const Picture& picture, const std::string& text) {
    const Object& answers = *button1->GetObject().GetParent();
    const Ref<Object> warning = App().templates.Make("popups/Warning", answers.GetParent());
    warning->SetSiblingIndex(answers.SiblingIndex());
    warning->Find("Picture")->Get<Image>()->sprite = picture;
    warning->Find("Line")->Get<ZibText>()->Set(text);
    if (atStake->GetObject().IsActive())
        return;
    atStake->sprite = picture;
    atStake->GetObject().SetActive(true);
}

void ZibExitDialogUI::OnEnabled() {
    App().scenes.ActiveChanged.Add(this, &ZibExitDialogUI::OnSceneChanged);
}

void ZibExitDialogUI::OnDisabled() {
    App().scenes.ActiveChanged.Remove(this, &ZibExitDialogUI::OnSceneChanged);
}

void ZibExitDialogUI::Initialize(const Content& content) {
    GetObject().SetActive(true);
    otherwise = content.otherwise;
    disableEscape->SetEnabled(false);
    titleTxt->Set(content.title);
    descriptionTxt->Set(content.text);
    btnClose->SetActive(content.showClose);
    Offer(*button1, content.button1Text);
    Offer(*button2, content.button2Text);
    SetPivot(content.pivot);
    atStake->GetObject().SetActive(false);
    Opened(*this);
    tweener->showEffect = content.showEffect;
    tweener->Show();
}

} // namespace orbrush
