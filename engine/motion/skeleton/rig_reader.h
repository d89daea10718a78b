#pragma once

#include "engine/motion/skeleton/figure.h"
#include "engine/scene/document.h"

#include <string>
#include <vector>

namespace orbrush {

/// Makes rigs, their animations and figures of their files, and tells every mistake with its line.
class RigReader {
public:
    explicit RigReader(std::vector<std::string>& problems) : problems(problems) {}

    void ReadRig(const Document& document, Rig& rig);
    void ReadAnimations(const Document& document, Rig& rig);
    void ReadFigure(const Document& document, Figure& figure);

private:
    void ReadLook(const Document& document, pugi::xml_node element, Rig& rig);
    void ReadAnimation(const Document& document, pugi::xml_node element, Rig& rig);
    void ReadBoneTracks(pugi::xml_node element, int bone, bool loops, Animation& animation);
    void ReadLookTrack(pugi::xml_node element, int look, const Rig& rig, Animation& animation);

    /// Complains about attributes that are not in the list.
    void Expect(pugi::xml_node element, std::initializer_list<std::string_view> names);
    template <class T> void Read(pugi::xml_node element, const char* attribute, T& value);
    void Complain(pugi::xml_node element, const std::string& problem);

    std::vector<std::string>& problems;
    const Document* document = nullptr;
};

} // namespace orbrush
