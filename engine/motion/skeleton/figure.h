#pragma once

#include "engine/motion/skeleton/rig.h"

#include <set>

namespace orbrush {

/// One character: a set of parts on a rig, and how it differs from the others there.
class Figure {
public:
    struct Difference {
        Vec2 moved;
        float scale = 1;
        std::string picture; // in place of its own, from any folder
    };

    std::string name;
    std::shared_ptr<const Rig> rig;
    std::string pictures;                       // the folder of its parts
    std::set<std::string, std::less<>> without; // parts that it doesn't have
    std::vector<Difference> differences;        // of each bone

    /// The name of the picture that a bone shows in a pose; empty when it shows none.
    std::string PictureOf(int bone, const Pose& pose) const;
    /// The names of all pictures that the figure may ever show.
    std::set<std::string> Pictures() const;
};

/// Where the bones of a figure are: from each bone's own space, its joint at 0 0, to the figure's.
class Placement {
public:
    explicit Placement(const Figure& figure);
    void Update(const Pose& pose);
    const Matrix& Of(int bone) const { return places[size_t(bone)]; }
    const Figure& GetFigure() const { return figure; }

private:
    const Figure& figure;
    std::vector<Matrix> places; // with the bone's own scale
    std::vector<Matrix> passed; // what goes on to the bones that hang on it
    std::vector<Vec2> offsets;  // of the joints at rest
};

} // namespace orbrush
