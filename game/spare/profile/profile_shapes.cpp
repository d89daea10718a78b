#include "game/spare/profile/profile_shapes.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/players/customization_data.h"
#include "game/players/profile_frame_setter.h"
#include "game/spare/profile/avatar_catalogue.h"

namespace orbrush {
namespace {
const ComponentName<RectangularFrame> RECTANGULAR_FRAME("RectangularFrame");
const ComponentName<AvatarShelf> AVATAR_SHELF("AvatarShelf");
} // namespace

void RectangularFrame::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, RectangularFrame, border, seal);
    m.Add("frameId", &RectangularFrame::frameId);
}

void RectangularFrame::SetFrameFromId(int id) {
    frameId = id;
    border->color = CustomizationData::Instance().GetFrameData(id).nameBgColor;
    seal->sprite = ProfileFrameSetter::PictureOf(id);
}

void AvatarShelf::Describe(Members& m) {
    Component::Describe(m);
    m.Add("face", &AvatarShelf::face).Required();
}

void AvatarShelf::OnStarted() {
    const AvatarsData& avatars = AvatarsData::Instance();
    for (const auto* list : {&avatars.StaticAvatars, &avatars.GradientAvatars, &avatars.AnimatedAvatars})
        for (const EarnedAvatar& avatar : *list) {
            const Ref<Object> copy = face->GetObject().Copy(&GetObject());
            copy->Get<Image>()->sprite =
                App().pictures->Find("faces/earned/" + std::to_string(avatar.uniqueid));
            copy->SetActive(true);
        }
}

} // namespace orbrush
