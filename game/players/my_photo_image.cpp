#include "game/players/my_photo_image.h"

#include "game/core/store/setting.h"
#include "game/economy/subscription_manager.h"
#include "game/players/avatar_setter.h"
#include "game/players/customization_data.h"
#include "game/players/profile_frame_setter.h"
#include "game/players/profile_handler.h"

namespace orbrush {
namespace {
const ComponentName<MyPhotoImage> MY_PHOTO_IMAGE("MyPhotoImage");
} // namespace

void MyPhotoImage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("AvatarSetter", &MyPhotoImage::AvatarSetter).Required();
    ORBRUSH_MEMBERS(m, MyPhotoImage, frame, onlyPlain, onlyFramed, goldenImage);
}

void MyPhotoImage::OnEnabled() {
    SubscriptionManager::OnSubscriptionPurchased.Add(this, &MyPhotoImage::ShowMembership);
    SubscriptionManager::OnSubscriptionExpired.Add(this, &MyPhotoImage::ShowMembership);
    ShowMembership();
    ZibSetting::Instance()->OnAvtaarIconIdUpdate.Add(this, &MyPhotoImage::UpdateAvtaarImage);
    UpdateAvtaarImage(ZibSetting::Instance()->userSetting.AvtaarId);
    ProfileHandler::Instance()->OnFrameUpdate.Add(this, &MyPhotoImage::SetFrame);
    SetFrame(ProfileHandler::Instance()->GetWornFrame());
}

void MyPhotoImage::OnDisabled() {
    SubscriptionManager::OnSubscriptionPurchased.Remove(this, &MyPhotoImage::ShowMembership);
    SubscriptionManager::OnSubscriptionExpired.Remove(this, &MyPhotoImage::ShowMembership);
    if (ZibSetting::HasInstance())
        ZibSetting::Instance()->OnAvtaarIconIdUpdate.Remove(this, &MyPhotoImage::UpdateAvtaarImage);
    if (ProfileHandler::HasInstance())
        ProfileHandler::Instance()->OnFrameUpdate.Remove(this, &MyPhotoImage::SetFrame);
}

void MyPhotoImage::ShowMembership() {
    if (goldenImage)
        goldenImage->SetActive(SubscriptionManager::IsGoldenSubscriptionActive());
}

void MyPhotoImage::SetFrame(int id) {
    if (!frame)
        return;
    frame->SetFrameFromId(id);
    const bool isPlain = id == CustomizationData::NO_FRAME;
    for (const Ref<Object>& part : onlyPlain)
        part->SetActive(isPlain);
    for (const Ref<Object>& part : onlyFramed)
        part->SetActive(!isPlain);
}

void MyPhotoImage::UpdateAvtaarImage(int id) {
    AvatarSetter->SetIconFromId(id);
}

} // namespace orbrush
