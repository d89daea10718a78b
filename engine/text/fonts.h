#pragma once

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>

#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// The numbers that make a face sit well beside others; resources/fonts.txt explains them.
struct FontFace {
    float size = 1, plump = 0, space = 0, rise = 0, line = 1.2f;
};

/// The faces and fonts of resources/fonts.txt. Only they exist for Pango, so that every machine shows
/// the same letters and starts without looking through all fonts that it has.
class Fonts {
public:
    /// Reads resources/fonts.txt unless another list has been loaded.
    static Fonts& Instance();
    static void LoadList(const std::string& file) { Shared().Load(file); }

    /// Lives as long as the program. Shared: set language and direction before each use.
    PangoContext* Context() const { return context; }
    /// The faces that are asked for each letter, in order.
    struct Font {
        std::string families; // as Pango wants them
        std::vector<std::string> faces;
    };
    bool Has(const std::string& font) const { return lists.contains(font); }
    const Font& Find(const std::string& font, const std::string& language);
    /// The face that will draw a letter.
    const FontFace& FaceFor(const Font& font, char32_t letter) const;
    const FontFace& FaceOf(PangoFont* font) const;

private:
    static Fonts& Shared();
    void Load(const std::string& file);
    void ReadFontList(const std::string& file);
    void ReadFace(std::istream& line);
    void ReadFont(std::istream& line);
    void AddFaces(FcConfig* config);

    struct FaceFile {
        std::string name, file, without;
    };
    std::vector<FaceFile> files;
    std::map<std::string, FontFace> faces;
    std::map<std::string, FcCharSet*> letters;             // of each face
    std::map<std::string, std::vector<std::string>> lists; // of faces, by "font" and "font LANGUAGE"
    std::map<std::string, Font> fonts;                     // found so far, by the same keys
    std::string firstFont;
    PangoContext* context = nullptr;
};

} // namespace orbrush
