#include "engine/text/layout.h"

#include "engine/text/even_lines.h"
#include "engine/text/fonts.h"
#include "engine/text/words.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

constexpr float CAPITAL_HEIGHT = 0.7f; // of all our faces, near enough: lines are centred by it
constexpr float BOLD = 0.04f;

int ToPango(float length) {
    return static_cast<int>(std::lround(length * PANGO_SCALE));
}
float FromPango(int length) {
    return static_cast<float>(length) / PANGO_SCALE;
}

// Colour, bold and italic are ours to draw. Pango only carries them: it splits its runs where a look ends.
struct LookAttribute {
    PangoAttribute attribute;
    TextLook look;

    static const PangoAttrClass* Class() {
        static const PangoAttrClass TYPE = {
            pango_attr_type_register("look"),
            [](const PangoAttribute* one) { return New(reinterpret_cast<const LookAttribute*>(one)->look); },
            [](PangoAttribute* one) { delete reinterpret_cast<LookAttribute*>(one); },
            [](const PangoAttribute* one, const PangoAttribute* other) -> gboolean {
                return reinterpret_cast<const LookAttribute*>(one)->look ==
                       reinterpret_cast<const LookAttribute*>(other)->look;
            }};
        return &TYPE;
    }
    static PangoAttribute* New(const TextLook& look) {
        auto* result = new LookAttribute{{}, look};
        pango_attribute_init(&result->attribute, Class());
        return &result->attribute;
    }
    static TextLook Of(const PangoItem* item) {
        for (GSList* i = item->analysis.extra_attrs; i; i = i->next) {
            auto* attribute = static_cast<PangoAttribute*>(i->data);
            if (attribute->klass == Class())
                return reinterpret_cast<LookAttribute*>(attribute)->look;
        }
        return {};
    }
};

void Insert(PangoAttrList* list, PangoAttribute* attribute, std::size_t begin, std::size_t end) {
    attribute->start_index = static_cast<guint>(begin);
    attribute->end_index = static_cast<guint>(end);
    pango_attr_list_insert(list, attribute);
}

// Faces with thickened strokes need more room. Letters that are joined in writing stay together.
int SpaceAfter(char32_t letter, const Fonts::Font& font, const TextStyle& style) {
    if (g_unichar_get_script(letter) == G_UNICODE_SCRIPT_ARABIC)
        return 0;
    return ToPango((style.characterSpacing + Fonts::Instance().FaceFor(font, letter).space) * style.size);
}

void InsertSpacing(PangoAttrList* list, const std::string& text, const Fonts::Font& font,
                   const TextStyle& style) {
    const char* begin = text.c_str();
    const char* end = begin + text.size();
    for (const char* at = begin; at < end;) {
        const char* first = at;
        int space = SpaceAfter(g_utf8_get_char(at), font, style);
        while (at < end && SpaceAfter(g_utf8_get_char(at), font, style) == space)
            at = g_utf8_next_char(at);
        if (space != 0)
            Insert(list, pango_attr_letter_spacing_new(space), first - begin, at - begin);
    }
}

/// Whether a Japanese reader would like to see a line end before this letter: after a comma, and where the
/// next word begins, which its letters show.
bool BeginsPhrase(char32_t last, char32_t letter) {
    const auto script = [](char32_t each) { // the sign of a long vowel belongs to several
        return each == U'ー' ? G_UNICODE_SCRIPT_KATAKANA : g_unichar_get_script(each);
    };
    const GUnicodeScript before = script(last), now = script(letter);
    if (g_unichar_ispunct(letter))
        return g_unichar_type(letter) == G_UNICODE_OPEN_PUNCTUATION;
    if (g_unichar_ispunct(last))
        return true;
    const bool isPolite = last == U'お' || last == U'ご'; // it belongs to the word that follows
    return now != G_UNICODE_SCRIPT_HIRAGANA && now != G_UNICODE_SCRIPT_COMMON && now != before &&
           before != G_UNICODE_SCRIPT_COMMON && !isPolite;
}

/// No single Chinese letter is left over for the last line, but what stands behind the last comma, or a word.
void InsertEnding(PangoAttrList* list, const std::string& text) {
    constexpr glong WORD = 4, LONGEST = 8; // letters, with the mark at the end
    const glong length = g_utf8_strlen(text.c_str(), -1);
    const auto fromEnd = [&](glong letters) {
        return g_utf8_offset_to_pointer(text.c_str(), std::max(0L, length - letters));
    };
    const char* ending = fromEnd(WORD);
    for (glong letters = 3; letters <= std::min(LONGEST, length - 1); ++letters)
        if (g_unichar_ispunct(g_utf8_get_char(fromEnd(letters + 1)))) {
            ending = fromEnd(letters);
            break;
        }
    if (g_unichar_get_script(g_utf8_get_char(ending)) == G_UNICODE_SCRIPT_HAN)
        Insert(list, pango_attr_allow_breaks_new(FALSE), ending - text.c_str(), text.size());
}

/// Words and phrases stay together, though a line could end after each of their letters.
void InsertPhrases(PangoAttrList* list, const std::string& text, const std::string& language) {
    if (language.starts_with("ZH")) {
        for (const Word& word : WordsOf(text, "zh"))
            Insert(list, pango_attr_allow_breaks_new(FALSE), word.begin, word.end);
        return InsertEnding(list, text);
    }
    const bool isJapanese = language == "JA";
    if (!isJapanese && language != "KO")
        return;
    const char* phrase = text.c_str();
    char32_t last = U' ';
    for (const char* at = phrase;; at = g_utf8_next_char(at)) {
        const char32_t letter = g_utf8_get_char(at);
        if (letter == 0 || g_unichar_isspace(last) || (isJapanese && BeginsPhrase(last, letter))) {
            if (at > phrase)
                Insert(list, pango_attr_allow_breaks_new(FALSE), phrase - text.c_str(), at - text.c_str());
            phrase = at;
        }
        if (letter == 0)
            return;
        last = letter;
    }
}

PangoAttrList* Attributes(const MarkedText& text, const Fonts::Font& font, const TextStyle& style,
                          bool keepWhole) {
    PangoAttrList* list = pango_attr_list_new();
    if (keepWhole)
        InsertPhrases(list, text.text, style.language);
    for (const MarkedText::Stretch& stretch : text.stretches) {
        Insert(list, LookAttribute::New(stretch.look), stretch.begin, stretch.end);
        if (stretch.look.size)
            Insert(list, pango_attr_size_new_absolute(ToPango(*stretch.look.size)), stretch.begin,
                   stretch.end);
    }
    InsertSpacing(list, text.text, font, style);
    return list;
}

void Wrap(PangoLayout* layout, const TextStyle& style, float width, bool breakWords) {
    pango_layout_set_width(layout, ToPango(width));
    pango_layout_set_wrap(layout, breakWords ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_WORD);
    pango_layout_set_justify(layout, style.align == TextAlign::Justified);
}

// Ends the text with an ellipsis where its box is full.
void Shorten(PangoLayout* layout, float width, int lines) {
    pango_layout_set_width(layout, ToPango(width));
    pango_layout_set_ellipsize(layout, PANGO_ELLIPSIZE_END);
    pango_layout_set_height(layout, -lines);
}

float Share(TextAlign align, bool rightToLeft, bool wrap) {
    if (align == TextAlign::Justified ||
        (align == TextAlign::Left && wrap)) // a paragraph begins where one reads on
        return rightToLeft ? 1 : 0;
    return align == TextAlign::Left ? 0 : align == TextAlign::Centre ? 0.5f : 1;
}

float Share(TextVerticalAlign align) {
    return align == TextVerticalAlign::Top ? 0 : align == TextVerticalAlign::Middle ? 0.5f : 1;
}

std::unique_ptr<PangoLayout, decltype(&g_object_unref)> NewLayout(const MarkedText& text,
                                                                  const TextStyle& style, bool keepWhole) {
    Fonts& fonts = Fonts::Instance();
    PangoContext* context = fonts.Context();
    pango_context_set_base_dir(context, style.rightToLeft ? PANGO_DIRECTION_RTL : PANGO_DIRECTION_LTR);
    pango_context_set_language(context, pango_language_from_string(style.language.c_str()));

    const Fonts::Font& font = fonts.Find(style.font, style.language);
    PangoLayout* layout = pango_layout_new(context);
    PangoFontDescription* description = pango_font_description_new();
    pango_font_description_set_family_static(description, font.families.c_str());
    pango_font_description_set_absolute_size(description, style.size * PANGO_SCALE);
    pango_layout_set_font_description(layout, description);
    pango_font_description_free(description);

    PangoAttrList* attributes = Attributes(text, font, style, keepWhole);
    pango_layout_set_attributes(layout, attributes);
    pango_attr_list_unref(attributes);
    pango_layout_set_auto_dir(layout, FALSE);
    pango_layout_set_text(layout, text.text.data(), static_cast<int>(text.text.size()));
    return {layout, &g_object_unref};
}

// Puts the runs of Pango's lines side by side and the lines below each other, from 0, 0.
void Stack(TextLayout& result, const TextStyle& style) {
    PangoLayout* layout = result.pango.get();
    result.runs.clear();
    result.lines.clear();
    TextMetrics metrics;
    for (GSList* i = pango_layout_get_lines_readonly(layout); i; i = i->next) {
        float x = 0, height = 0, tallest = 0;
        for (GSList* j = static_cast<PangoLayoutLine*>(i->data)->runs; j; j = j->next) {
            auto* run = static_cast<PangoGlyphItem*>(j->data);
            PangoFont* font = run->item->analysis.font;
            const FontFace& face = Fonts::Instance().FaceOf(font);
            TextLook look = LookAttribute::Of(run->item);
            float size = look.size.value_or(style.size);
            float plump = size * (face.plump + (look.bold ? BOLD : 0));
            x += FromPango(run->start_x_offset);
            result.runs.push_back({font, run->glyphs, x, -face.rise * size, plump, metrics.lines, look});
            x += FromPango(pango_glyph_string_get_width(run->glyphs) + run->end_x_offset);
            height = std::max(height, size * (face.line + style.lineSpacing));
            tallest = std::max(tallest, size);
        }
        if (tallest == 0) {
            tallest = style.size;
            height = style.size * (FontFace().line + style.lineSpacing);
        }
        float capitals = tallest * CAPITAL_HEIGHT;
        result.lines.push_back({.width = x,
                                .top = metrics.height,
                                .height = height,
                                .baseline = metrics.height + (height + capitals) / 2,
                                .capitals = capitals});
        metrics.width = std::max(metrics.width, x);
        metrics.height += height;
        ++metrics.lines;
    }
    metrics.missingLetters = pango_layout_get_unknown_glyphs_count(layout);
    metrics.shortened = pango_layout_is_ellipsized(layout);
    result.metrics = metrics;
}

void Align(TextLayout& layout, const TextStyle& style, float boxWidth, float boxHeight) {
    const TextMetrics& metrics = layout.metrics;
    float width = boxWidth > 0 ? boxWidth : metrics.width;
    float spareHeight = boxHeight > 0 ? boxHeight - metrics.height : 0;
    if (style.overflow != TextOverflow::Show)
        spareHeight = std::max(0.0f, spareHeight); // what is cut off is the end
    for (TextLine& line : layout.lines) {
        line.x = (width - line.width) * Share(style.align, style.rightToLeft, style.wrap);
        line.top += spareHeight * Share(style.verticalAlign);
        line.baseline += spareHeight * Share(style.verticalAlign);
    }
    for (TextRun& run : layout.runs) {
        run.x += layout.lines[run.line].x;
        run.baseline += layout.lines[run.line].baseline;
    }
}

} // namespace

TextLayout LayOut(const MarkedText& text, const TextStyle& style, float boxWidth, float boxHeight,
                  bool breakWords) {
    TextLayout result;
    const bool wrap = style.wrap && boxWidth > 0;
    for (bool keepWhole :
         {true, false}) { // phrases and words are only broken where one is wider than the box
        result.pango = NewLayout(text, style, keepWhole && wrap);
        if (wrap)
            Wrap(result.pango.get(), style, boxWidth, !keepWhole);
        Stack(result, style);
        if (!wrap || !breakWords || result.metrics.width <= boxWidth)
            break;
    }

    const TextMetrics& metrics = result.metrics;
    bool tooWide = !wrap && boxWidth > 0 && metrics.width > boxWidth;
    bool tooHigh = wrap && boxHeight > 0 && metrics.height > boxHeight;
    if (style.overflow == TextOverflow::Ellipsis && (tooWide || tooHigh)) {
        int fitting = static_cast<int>(boxHeight / (metrics.height / metrics.lines));
        Shorten(result.pango.get(), boxWidth, tooWide ? 1 : std::max(1, fitting));
        Stack(result, style);
    } else if (wrap && breakWords && style.align == TextAlign::Centre && metrics.lines > 1 &&
               metrics.width <= boxWidth) {
        EvenLines(result.pango.get());
        Stack(result, style);
    }
    Align(result, style, boxWidth, boxHeight);
    return result;
}

} // namespace orbrush
