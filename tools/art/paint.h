#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush::art {

// The palette and the gradients: what a drawing may write for fill, stroke and the like.
//   none, #rrggbb, url(#id)
//   green  green.dark          a colour of the palette, or one of its shades
//   white/0.4                  any colour, partly transparent
//   down(green.light, green 40%, green.dark)
//                              a gradient; down, across, slant (from the upper left), ball (lit from the
//                              upper left) and glow (from the middle)
class Palette {
public:
    void Add(const std::string& colour, const std::string& shade, const std::string& code);
    void Replace(const std::string& colour, const std::string& shade, const std::string& code);
    // From now on codes (#rrggbb) from red to green are land, that takes the shades of this colour.
    void SetLand(const std::string& colour);

    // Gives the SVG's own form. Gradients that it needs are added to `definitions`.
    std::string Paint(std::string_view text, std::map<std::string, std::string>& definitions) const;

private:
    std::string Colour(std::string_view text) const;

    std::string Land(std::string_view code) const;

    std::map<std::string, std::string, std::less<>> codes;
    std::vector<std::string> land; // from dark to light
};

} // namespace orbrush::art
