#include "game/ui/popup/message_dialog.h"

#include "engine/draw/image.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "engine/ui/layout_element.h"
#include "game/core/log.h"
#include "game/ui/input/escape.h"
#include "game/ui/popup/dialog_button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {

namespace {

const ComponentName<ZibDialogUI> ZIB_DIALOG_UI("ZibDialogUI");

/// Anything smaller than a scene stands on a stage, in its light.
void ShowPicture(Image& image, const Picture& picture) {
    constexpr float SCENE_WIDTH = 400, SCENE_HEIGHT = 288, STAGE_HEIGHT = 216, MARGIN = 56;
    Object& stage = *image.GetObject().GetParent();
    stage.SetActive(bool(picture));
    image.sprite = picture;
    if (!picture)
        return;
    const bool isScene = picture->Size().x > SCENE_WIDTH;
    const float height = isScene ? SCENE_HEIGHT : STAGE_HEIGHT;
    stage.Get<Image>()->SetEnabled(!isScene);
    stage.Get<LayoutElement>()->preferredHeight = height;
    image.GetObject().SetSize({image.GetObject().LocalRect().Size().x, isScene ? height : height - MARGIN});
}

} // namespace

void ZibDialogUI::Describe(Members& members) {
    IZibDialog::Describe(members);
    members.Add("buttonTemplate", &ZibDialogUI::buttonTemplate).Required();
    members.Add("titleTxt", &ZibDialogUI::titleTxt).Required();
    members.Add("descriptionTxt", &ZibDialogUI::descriptionTxt).Required();
    members.Add("closeButton", &ZibDialogUI::closeButton).Required();
    members.Add("otherButtonTemplate", &ZibDialogUI::otherButtonTemplate).Required();
    members.Add("riskyButtonTemplate", &ZibDialogUI::riskyButtonTemplate).Required();
    members.Add("buttonParent", &ZibDialogUI::buttonParent).Required();
    members.Add("longButtonParent", &ZibDialogUI::longButtonParent).Required();
    members.Add("icon", &ZibDialogUI::icon).Required();
    members.Add("disableEscape", &ZibDialogUI::disableEscape).Required();
    members.Add("popUp", &ZibDialogUI::popUp).Required();
    members.Add("hostSpine", &ZibDialogUI::hostSpine).Required();
}

void ZibDialogUI::Initialize(const Content& content) {
    GetObject().SetActive(true);
    otherwise = content.otherwise;
    closeButton->SetActive(content.showClose);
    disableEscape->SetEnabled(!content.showClose);
    titleTxt->Set(content.title);
    descriptionTxt->Set(content.text);
    ShowPicture(*icon, content.icon);
    if (content.treasureTut)
        popUp->SetLocalPosition({0, -200, 0});
    AddButtons(content);
    SetPivot(content.pivot);
    ShowHost(content.hostAnimName);
    tweener->showEffect = content.showEffect;
    tweener->reportToFrostOverlay = content.showSnowFlake;
    tweener->Show();
}

void ZibDialogUI::AddButtons(const Content& content) {
    const auto count =
        std::ranges::count_if(content.buttonsText, [](const auto& answer) { return !answer.text.empty(); });
    const Ref<Object> parent = count > 2 ? longButtonParent : buttonParent;
    buttonParent->SetActive(count > 0 && parent == buttonParent);
    longButtonParent->SetActive(parent == longButtonParent);
    for (const DialogAnswer& answer : content.buttonsText) {
        if (answer.text.empty())
            continue;
        const bool isFirst = parent->ChildCount() == 0;
        const bool invites = isFirst != content.isFirstRisky;
        const Ref<ZibDialogButton> source = invites   ? buttonTemplate
                                            : isFirst ? riskyButtonTemplate
                                                      : otherButtonTemplate;
        const Ref<Object> button = source->GetObject().Copy(parent.Get());
        button->SetActive(true);
        const Ref<Object> sign = button->FindBelow("Icon");
        sign->SetActive(bool(content.buttonIcon));
        sign->Get<Image>()->sprite = content.buttonIcon;
        ZibLog::Dbg("ZibDialogUI. Setting button text:" + answer.text);
        Offer(*button->Get<ZibDialogButton>(), answer);
    }
}

void ZibDialogUI::ShowHost(const std::string& animation) {
    hostSpine->GetObject().SetActive(!animation.empty());
    if (!animation.empty())
        hostSpine->Play(animation, true);
}

} // namespace orbrush
