#pragma once

#include "engine/object/component.h"
#include "game/players/profile_handler.h"

namespace orbrush {

class AvatarSetter;
class ProfileFrameSetter;
class ZibText;

/// A face or a frame in the shop: its button puts it on, and pays for it first where that is needed.
class ProfileTappableIcon final : public Component {
public:
    Ref<AvatarSetter> avatarSetter;      // on a tile for faces
    Ref<ProfileFrameSetter> frameSetter; // on one for frames
    Ref<Object> equip, equipped, price;  // what the button looks like
    Ref<Object> selected;                // around the one that the player wears
    Ref<Object> notificationIcon;        // it is new
    Ref<Object> canBuy;                  // the ground of a price that one can pay
    Ref<ZibText> affordable, tooDear;    // the price

    void SetData(int id, int cost);
    /// To what the player wears, owns and could pay now.
    void Refresh();
    void OnEquipClick();

    CustomTabs Kind() const { return frameSetter ? CustomTabs::Frames : CustomTabs::Avatar; }
    int GetItemId() const { return itemId; }
    bool IsMySelectedItem() const;
    bool IsNew() const;
    static void Describe(Members& members);

private:
    bool IsUnLocked() const;
    bool Buy();
    void ItemEquipped();

    int itemId = 0, cost = 0;
};

} // namespace orbrush
