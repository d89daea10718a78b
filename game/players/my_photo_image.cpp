#include "game/players/my_photo_image.h"

#include "game/core/store/setting.h"
#include "game/players/avatar_setter.h"
#include "game/services/subscription_manager.h"

namespace orbrush {
namespace {
const ComponentName<MyPhotoImage> MY_PHOTO_IMAGE("MyPhotoImage");
} // namespace

void MyPhotoImage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("AvatarSetter", &MyPhotoImage::AvatarSetter).Required();
    m.Add("goldenImage", &MyPhotoImage::goldenImage);
}

void MyPhotoImage::OnEnabled() {
    SubscriptionManager::OnSubscriptionPurchased().Add(this, &MyPhotoImage::SetFrame);
    SubscriptionManager::OnSubscriptionExpired().Add(this, &MyPhotoImage::SetFrame);
    SetFrame();
    ZibSetting::Instance()->OnAvtaarIconIdUpdate.Add(this, &MyPhotoImage::UpdateAvtaarImage);
    UpdateAvtaarImage(ZibSetting::Instance()->userSetting.AvtaarId);
}

void MyPhotoImage::OnDisabled() {
    SubscriptionManager::OnSubscriptionPurchased().Remove(this, &MyPhotoImage::SetFrame);
    SubscriptionManager::OnSubscriptionExpired().Remove(this, &MyPhotoImage::SetFrame);
    if (ZibSetting::HasInstance())
        ZibSetting::Instance()->OnAvtaarIconIdUpdate.Remove(this, &MyPhotoImage::UpdateAvtaarImage);
}

void MyPhotoImage::SetFrame() {
    if (goldenImage)
        goldenImage->SetActive(SubscriptionManager::IsGoldenSubscriptionActive());
}

void MyPhotoImage::UpdateAvtaarImage(int id) {
    AvatarSetter->SetIconFromId(id);
}

} // namespace orbrush
