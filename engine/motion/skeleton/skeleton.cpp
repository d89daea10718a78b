/*
 * Shows and moves a jointed figure. What depends on the chosen figure lives in a SkeletonState,
 * which State() makes on demand from the `figure` name; Stop, Rebuild and SetFigure start over by
 * dropping it. On each step OnStep advances the track and Place turns the result into a pose with
 * sway and into bone matrices. Draw and BoneToWorld then read those matrices and lead them through
 * FigureToObject.
 */
#include "engine/motion/skeleton/skeleton.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/skeleton/animation_track.h"
#include "engine/motion/skeleton/figures.h"
#include "engine/motion/skeleton/sway.h"
#include "engine/object/component_type.h"
#include "engine/reflect/resource_name.h"

#include <algorithm>
#include <map>
#include <stdexcept>

namespace orbrush {
namespace {
const ComponentName<Skeleton> SKELETON("Skeleton");
} // namespace

// The members are built in the order of their declaration, and `figure` has to be first: the
// others are made from it, as `shown` has been moved away by then. It also keeps the figure alive
// for as long as they are.
struct SkeletonState {
    explicit SkeletonState(std::shared_ptr<const Figure> shown)
        : figure(std::move(shown)), track(figure->rig), sway(*figure), placement(*figure),
          pose(track.Present()) {
        placement.Update(pose);
    }

    // Looks a picture up once for each name and keeps the answer, even an empty one. An empty name
    // gives an empty picture without a search.
    const Picture& PictureOf(int bone) {
        const std::string name = figure->PictureOf(bone, pose);
        auto known = pictures.find(name);
        if (known == pictures.end())
            known = pictures.emplace(name, name.empty() ? Picture() : App().pictures->Find(name)).first;
        return known->second;
    }
    // Starts from a fresh pose each time, because the sway adds to the angles and would otherwise
    // pile up. The sway changes the pose after it has used the placement, so the placement must be
    // updated once more.
    void Place(float seconds) {
        pose = track.Present();
        sway.Step(seconds, pose, placement);
        placement.Update(pose);
    }

    std::shared_ptr<const Figure> figure;
    AnimationTrack track;
    Sway sway;
    Placement placement;
    Pose pose; // with all that sways
    std::map<std::string, Picture> pictures;
};

Skeleton::Skeleton() {
    isHitTarget = false;
}
Skeleton::~Skeleton() = default;

static const ResourceName FIGURE_NAME("figure", [](const std::string& name) {
    return App().Service<Figures>().Has(name);
});

void Skeleton::Describe(Members& members) {
    Graphic::Describe(members);
    members.Add("figure", &Skeleton::figure).type = &FIGURE_NAME;
    ORBRUSH_MEMBERS(members, Skeleton, animation, loop, timeScale, realTime, mixTime);
    members.Add("completed", &Skeleton::Completed);
    members.Add("happened", &Skeleton::Happened);
    members.Operation("Play", &Skeleton::PlayOnce);
    members.Operation("PlayLooping", &Skeleton::PlayLooping);
    members.Operation("Stop", &Skeleton::Stop);
}

// A search that fails isn't remembered: the next call tries again.
SkeletonState* Skeleton::State() const {
    if (!state && !figure.empty())
        if (std::shared_ptr<const Figure> found = App().Service<Figures>().Find(figure))
            state = std::make_unique<SkeletonState>(found);
    return state.get();
}

void Skeleton::OnMembersChanged() {
    // `figure` already holds the new name here, so the change shows only against the figure in the
    // state. Without a state there is nothing to replace.
    if (state && state->figure->name != figure)
        SetFigure(figure);
}

void Skeleton::OnEnabled() {
    if (!animation.empty())
        Play(animation, loop);
}

void Skeleton::Rebuild() {
    state.reset();
    if (IsActiveAndEnabled())
        OnEnabled();
}

void Skeleton::SetFigure(const std::string& name) {
    // Copied before the state goes, since the name is read from it.
    const std::string playing = CurrentAnimation();
    figure = name;
    state.reset();
    if (!playing.empty())
        Play(playing, loop);
}

// --- Animations

bool Skeleton::Play(const std::string& name, bool looping, float speed) {
    SkeletonState* now = State();
    const Animation* found = now ? now->figure->rig->FindAnimation(name) : nullptr;
    if (!found)
        return false;
    now->track.Play(*found, looping, speed, mixTime);
    return true;
}

bool Skeleton::PlayNext(const std::string& name, bool looping, float delay, float speed) {
    SkeletonState* now = State();
    const Animation* found = now ? now->figure->rig->FindAnimation(name) : nullptr;
    if (!found)
        return false;
    now->track.Queue(*found, looping, delay, speed, mixTime);
    return true;
}

// Drops the whole state; the next State() makes a new one in which nothing plays.
void Skeleton::Stop() {
    state.reset();
}

bool Skeleton::HasAnimation(const std::string& name) const {
    return State() && State()->figure->rig->FindAnimation(name);
}

float Skeleton::DurationOf(const std::string& name) const {
    return HasAnimation(name) ? State()->figure->rig->FindAnimation(name)->length : 0;
}

std::string Skeleton::CurrentAnimation() const {
    // Asks `state` and not State(), so that the question alone doesn't load a figure.
    return state && state->track.Current() ? state->track.Current()->name : "";
}

void Skeleton::OnStep() {
    SkeletonState* now = State();
    if (!now)
        return;
    const float seconds = (realTime ? App().clock.RealStep() : App().clock.GameStep()) * timeScale;
    const std::vector<AnimationTrack::Notice> notices = now->track.Step(seconds);
    // Comes before the events, so that their listeners find the bones in their new places. A
    // listener may drop the state, so `now` must not be used after this.
    now->Place(seconds);
    for (const AnimationTrack::Notice& notice : notices) // may change or end everything here
        notice.isEnd ? Completed(notice.name) : Happened(notice.name);
}

// --- Places and pictures

Matrix Skeleton::FigureToObject() const {
    // The way with a rectangle reads the rig's frame, so callers must have made sure of State()
    // first.
    if (!GetObject().HasRect())
        return {1 / ART_UNITS, 0, 0, 1 / ART_UNITS, 0, 0};
    const Rect area = GetObject().LocalRect(), frame = State()->figure->rig->frame;
    // The smaller ratio lets the whole frame fit: 200 by 400 in an area of 100 by 100 gives
    // min(0.5, 0.25) = 0.25. A frame without a size is left unscaled.
    const float scale = frame.width <= 0 || frame.height <= 0
                            ? 1
                            : std::min(area.width / frame.width, area.height / frame.height);
    return {scale, 0, 0, scale, area.Center().x - frame.Center().x * scale, area.y - frame.y * scale};
}

Matrix Skeleton::BoneToWorld(const std::string& bone) const {
    SkeletonState* now = State();
    const int index = now ? now->figure->rig->FindBone(bone) : -1;
    if (index < 0)
        throw std::invalid_argument("the figure \"" + figure + "\" has no bone \"" + bone + "\"");
    // Read from the right: from the bone to the figure, to the object, to the world.
    return GetObject().ToWorld() * FigureToObject() * now->placement.Of(index);
}

Rect Skeleton::Bounds() const {
    if (!State())
        return {};
    const Rect frame = state->figure->rig->frame;
    const Matrix place = FigureToObject();
    // It may jump and stretch: room for half its size on all sides.
    const Vec2 low = place.Apply(frame.Min() - frame.Size() / 2),
               size = place.ApplyDirection(frame.Size() * 2);
    // Before `place`, a frame from -100 to 100 begins at -200 and is 400 wide, so it reaches to
    // 200.
    return {low.x, low.y, size.x, size.y};
}

void Skeleton::Draw(Painter& painter) {
    SkeletonState* now = State();
    if (!now)
        return;
    // Animations can change Front, so the order is made anew for each drawing. Equal values stay
    // in the rig's order: 1, 0, 1 draws bones 1, 0, 2.
    std::vector<std::pair<float, int>> order;
    for (size_t i = 0; i < now->pose.bones.size(); ++i)
        order.emplace_back(now->pose.bones[i][BoneValue::Front], int(i));
    std::stable_sort(order.begin(), order.end(), [](auto& a, auto& b) { return a.first < b.first; });

    const Matrix toPixels = painter.ToPixels(), figureToPixels = toPixels * FigureToObject();
    for (auto& [front, bone] : order) {
        const Picture& picture = now->PictureOf(bone);
        const float alpha = Clamp(now->pose.bones[size_t(bone)][BoneValue::Alpha], 0, 1);
        if (!picture || alpha == 0)
            continue;
        const Vec2 size = picture->Size();
        painter.SetToPixels(figureToPixels * now->placement.Of(bone));
        // Puts the picture's pivot on the joint: 40 by 60 with a pivot of (0.5, 0.25) begins at
        // (-20, -15).
        painter.Draw(picture, {-size.x * picture->pivot.x, -size.y * picture->pivot.y, size.x, size.y},
                     {.color = color.WithAlpha(color.a * alpha),
                      .material = material.Get(),
                      .snap = false,
                      .figure = this});
    }
    // The loop leaves the last bone's matrix in the painter; whatever is drawn next needs the
    // former one.
    painter.SetToPixels(toPixels);
}

} // namespace orbrush
