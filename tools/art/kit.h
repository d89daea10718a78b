#pragma once

#include "tools/art/paint.h"
#include "tools/art/source.h"

#include <array>
#include <filesystem>
#include <list>
#include <map>
#include <string>

namespace orbrush::art {

// A picture in plain SVG, with what the game must know of it. Lengths are in units.
struct Drawing {
    std::string svg;
    double width = 0, height = 0;
    double pivotX = 0.5, pivotY = 0.5;          // from the lower left, 0 to 1
    std::array<double, 4> slice = {0, 0, 0, 0}; // left, top, right, bottom
    int rows = 1;                               // is baked as so many pictures, one below the other
};

// The shared parts, colours and filters of resources/art/kit, and the small language in which all
// pictures are written: see resources/art/README.md.
class Kit {
public:
    explicit Kit(const std::filesystem::path& artFolder);

    Drawing Expand(const std::filesystem::path& file) const;

private:
    friend class Expansion;
    friend struct Scope;

    struct Part {
        const Source* source;
        pugi::xml_node node;
    };

    using Parts = std::map<std::string, Part, std::less<>>;

    // What a season makes of drawings: other colours, and other parts in the place of some.
    struct Dress {
        Palette palette;
        Parts parts;
    };

    void Read(const Source& source);
    void AddColour(const Source& source, pugi::xml_node node);
    void AddPart(const Source& source, pugi::xml_node node, Parts& parts);
    void AddDress(const Source& source, pugi::xml_node node);

    std::filesystem::path artFolder;
    std::list<Source> sources;
    Palette palette;
    Parts parts;
    std::map<std::string, Dress, std::less<>> dresses;
    std::map<std::string, std::string> definitions; // shared filters and the like, by their id
};

} // namespace orbrush::art
