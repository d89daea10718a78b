/*
 * A component that plays a named clip on its object through a ClipStage, made when it is first
 * asked to play. The clip comes from the AnimatorFiles of the application, and OnStep drives the
 * stage by game or real time. Stopping returns the stage to rest but keeps it for the next Play.
 */
#include "engine/motion/animator/clip_player.h"

#include "engine/app/application.h"
#include "engine/motion/animator/animator_files.h"
#include "engine/motion/animator/clip_stage.h"
#include "engine/object/component_type.h"
#include "engine/reflect/resource_name.h"

namespace orbrush {
namespace {
const ComponentName<ClipPlayer> CLIP_PLAYER("ClipPlayer");
} // namespace

ClipPlayer::ClipPlayer() = default;
ClipPlayer::~ClipPlayer() = default;

static const ResourceName CLIP_NAME("clip", [](const std::string& name) {
    return App().Service<AnimatorFiles>().HasClip(name);
});

void ClipPlayer::Describe(Members& members) {
    Component::Describe(members);
    // The member's type is kept as a pointer, so CLIP_NAME has to be static.
    members.Add("clip", &ClipPlayer::clip).type = &CLIP_NAME;
    ORBRUSH_MEMBERS(members, ClipPlayer, playWhenShown, speed, realTime);
    members.Operation("Play", &ClipPlayer::PlayOther);
    members.Operation("Stop", &ClipPlayer::Stop);
}

void ClipPlayer::OnEnabled() {
    if (playWhenShown && !clip.empty())
        Play();
}

void ClipPlayer::Play(const std::string& name) {
    if (!stage)
        stage = std::make_unique<ClipStage>(GetObject());
    stage->Play(App().Service<AnimatorFiles>().FindClip(name));
    // A step of no length shows the beginning at once and makes the calls at time 0, without
    // waiting for the next OnStep.
    stage->Step(0);
}

void ClipPlayer::Stop() {
    if (stage)
        stage->ReturnToRest();
}

bool ClipPlayer::IsPlaying() const {
    return stage && !stage->IsOver();
}

void ClipPlayer::OnStep() {
    if (stage)
        stage->Step((realTime ? App().clock.RealStep() : App().clock.GameStep()) * speed);
}

} // namespace orbrush
