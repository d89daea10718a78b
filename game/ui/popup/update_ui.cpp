#include "game/ui/popup/update_ui.h"

#include "game/core/time/event_manager.h"
#include "game/services/app_version_reader.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/communicator.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {

const ComponentName<UpdateUI> UPDATE_UI("UpdateUI");
const ComponentName<UpdateUIContent> CONTENT("UpdateUIContent");

} // namespace

// --- UpdateUIContent

void UpdateUIContent::Describe(Members& members) {
    Component::Describe(members);
    members.Add("btnClose", &UpdateUIContent::btnClose).Required();
    members.Add("planeTweener", &UpdateUIContent::planeTweener).Required();
    members.Operation("Close", &UpdateUIContent::Close);
    members.Operation("ShowStorePage", &UpdateUIContent::ShowStorePage);
}

void UpdateUIContent::Show(bool showCloseButton) {
    btnClose->SetInteractable(showCloseButton);
    btnClose->GetObject().SetActive(showCloseButton);
    planeTweener->Show();
}

void UpdateUIContent::Close() {
    planeTweener->Close([self = Ref<UpdateUIContent>(this)] {
        if (self && self->onClose)
            self->onClose();
    });
}

void UpdateUIContent::ShowStorePage() {
    if (!App().Service<Browser>().Open(Communicator::STORE_PAGE()))
        Communicator::PlayStore_Browser_NotAvailable();
}

// --- UpdateUI

bool UpdateUI::IsDue() {
    if (!AppVersionReader::HasInstance())
        return false;
    const Ref<AppVersionReader> version = AppVersionReader::Instance();
    return version->ForceUpdateRequired ||
           (version->UpdateAvailable && ZibEventManager::Instance()->IsReady(UPDATE_UI_EVENT, true));
}

void UpdateUI::Show(std::function<void()> callback) {
    if (!IsDue()) {
        if (callback)
            callback();
        return;
    }
    ZibEventManager::Instance()->ResetRegisterEventHours(UPDATE_UI_EVENT, UPDATE_UI_HOURS);
    Check();
    content->onClose = std::move(callback);
    content->Show(!AppVersionReader::Instance()->ForceUpdateRequired);
}

void UpdateUI::Check() {
    if (content)
        return;
    const Ref<Object> copy = PopUpAssetLoader::GetUpdateUIPopUp(RESOURCE_NAME).Copy(&GetObject());
    copy->name = RESOURCE_NAME;
    content = copy->Get<UpdateUIContent>();
}

} // namespace orbrush
