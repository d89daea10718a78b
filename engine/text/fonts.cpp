#include "engine/text/fonts.h"

#include "engine/base/log.h"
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

const std::string FONT_FOLDER = "/usr/share/fonts/";

// Where Debian keeps what it found out about each font when it was installed. Without that, a large
// Chinese font alone takes a second to look through.
const char* const CACHES = "<fontconfig><cachedir>/var/cache/fontconfig</cachedir>"
                           "<cachedir prefix=\"xdg\">fontconfig</cachedir></fontconfig>";

// What fontconfig knows of one font of a file, or null.
FcPattern* FindFont(const std::string& file, int number) {
    static FcConfig* const caches = [] {
        FcConfig* config = FcConfigCreate();
        FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8*>(CACHES), FcTrue);
        return config;
    }();
    std::string folder = std::filesystem::path(file).parent_path();
    static std::map<std::string, FcFontSet*> folders;
    auto [found, isNew] = folders.try_emplace(folder);
    if (isNew) {
        if (FcCache* cache = FcDirCacheRead(reinterpret_cast<const FcChar8*>(folder.c_str()), FcFalse, caches))
            found->second = FcCacheCopySet(cache);
    }
    FcFontSet* set = found->second;
    for (int i = 0; set && i < set->nfont; ++i) {
        FcChar8* name = nullptr;
        int index = 0;
        FcPatternGetString(set->fonts[i], FC_FILE, 0, &name);
        FcPatternGetInteger(set->fonts[i], FC_INDEX, 0, &index);
        if (name && file == reinterpret_cast<char*>(name) && index == number)
            return set->fonts[i];
    }
    return nullptr;
}

} // namespace

Fonts& Fonts::Instance() {
    static Fonts fonts;
    if (!fonts.context)
        fonts.Load("resources/fonts.txt");
    return fonts;
}

void Fonts::Load(const std::string& file) {
    *this = Fonts();
    ReadFontList(file);

    // Made current before Pango is, or else Pango would read the machine's own configuration.
    FcConfig* config = FcConfigCreate();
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
    const std::map<std::string, float*> numbers = {
        {"size", &face.size}, {"plump", &face.plump}, {"rise", &face.rise}, {"line", &face.line}};
    for (std::string word; line >> word;) {
        std::size_t equals = word.find('=');
        auto number = numbers.find(word.substr(0, equals));
        if (number == numbers.end() || equals == word.npos)
            throw std::runtime_error("a face has no \"" + word + "\"");
        *number->second = std::stof(word.substr(equals + 1));
    }
    faces[source.name] = face;
    files.push_back(source);
}

void Fonts::ReadFont(std::istream& line) {
    std::string key, word, list;
    line >> key;
    if (firstFont.empty())
        firstFont = key;
    while (line >> word) {
        if (word.ends_with(':')) {
            key += " " + word.substr(0, word.size() - 1);
            continue;
        }
        if (!faces.contains(word))
            throw std::runtime_error("there is no face \"" + word + "\"");
        list += word + ",";
    }
    lists[key] = list;
}

void Fonts::AddFaces(FcConfig* config) {
    // Adding a file that isn't there has one effect: the configuration gets its set of fonts.
    FcConfigAppFontAddFile(config, reinterpret_cast<const FcChar8*>(""));
    FcFontSet* set = FcConfigGetFonts(config, FcSetApplication);
    for (const FaceFile& source : files) {
        std::size_t mark = source.file.find('#');
        int number = mark == source.file.npos ? 0 : std::stoi(source.file.substr(mark + 1));
        FcPattern* known = FindFont(FONT_FOLDER + source.file.substr(0, mark), number);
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
        FcFontSetAdd(set, pattern);
    }
}

const std::string& Fonts::Families(const std::string& font, const std::string& language) {
    auto [found, isNew] = families.try_emplace(font + " " + language);
    if (isNew) {
        auto general = lists.find(font);
        if (general == lists.end()) {
            LogWarning("There is no font \"" + font + "\", so \"" + firstFont + "\" stands in for it");
            general = lists.find(firstFont);
        }
        if (general != lists.end()) {
            auto special = lists.find(general->first + " " + language);
            found->second = (special == lists.end() ? "" : special->second) + general->second;
        }
    }
    return found->second;
}

const FontFace& Fonts::FaceOf(PangoFont* font) const {
    static const FontFace PLAIN;
    FcChar8* name = nullptr;
    FcPatternGetString(pango_fc_font_get_pattern(PANGO_FC_FONT(font)), FC_FAMILY, 0, &name);
    auto face = name ? faces.find(reinterpret_cast<char*>(name)) : faces.end();
    return face == faces.end() ? PLAIN : face->second;
}

void LoadFonts(const std::string& file) { Fonts::Instance().Load(file); }

} // namespace orbrush
