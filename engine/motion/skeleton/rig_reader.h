/*
 * Declares the reader that fills a Rig or a Figure handed in by the caller. ReadAnimations needs a
 * rig whose bones and looks are already read, and ReadFigure a figure whose rig is set.
 */
#pragma once

#include "engine/motion/data_reader.h"
#include "engine/motion/skeleton/figure.h"

namespace orbrush {

/// Makes rigs, their animations and figures of their files.
class RigReader : public DataReader {
public:
    using DataReader::DataReader;

    void ReadRig(Rig& rig);
    void ReadAnimations(Rig& rig);
    void ReadFigure(Figure& figure);

private:
    void ReadLook(pugi::xml_node element, Rig& rig);
    void ReadAnimation(pugi::xml_node element, Rig& rig);
    void ReadBoneTracks(pugi::xml_node element, int bone, bool loops, Animation& animation);
    void ReadLookTrack(pugi::xml_node element, int look, const Rig& rig, Animation& animation);
};

} // namespace orbrush
