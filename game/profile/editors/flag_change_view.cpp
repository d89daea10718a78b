#include "game/profile/editors/flag_change_view.h"

#include "engine/draw/image.h"
#include "engine/ui/scroll_view.h"
#include "game/core/country_codes.h"
#include "game/core/extensions.h"
#include "game/core/store/setting.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<FlagChangeButton> FLAG_CHANGE_BUTTON("FlagChangeButton");
const ComponentName<FlagChangeView> FLAG_CHANGE_VIEW("FlagChangeView");
constexpr float OPENING_TIME = 0.05f; // until the pop-up has a size
constexpr float ROW_BESIDE = 112;     // of the chosen flag, which is seen, too
} // namespace

// --- A country

void FlagChangeButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, FlagChangeButton, icon, code);
    ORBRUSH_MEMBERS(m, FlagChangeButton, btnNormalSprite, btnSelectedSprite);
}

void FlagChangeButton::Set(const std::string& flagId, const std::string& label,
                           std::function<void()> onClose) {
    FlagId = flagId;
    OnClose = std::move(onClose);
    icon->sprite = ZibExtensions::GetFlag(flagId);
    code->Set(label);
    code->GetObject().SetActive(!label.empty());
}

/// By the picture, as a country goes by several codes.
bool FlagChangeButton::IsSelected() const {
    return icon->sprite == ZibExtensions::GetFlag(ZibSetting::Instance()->userSetting.GetAvtaarCountry());
}

void FlagChangeButton::ShowSelection() {
    GetObject().Get<Image>()->sprite = IsSelected() ? btnSelectedSprite : btnNormalSprite;
}

void FlagChangeButton::OnClick() {
    ZibButtonInteractable::OnClick();
    ZibSetting::Instance()->userSetting.SetAvtaarCountry(FlagId);
    OnClose();
}

// --- The pop-up

void FlagChangeView::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlagChangeView, buttonTemplate, parent, scrollRect);
}

void FlagChangeView::OnEnabled() {
    if (!std::exchange(isInited, true))
        MakeButtons();
    StartRoutine(ShowSelection());
}

Routine FlagChangeView::ShowSelection() {
    Ref<Object> selected;
    for (const Ref<FlagChangeButton>& button : parent->GetAllBelow<FlagChangeButton>(true)) {
        button->ShowSelection();
        if (button->IsSelected())
            selected = &button->GetObject();
    }
    co_await RealSeconds(OPENING_TIME);
    if (selected)
        scrollRect->Reveal(*selected, ROW_BESIDE);
}

void FlagChangeView::MakeButtons() {
    AddButton("Country", "");
    for (const auto& [three, two] : IsoCountryCodes())
        if (ZibExtensions::IsFlagPresent(two))
            AddButton(two, three);
}

void FlagChangeView::AddButton(const std::string& flagId, const std::string& label) {
    const Ref<Object> button = buttonTemplate->GetObject().Copy(parent.Get());
    button->name = flagId;
    button->Get<FlagChangeButton>()->Set(flagId, label, [this] { GetObject().Get<PlaneTweener>()->Close(); });
    button->SetActive(true);
}

} // namespace orbrush
