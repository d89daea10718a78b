#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"
#include "engine/object/event.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

struct SkeletonState;

/// A jointed character that moves: `<Skeleton figure="fox" animation="Idle"/>`. In the world 100 of its units
/// make one, and it stands on its object; on a canvas it stands in the middle of the rectangle's lower edge
/// and is as large as fits.
class Skeleton final : public Graphic {
public:
    std::string figure;
    std::string animation; // begins whenever it is enabled; may be none
    bool loop = true;
    float timeScale = 1; // times that of the animation that plays
    bool realTime = false;
    float mixTime = 0.15f; // from one animation to the next

    Event<const std::string&> Completed; // the animation's name; a looping one tells it after each pass
    Event<const std::string&> Happened;  // an event that stands in an animation

    /// Starts an animation at once, in place of all that plays and waits. False, and nothing changes, when
    /// the figure hasn't got it.
    bool Play(const std::string& name, bool looping = false, float speed = 1);
    /// Starts an animation after the present one's end or pass, and some seconds more.
    bool PlayNext(const std::string& name, bool looping = false, float delay = 0, float speed = 1);
    void Stop(); // back to how it stands at rest

    bool HasAnimation(const std::string& name) const;
    float DurationOf(const std::string& name) const; // 0 when there is none
    std::string CurrentAnimation() const;            // empty when there is none

    /// Another character on the spot; it goes on with the animation of the same name.
    void SetFigure(const std::string& name);
    /// Begins anew, as if it had just been enabled.
    void Rebuild();

    /// Where a bone's joint is in the world, and how it is turned there. Throws when there is no such bone.
    Matrix BoneToWorld(const std::string& bone) const;

    Skeleton();
    ~Skeleton() override;
    void OnEnabled() override;
    void OnStep() override;
    void OnMembersChanged() override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    static void Describe(Members& members);

private:
    SkeletonState* State() const; // made when first needed; null when the figure can't be read
    Matrix FigureToObject() const;
    void PlayLooping(std::string name) { Play(name, true); }
    void PlayOnce(std::string name) { Play(name); }

    mutable std::unique_ptr<SkeletonState> state;
};

} // namespace orbrush
