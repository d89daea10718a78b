#include "game/events/kit/video_icon.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/services/adv_manager.h"

namespace orbrush {

static const ComponentName<VideoIcon> VIDEO_ICON("VideoIcon");

void VideoIcon::Describe(Members& m) {
    Component::Describe(m);
    m.Add("pale", &VideoIcon::pale);
}

void VideoIcon::OnEnabled() {
    AdvManager::VideosChanged.Add(this, &VideoIcon::Refresh);
    Refresh();
}

void VideoIcon::Refresh() {
    GetObject().Get<Image>()->material = AdvManager::HasRewardedVideo() ? MaterialRef<Material>() : pale;
}

} // namespace orbrush
