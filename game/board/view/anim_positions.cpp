#include "game/board/view/anim_positions.h"

#include "engine/object/component_type.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {
const ComponentName<AnimPositions> ANIM_POSITIONS("AnimPositions");
} // namespace

void AnimPositions::Offset::Describe(Members& m) {
    m.Add("x", &Offset::x);
    m.Add("y", &Offset::y);
    m.Add("z", &Offset::z);
}

void AnimPositions::BubbleAnim::Describe(Members& m) {
    m.Add("pos", &BubbleAnim::pos);
}

void AnimPositions::AnimHolder::Describe(Members& m) {
    m.Add("dropPos", &AnimHolder::dropPos);
}

void AnimPositions::OnCreated() {
    const auto holder = ZibJsonConvert::ReadResource<AnimHolder>("settings/fall_paths.json");
    for (const BubbleAnim& anim : holder.value_or(AnimHolder()).dropPos) {
        std::vector<Vec3> points{{}};
        for (const Offset& offset : anim.pos)
            points.push_back({offset.x, offset.y, offset.z});
        if (points.size() > 1)
            paths.push_back(Path::Through(points));
    }
    if (paths.empty())
        paths.push_back(Path::Straight({{0, 0}, {0, -8}}));
}

} // namespace orbrush
