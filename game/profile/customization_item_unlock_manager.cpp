#include "game/profile/customization_item_unlock_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {

using Marks = CustomizationItemUnlockManager::NewItemsUnlockedInfo;

void Marks::CustomizationItems::Describe(Members& m) {
    m.Add("Avatar", &CustomizationItems::Avatar);
    m.Add("Frames", &CustomizationItems::Frames);
}

void Marks::Describe(Members& m) {
    m.Add("customizationItems", &NewItemsUnlockedInfo::customizationItems);
}

void CustomizationItemUnlockManager::Init() {
    newItems = ZibJsonConvert::DeserializeObscuredPrefs<NewItemsUnlockedInfo>(PP_NEW_ITEMS);
    ProfileHandler::Instance()->NewItemUnlocked.Add(this, &CustomizationItemUnlockManager::OnNewItemUnlocked);
}

std::vector<int>& CustomizationItemUnlockManager::ItemsOf(CustomTabs kind) {
    auto& items = newItems.customizationItems;
    return kind == CustomTabs::Avatar ? items.Avatar : items.Frames;
}

bool CustomizationItemUnlockManager::IsThisNewUnlockedItem(CustomTabs kind, int id) {
    return std::ranges::find(ItemsOf(kind), id) != ItemsOf(kind).end();
}

void CustomizationItemUnlockManager::OnNewItemUnlocked(CustomTabs kind, int id) {
    if (id < 0 || IsThisNewUnlockedItem(kind, id))
        return;
    ItemsOf(kind).push_back(id);
    SaveAndTell();
}

void CustomizationItemUnlockManager::NewItemSeen(CustomTabs kind, int id) {
    if (std::erase(ItemsOf(kind), id) > 0)
        SaveAndTell();
}

void CustomizationItemUnlockManager::SaveAndTell() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_NEW_ITEMS, newItems);
    NotifyPlayerForNewItem(IsAnyNewItemAvailable());
}

bool CustomizationItemUnlockManager::IsTutorialShown() {
    return App().obscuredStore->GetBool(PP_TUTORIAL);
}

void CustomizationItemUnlockManager::FinishTutorial() {
    App().obscuredStore->SetBool(PP_TUTORIAL, true);
}

} // namespace orbrush
