#pragma once

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>

#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// The numbers that make a face sit well beside others; resources/fonts.txt explains them.
struct FontFace {
    float size = 1, plump = 0, rise = 0, line = 1.2f;
};

/// The faces and fonts of resources/fonts.txt. Only they exist for Pango, so that every machine shows
/// the same letters and starts without looking through all fonts that it has.
class Fonts {
public:
    static Fonts& Instance();

    void Load(const std::string& file);

    /// Lives as long as the program. Shared: set language and direction before each use.
    PangoContext* Context() const { return context; }
    /// The faces to ask for each letter, as Pango wants them.
    const std::string& Families(const std::string& font, const std::string& language);
    const FontFace& FaceOf(PangoFont* font) const;

private:
    void ReadFontList(const std::string& file);
    void ReadFace(std::istream& line);
    void ReadFont(std::istream& line);
    void AddFaces(FcConfig* config);

    struct FaceFile {
        std::string name, file;
    };
    std::vector<FaceFile> files;
    std::map<std::string, FontFace> faces;
    std::map<std::string, std::string> lists; // by "font" and "font LANGUAGE"
    std::map<std::string, std::string> families;
    std::string firstFont;
    PangoContext* context = nullptr;
};

} // namespace orbrush
