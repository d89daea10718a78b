#pragma once

#include "engine/object/component.h"
#include "game/players/profile_handler.h"

#include <vector>

namespace orbrush {

class ButtonBgChanger;
class ProfileTappableIcon;
class ScrollView;

/// All faces and frames there are, in two lists that share one scroll view.
class CustomizationUI final : public Component {
public:
    Ref<ScrollView> scrollRect;
    Ref<ButtonBgChanger> avatarBtn, framesBtn;
    Ref<ProfileTappableIcon> avatarObjRef, framesObjRef; // copied for each
    Ref<Object> newAvatarNotification, newFrameNotification;

    void ShowAvatars() { Open(CustomTabs::Avatar); }
    void ShowFrames() { Open(CustomTabs::Frames); }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    using Tiles = std::vector<Ref<ProfileTappableIcon>>;
    void Open(CustomTabs tab);
    void Fill(CustomTabs tab);
    Routine ShowNewOrWornOne();
    void Refresh();
    void RefreshAfterSet(int) { Refresh(); }
    void RefreshMarks(bool) { Refresh(); }
    void NoteSeenItems(Vec2);
    void TakeMarksOffSeenItems();

    Tiles tiles[2];
    Tiles newUnlockedItems; // that came into view since a list was opened
    CustomTabs selectedTab = CustomTabs::Avatar;
};

} // namespace orbrush
