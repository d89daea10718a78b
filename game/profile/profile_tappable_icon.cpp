#include "game/profile/profile_tappable_icon.h"

#include "game/core/string_lib.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/players/avatar_setter.h"
#include "game/players/profile_frame_setter.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/player_info_panel.h"
#include "game/services/reports/analytics.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ProfileTappableIcon> ICON("ProfileTappableIcon");

ProfileHandler& Profile() {
    return *ProfileHandler::Instance();
}

} // namespace

void ProfileTappableIcon::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ProfileTappableIcon, avatarSetter, frameSetter);
    ORBRUSH_REQUIRED(m, ProfileTappableIcon, equip, equipped, price, selected, notificationIcon, canBuy,
                     affordable, tooDear);
    m.Operation("OnEquipClick", &ProfileTappableIcon::OnEquipClick);
}

void ProfileTappableIcon::SetData(int id, int coinsCost) {
    itemId = id;
    cost = coinsCost;
    frameSetter ? frameSetter->SetFrameFromId(id) : avatarSetter->SetIconFromId(id);
    for (const Ref<ZibText>& text : {affordable, tooDear})
        text->Set(ZibStringLib::getNumberString(cost));
    Refresh();
}

bool ProfileTappableIcon::IsMySelectedItem() const {
    return itemId == (frameSetter ? Profile().GetWornFrame() : Profile().GetSelectedAvtar());
}

bool ProfileTappableIcon::IsUnLocked() const {
    return cost == 0 || Profile().IsFrameUnlocked(itemId);
}

bool ProfileTappableIcon::IsNew() const {
    return CustomizationItemUnlockManager::Instance()->IsThisNewUnlockedItem(Kind(), itemId);
}

void ProfileTappableIcon::Refresh() {
    const bool isMine = IsMySelectedItem(), isRich = ItemManager::Gems() >= cost;
    selected->SetActive(isMine);
    equipped->SetActive(isMine);
    equip->SetActive(!isMine && IsUnLocked());
    price->SetActive(!IsUnLocked());
    canBuy->SetActive(isRich);
    affordable->GetObject().SetActive(isRich);
    tooDear->GetObject().SetActive(!isRich);
    notificationIcon->SetActive(IsNew());
}

void ProfileTappableIcon::OnEquipClick() {
    if (IsMySelectedItem())
        return;
    if (IsUnLocked())
        return ItemEquipped();
    if (!Buy())
        return GetObject().GetAbove<PlayerInfoPanel>()->LeaveForShop("Profile_Frame");
    if (BaseManager::HasInstance())
        BaseManager::Instance()->CreatePlayAudioObject(BaseManager::Instance()->sfxReward.boostAdded);
    ZibFirebaseAnalytics::SendProfileItemPurchasedEvent("Frame", std::to_string(itemId));
}

bool ProfileTappableIcon::Buy() {
    return ItemManager::Instance()->Buy(cost, ReasonLabel::Profile_Frame, true, [this] {
        Profile().SetUnlockedFrame(itemId);
        ItemEquipped();
    });
}

void ProfileTappableIcon::ItemEquipped() {
    CustomizationItemUnlockManager::Instance()->NewItemSeen(Kind(), itemId);
    frameSetter ? Profile().SetSelectedFrame(itemId) : Profile().SetSelectedAvtar(itemId);
}

} // namespace orbrush
