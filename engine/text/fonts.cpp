#include "engine/text/fonts.h"

#include "engine/base/log.h"
#include "engine/base/project_folder.h"
#include "engine/text/text.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangofc-font.h>
#include <pango/pangofc-fontmap.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace orbrush {
namespace {

const FontFace PLAIN;
const std::string FONT_FOLDER = "/usr/share/fonts/";
// Emoji are pictures of one size, which this scales to the one that is asked for.
const char* const SCALED_PICTURES = "/usr/share/fontconfig/conf.avail/10-scale-bitmap-fonts.conf";

// What Debian found out about each font when it was installed. Without that, a large Chinese font alone
// takes a second to look through.
class InstalledFonts {
public:
    InstalledFonts() {
        const char* caches = "<fontconfig><cachedir>/var/cache/fontconfig</cachedir>"
                             "<cachedir prefix=\"xdg\">fontconfig</cachedir></fontconfig>";
        FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8*>(caches), FcTrue);
    }
    InstalledFonts(const InstalledFonts&) = delete;
    ~InstalledFonts() {
        for (auto& [folder, fonts] : folders)
            if (fonts)
                FcFontSetDestroy(fonts);
        FcConfigDestroy(config);
    }

    // One font of a file, or null.
    FcPattern* Find(const std::string& file, int number) {
        FcFontSet* fonts = In(std::filesystem::path(file).parent_path());
        for (int i = 0; fonts && i < fonts->nfont; ++i) {
            FcChar8* name = nullptr;
            int index = 0;
            FcPatternGetString(fonts->fonts[i], FC_FILE, 0, &name);
            FcPatternGetInteger(fonts->fonts[i], FC_INDEX, 0, &index);
            if (name && file == reinterpret_cast<char*>(name) && index == number)
                return fonts->fonts[i];
        }
        return nullptr;
    }

private:
    FcFontSet* In(const std::string& folder) {
        auto [found, isNew] = folders.try_emplace(folder);
        if (isNew) {
            auto* name = reinterpret_cast<const FcChar8*>(folder.c_str());
            if (FcCache* cache = FcDirCacheRead(name, FcFalse, config)) {
                found->second = FcCacheCopySet(cache);
                FcDirCacheUnload(cache);
            }
        }
        return found->second;
    }

    FcConfig* config = FcConfigCreate();
    std::map<std::string, FcFontSet*> folders;
};

FcCharSet* LettersOf(FcPattern* font, const std::string& without) {
    FcCharSet* all = nullptr;
    FcPatternGetCharSet(font, FC_CHARSET, 0, &all);
    if (without.empty())
        return FcCharSetCopy(all);
    FcCharSet* faulty = FcCharSetCreate();
    for (const char* letter = without.c_str(); *letter; letter = g_utf8_next_char(letter))
        FcCharSetAddChar(faulty, g_utf8_get_char(letter));
    FcCharSet* letters = FcCharSetSubtract(all, faulty);
    FcCharSetDestroy(faulty);
    return letters;
}

} // namespace

Fonts& Fonts::Shared() {
    static Fonts fonts;
    return fonts;
}

Fonts& Fonts::Instance() {
    if (!Shared().context)
        Shared().Load(ProjectFolder() + "/resources/fonts.txt");
    return Shared();
}

void Fonts::Load(const std::string& file) {
    if (context)
        g_object_unref(context);
    for (auto& [face, set] : letters)
        FcCharSetDestroy(set);
    *this = Fonts();
    ReadFontList(file);

    // Made current before Pango is, or else Pango would read the machine's own configuration.
    FcConfig* config = FcConfigCreate();
    FcConfigParseAndLoad(config, reinterpret_cast<const FcChar8*>(SCALED_PICTURES), FcFalse);
    AddFaces(config);
    if (faces.empty()) {
        LogError("None of the game's fonts is installed, so texts use this machine's own");
        FcConfigDestroy(config);
        config = FcInitLoadConfigAndFonts();
    }
    FcConfigSetCurrent(config);

    PangoFontMap* map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), config);
    context = pango_font_map_create_context(map);
    g_object_unref(map);
    FcConfigDestroy(config); // current and the map's own by now

    // Texts are laid out once and drawn at any scale, so nothing may depend on whole pixels.
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, FALSE);
}

void Fonts::ReadFontList(const std::string& file) {
    std::ifstream stream(file);
    if (!stream)
        LogError(file + ": can't be read");
    std::string text;
    for (int number = 1; std::getline(stream, text); ++number) {
        std::istringstream line(text.substr(0, text.find("# ")));
        std::string kind;
        if (!(line >> kind) || kind == "#")
            continue;
        try {
            if (kind == "face")
                ReadFace(line);
            else if (kind == "font")
                ReadFont(line);
            else
                throw std::runtime_error("a line starts with \"face\" or \"font\", not \"" + kind + "\"");
        } catch (const std::exception& fault) {
            LogError(file + ":" + std::to_string(number) + ": " + fault.what());
        }
    }
}

void Fonts::ReadFace(std::istream& line) {
    FaceFile source;
    line >> source.name >> source.file;
    if (source.file.empty())
        throw std::runtime_error("a face needs a name and a file");
    FontFace face;
    const std::map<std::string, float*> numbers = {{"size", &face.size},
                                                   {"plump", &face.plump},
                                                   {"space", &face.space},
                                                   {"rise", &face.rise},
                                                   {"line", &face.line}};
    for (std::string word; line >> word;) {
        std::size_t equals = word.find('=');
        if (word.starts_with("without=")) {
            source.without = word.substr(equals + 1);
            continue;
        }
        auto number = numbers.find(word.substr(0, equals));
        if (number == numbers.end() || equals == word.npos)
            throw std::runtime_error("a face has no \"" + word + "\"");
        std::istringstream value(word.substr(equals + 1));
        if (!(value >> *number->second) || !value.eof())
            throw std::runtime_error("\"" + word + "\" should end in a number");
    }
    faces[source.name] = face;
    files.push_back(source);
}

void Fonts::ReadFont(std::istream& line) {
    std::string key, word;
    std::vector<std::string> list;
    line >> key;
    if (firstFont.empty())
        firstFont = key;
    std::string unknown;
    while (line >> word) {
        if (word.ends_with(':'))
            key += " " + word.substr(0, word.size() - 1);
        else if (faces.contains(word))
            list.push_back(word);
        else
            unknown = word;
    }
    lists[key] = list; // the other faces do without it
    if (!unknown.empty())
        throw std::runtime_error("there is no face \"" + unknown + "\"");
}

void Fonts::AddFaces(FcConfig* config) {
    // Adding a file that isn't there has one effect: the configuration gets its set of fonts.
    FcConfigAppFontAddFile(config, reinterpret_cast<const FcChar8*>(""));
    FcFontSet* set = FcConfigGetFonts(config, FcSetApplication);
    InstalledFonts installed;
    for (const FaceFile& source : files) {
        std::size_t mark = source.file.find('#');
        int number = mark == source.file.npos ? 0 : std::stoi(source.file.substr(mark + 1));
        FcPattern* known = installed.Find(FONT_FOLDER + source.file.substr(0, mark), number);
        if (!known) {
            LogWarning("The font " + FONT_FOLDER + source.file + " is missing, so others stand in for it");
            faces.erase(source.name);
            continue;
        }
        // Under our own name for it, a face is found exactly, whatever weights its family has.
        FcPattern* pattern = FcPatternDuplicate(known);
        FcPatternDel(pattern, FC_FAMILY);
        FcPatternAddString(pattern, FC_FAMILY, reinterpret_cast<const FcChar8*>(source.name.c_str()));
        FcMatrix size = {faces[source.name].size, 0, 0, faces[source.name].size};
        FcPatternAddMatrix(pattern, FC_MATRIX, &size);
        letters[source.name] = LettersOf(known, source.without);
        FcPatternDel(pattern, FC_CHARSET);
        FcPatternAddCharSet(pattern, FC_CHARSET, letters[source.name]);
        FcFontSetAdd(set, pattern);
    }
}

const Fonts::Font& Fonts::Find(const std::string& name, const std::string& language) {
    auto [found, isNew] = fonts.try_emplace(name + " " + language);
    if (isNew) {
        std::string known = name;
        if (!lists.contains(name)) {
            LogWarning("There is no font \"" + name + "\", so \"" + firstFont + "\" stands in for it");
            known = firstFont;
        }
        for (const std::string& key : {known + " " + language, known}) {
            for (const std::string& face : lists[key]) {
                if (faces.contains(face)) {
                    found->second.faces.push_back(face);
                    found->second.families += face + ",";
                }
            }
        }
    }
    return found->second;
}

const FontFace& Fonts::FaceFor(const Font& font, char32_t letter) const {
    for (const std::string& face : font.faces)
        if (FcCharSetHasChar(letters.at(face), letter))
            return faces.at(face);
    return PLAIN;
}

const FontFace& Fonts::FaceOf(PangoFont* font) const {
    FcChar8* name = nullptr;
    FcPatternGetString(pango_fc_font_get_pattern(PANGO_FC_FONT(font)), FC_FAMILY, 0, &name);
    auto face = name ? faces.find(reinterpret_cast<char*>(name)) : faces.end();
    return face == faces.end() ? PLAIN : face->second;
}

void LoadFonts(const std::string& file) {
    Fonts::LoadList(file);
}

} // namespace orbrush
