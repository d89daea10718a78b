#include "game/profile/customization_ui.h"

#include "engine/object/routine.h"
#include "engine/ui/scroll_view.h"
#include "game/core/store/setting.h"
#include "game/economy/item_manager.h"
#include "game/players/customization_data.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/profile_tappable_icon.h"
#include "game/ui/input/small_buttons.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {

const ComponentName<CustomizationUI> CUSTOMIZATION("CustomizationUI");

CustomizationItemUnlockManager& NewItems() {
    return *CustomizationItemUnlockManager::Instance();
}

} // namespace

void CustomizationUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CustomizationUI, scrollRect, avatarBtn, framesBtn, avatarObjRef, framesObjRef,
                     newAvatarNotification, newFrameNotification);
    m.Operation("ShowAvatars", &CustomizationUI::ShowAvatars);
    m.Operation("ShowFrames", &CustomizationUI::ShowFrames);
}

void CustomizationUI::OnEnabled() {
    ItemManager::GemsChanged.Add(this, &CustomizationUI::Refresh);
    ZibSetting::Instance()->OnAvtaarIconIdUpdate.Add(this, &CustomizationUI::RefreshAfterSet);
    ProfileHandler::Instance()->OnFrameUpdate.Add(this, &CustomizationUI::RefreshAfterSet);
    NewItems().NotifyPlayerForNewItem.Add(this, &CustomizationUI::RefreshMarks);
    scrollRect->valueChanged.Add(this, &CustomizationUI::NoteSeenItems);
    Open(selectedTab);
}

void CustomizationUI::OnDisabled() {
    ItemManager::GemsChanged.Remove(this, &CustomizationUI::Refresh);
    if (ZibSetting::HasInstance())
        ZibSetting::Instance()->OnAvtaarIconIdUpdate.Remove(this, &CustomizationUI::RefreshAfterSet);
    if (ProfileHandler::HasInstance())
        ProfileHandler::Instance()->OnFrameUpdate.Remove(this, &CustomizationUI::RefreshAfterSet);
    if (!CustomizationItemUnlockManager::HasInstance())
        return;
    NewItems().NotifyPlayerForNewItem.Remove(this, &CustomizationUI::RefreshMarks);
    TakeMarksOffSeenItems(); // or the map would go on calling for what was looked at
}

void CustomizationUI::Open(CustomTabs tab) {
    selectedTab = tab;
    TakeMarksOffSeenItems();
    Fill(tab);
    const bool isAvatars = tab == CustomTabs::Avatar;
    avatarBtn->ShowPressedUI(isAvatars);
    framesBtn->ShowPressedUI(!isAvatars);
    Object& avatars = *avatarObjRef->GetObject().GetParent();
    Object& frames = *framesObjRef->GetObject().GetParent();
    avatars.SetActive(isAvatars);
    frames.SetActive(!isAvatars);
    scrollRect->StopMovement();
    scrollRect->content = isAvatars ? &avatars : &frames;
    Refresh();
    StartRoutine(ShowNewOrWornOne());
}

/// Once: the tiles stay.
void CustomizationUI::Fill(CustomTabs tab) {
    Tiles& mine = tiles[size_t(tab)];
    if (!mine.empty())
        return;
    const auto add = [&mine](const ProfileTappableIcon& tile, int id, int cost) {
        Object& copy = *tile.GetObject().Copy(tile.GetObject().GetParent());
        copy.SetActive(true);
        mine.push_back(copy.Get<ProfileTappableIcon>());
        mine.back()->SetData(id, cost);
    };
    const CustomizationData& catalogue = CustomizationData::Instance();
    if (tab == CustomTabs::Avatar)
        for (const AvatarInfo& avatar : catalogue.FreeAvatars)
            add(*avatarObjRef, avatar.uniqueid, 0);
    else
        for (const ProfileFrameData& frame : catalogue.FramesData)
            add(*framesObjRef, frame.uniqueid, frame.coinsCost);
}

/// The marks on the way here lead to what is new.
Routine CustomizationUI::ShowNewOrWornOne() {
    do
        co_await NextFrame(); // in which the list takes its size
    while (scrollRect->viewport->ToWorld().ApplyDirection({1, 1}) == Vec2()); // the pop-up begins as a point
    scrollRect->SetNormalizedPosition({0, 1});
    const Tiles& mine = tiles[size_t(selectedTab)];
    auto shown = std::ranges::find_if(mine, [](const auto& tile) { return tile->IsNew(); });
    if (shown == mine.end())
        shown = std::ranges::find_if(mine, [](const auto& tile) { return tile->IsMySelectedItem(); });
    if (shown != mine.end())
        scrollRect->Reveal((*shown)->GetObject());
    NoteSeenItems({});
}

void CustomizationUI::Refresh() {
    for (const Tiles& list : tiles)
        for (const Ref<ProfileTappableIcon>& tile : list)
            tile->Refresh();
    newAvatarNotification->SetActive(NewItems().IsNewAvatarAvailable());
    newFrameNotification->SetActive(NewItems().IsNewFrameAvailable());
}

void CustomizationUI::NoteSeenItems(Vec2) {
    const Object& view = *scrollRect->viewport;
    for (const Ref<ProfileTappableIcon>& tile : tiles[size_t(selectedTab)]) {
        const bool isSeen = view.LocalRect().Contains(view.ToLocal(tile->GetObject().Position().XY()));
        if (isSeen && tile->IsNew() && std::ranges::find(newUnlockedItems, tile) == newUnlockedItems.end())
            newUnlockedItems.push_back(tile);
    }
}

/// They keep them while the player looks at the list.
void CustomizationUI::TakeMarksOffSeenItems() {
    for (const Ref<ProfileTappableIcon>& tile : std::exchange(newUnlockedItems, {}))
        NewItems().NewItemSeen(tile->Kind(), tile->GetItemId());
}

} // namespace orbrush
