#pragma once

#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

class Image;
class ZibText;

/// The frame around a friend's row.
class FriendFrame final : public Component {
public:
    Ref<Image> img; // its own unless set

    void SetImageSprite(const Picture& sprite);
    static void Describe(Members& members);
};

/// A star beside a friend: with a level's number, or without one with a picture in its place.
class LBStar final : public Component {
public:
    Ref<Image> img, messageImg;
    Ref<ZibText> myLevelText;

    void Reset();
    void Set(const Picture& sprite, const std::string& value, bool setChildImage);
    void OnStarted() override;
    static void Describe(Members& members);

private:
    Picture defaultSprite;
};

/// Marks a friend's row that can be pressed.
class FbFriend final : public ZibButtonBase {};

/// Signs in to the social network.
class FbLoginButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
