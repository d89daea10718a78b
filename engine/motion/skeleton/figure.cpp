/*
 * Decides which picture each bone of a figure shows and where the bone lies. Both combine the
 * shared rig, the figure's own differences and a pose, all indexed by bone number, so
 * `differences` needs an entry for each bone. Placement works out the rest offsets once, and
 * Update then goes down from parents to children.
 */
#include "engine/motion/skeleton/figure.h"

#include <cmath>

namespace orbrush {

// The figure's own replacement wins and is returned as it stands, whatever `without` says.
// Otherwise a look that lists the bone overrides the bone's picture, even with nothing, and the
// last such look decides.
std::string Figure::PictureOf(int bone, const Pose& pose) const {
    if (!differences[size_t(bone)].picture.empty())
        return differences[size_t(bone)].picture;
    const std::string* part = &rig->bones[size_t(bone)].picture;
    for (size_t i = 0; i < rig->looks.size(); ++i) {
        const Look& look = rig->looks[i];
        if (std::find(look.bones.begin(), look.bones.end(), bone) == look.bones.end())
            continue;
        part = nullptr;
        for (auto& [shown, picture] : look.states[size_t(pose.looks[i])].pictures)
            if (shown == bone)
                part = &picture;
    }
    if (!part || part->empty() || without.contains(*part))
        return "";
    // With the folder "cat", "ear" becomes "cat/ear", while a name that has a slash is kept whole.
    return part->find('/') != part->npos ? *part : pictures + "/" + *part; // one that all share
}

std::set<std::string> Figure::Pictures() const {
    std::set<std::string> all;
    auto addAll = [&](const Pose& pose) {
        for (size_t bone = 0; bone < rig->bones.size(); ++bone)
            all.insert(PictureOf(int(bone), pose));
    };
    addAll(rig->Rest());
    // Trying each look alone is enough, since only the last look that lists a bone decides its
    // picture.
    for (size_t look = 0; look < rig->looks.size(); ++look)
        for (size_t state = 0; state < rig->looks[look].states.size(); ++state) {
            Pose pose = rig->Rest();
            pose.looks[look] = int(state);
            addAll(pose);
        }
    all.erase("");
    return all;
}

// Offsets run from joint to joint: a parent at 0 10 and a child at 2 15 give 2 5. The figure is
// held by reference and must outlive this.
Placement::Placement(const Figure& figure)
    : figure(figure), places(figure.rig->bones.size()), passed(places.size()), offsets(places.size()) {
    auto joint = [&](int bone) {
        return figure.rig->bones[size_t(bone)].joint + figure.differences[size_t(bone)].moved;
    };
    for (size_t i = 0; i < offsets.size(); ++i) {
        const int parent = figure.rig->bones[i].parent;
        offsets[i] = parent < 0 ? joint(int(i)) : joint(int(i)) - joint(parent);
    }
}

void Placement::Update(const Pose& pose) {
    for (int bone : figure.rig->Order()) {
        const size_t i = size_t(bone);
        const BonePose& own = pose.bones[i];
        const int parent = figure.rig->bones[i].parent;
        const Matrix above = parent < 0 ? Matrix() : passed[size_t(parent)];
        const Vec2 rest = offsets[i] + Vec2{own[BoneValue::X], own[BoneValue::Y]};
        // The joint follows the parent's full scale, even when the parent is firm and passes only
        // its turning on to the axes.
        const Vec2 at = parent < 0 ? rest : places[size_t(parent)].Apply(rest);

        const float angle = own[BoneValue::Angle] * DEGREES, sine = std::sin(angle), cosine = std::cos(angle);
        const float stretch = own[BoneValue::Stretch], scale = figure.differences[i].scale;
        // A stretch of 4 makes the bone four times as high and half as wide. The lower limit keeps
        // the root from reaching zero.
        const float x = own[BoneValue::ScaleX] * scale / std::sqrt(std::max(stretch, 0.01f));
        const float y = own[BoneValue::ScaleY] * scale * stretch;
        // Only the four axis values are taken from above; the position is already worked out in
        // `at`.
        const Matrix turned =
            Matrix{above.a, above.b, above.c, above.d} * Matrix{cosine, sine, -sine, cosine};
        places[i] = turned * Matrix{x, 0, 0, y};
        passed[i] = figure.rig->bones[i].firm ? turned : places[i];
        places[i].tx = passed[i].tx = at.x;
        places[i].ty = passed[i].ty = at.y;
    }
}

} // namespace orbrush
