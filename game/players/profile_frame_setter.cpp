#include "game/players/profile_frame_setter.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/players/customization_data.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<ProfileFrameSetter> FRAME_SETTER("ProfileFrameSetter");
constexpr float FACE_IN_FRAME = 0.867f; // where the frame is 1.3 times as large as a plain face
} // namespace

void ProfileFrameSetter::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ProfileFrameSetter, face, baseImages, isStill);
}

Picture ProfileFrameSetter::PictureOf(int frameId) {
    const int known = CustomizationData::Instance().GetFrameData(frameId).uniqueid;
    return App().pictures->Find("faces/frames/" + std::to_string(known));
}

void ProfileFrameSetter::SetFrameFromId(int frameId) {
    if (std::exchange(itemId, frameId) == frameId)
        return;
    for (size_t i = GetObject().ChildCount(); i-- > 0;)
        GetObject().Child(i).Destroy();
    const bool hasFrame = frameId != CustomizationData::NO_FRAME;
    const Ref<Image> image = GetObject().Get<Image>();
    const Ref<SpriteRenderer> sprite = GetObject().Get<SpriteRenderer>();
    image ? image->SetEnabled(hasFrame) : sprite->SetEnabled(hasFrame);
    if (face)
        face->SetLocalScale(hasFrame ? Vec3(FACE_IN_FRAME, FACE_IN_FRAME, 1) : Vec3(1, 1, 1));
    if (!hasFrame)
        return;
    const ProfileFrameData& frame = CustomizationData::Instance().GetFrameData(frameId);
    (image ? image->sprite : sprite->sprite) = PictureOf(frameId);
    for (const Ref<Image>& base : baseImages)
        base->color = frame.nameBgColor;
    if (!isStill)
        frame.templateObj.Copy(&GetObject());
}

} // namespace orbrush
