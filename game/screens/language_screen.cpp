#include "game/screens/language_screen.h"

#include "engine/draw/image.h"
#include "engine/ui/scroll_view.h"
#include "game/core/asset_bundle_manager.h"
#include "game/text/localization.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<LanguageButton> LANGUAGE_BUTTON("LanguageButton");
const ComponentName<LanguageUIContent> LANGUAGE_UI_CONTENT("LanguageUIContent");
const ComponentName<LanguagePopup> LANGUAGE_POPUP("LanguagePopup");
const ComponentName<LanguageUIButton> LANGUAGE_UI_BUTTON("LanguageUIButton");
} // namespace

// --- A language

void LanguageButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, LanguageButton, displayText, selectedText);
    ORBRUSH_MEMBERS(m, LanguageButton, btnNormalSprite, btnSelectedSprite);
}

void LanguageButton::Set(const std::string& label, const std::string& code, bool isRTLCode,
                         std::function<void()> whenChosen) {
    for (const Ref<ZibText>& text : {displayText, selectedText}) {
        text->isForcedRTL = text->allowRTL = isRTLCode;
        text->Set(label);
    }
    value = code;
    onClose = std::move(whenChosen);
}

void LanguageButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    TextStrings::LanguageChanged.Add(this, &LanguageButton::ShowChoice);
    ShowChoice();
}

bool LanguageButton::IsChosen() const {
    return value == TextStrings::Instance()->LanguageCode;
}

void LanguageButton::ShowChoice() {
    selectedText->GetObject().SetActive(IsChosen());
    displayText->GetObject().SetActive(!IsChosen());
    GetObject().Get<Image>()->sprite = IsChosen() ? btnSelectedSprite : btnNormalSprite;
}

void LanguageButton::OnClick() {
    ZibButtonInteractable::OnClick();
    TextStrings::Instance()->Initialize(value);
    onClose();
}

// --- The pop-up

void LanguageUIContent::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LanguageUIContent, buttonTemplate, parent, scrollRect);
    m.Operation("Close", &LanguageUIContent::Close);
}

void LanguageUIContent::Show() {
    MakeButtons();
    ScrollToChoice();
    scrollRect->SetEnabled(false); // a finger that is still down must not move it
    GetObject().Get<PlaneTweener>()->Show([this] {
        scrollRect->SetEnabled(true);
        scrollRect->StopMovement();
    });
}

/// Before it grows: in a list of no size nothing has a place.
void LanguageUIContent::ScrollToChoice() {
    GetObject().SetActive(true);
    GetObject().SetLocalScale(1);
    for (const Ref<LanguageButton>& button : parent->GetAllBelow<LanguageButton>())
        if (button->IsChosen())
            scrollRect->Reveal(button->GetObject());
}

void LanguageUIContent::Close() {
    GetObject().Get<PlaneTweener>()->Close();
}

void LanguageUIContent::MakeButtons() {
    if (std::exchange(isInited, true))
        return;
    const LocalizationRow& codes = *Localization::Instance().GetRow(rowIds::HEADER_CODE);
    const LocalizationRow& names = *Localization::Instance().GetRow(rowIds::HEADER_VALUE);
    buttonTemplate->GetObject().SetActive(false);
    for (int column = 0; column < codes.Length; ++column) {
        if (codes[column].empty())
            continue;
        const Ref<Object> button = buttonTemplate->GetObject().Copy(parent.Get());
        button->name = codes[column];
        button->Get<LanguageButton>()->Set(names[column], codes[column], TextStrings::IsRTL(codes[column]),
                                           [this] { Close(); });
        button->SetActive(true);
    }
}

void LanguagePopup::Show() {
    if (!content) {
        const Ref<Object> popUp =
            ZibAssetBundleManager::Instance()->GetPopUp(resourceName).Copy(&GetObject());
        if (!popUp)
            return;
        popUp->name = resourceName;
        content = popUp->Get<LanguageUIContent>();
    }
    content->Show();
}

void LanguageUIButton::OnClick() {
    ZibButtonInteractable::OnClick();
    LanguagePopup::Instance()->Show();
}

} // namespace orbrush
