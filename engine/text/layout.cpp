#include "engine/text/layout.h"

#include "engine/text/fonts.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

constexpr float CAPITAL_HEIGHT = 0.7f; // of all our faces, near enough: lines are centred by it
constexpr float BOLD = 0.04f;

int ToPango(float length) { return static_cast<int>(std::lround(length * PANGO_SCALE)); }
float FromPango(int length) { return static_cast<float>(length) / PANGO_SCALE; }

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

// Spaces out all letters but those that are joined in writing.
void InsertSpacing(PangoAttrList* list, const std::string& text, int spacing) {
    const char* begin = text.c_str();
    auto isJoined = [](const char* at) {
        return g_unichar_get_script(g_utf8_get_char(at)) == G_UNICODE_SCRIPT_ARABIC;
    };
    for (const char* at = begin; *at;) {
        const char* first = at;
        bool joined = isJoined(at);
        while (*at && isJoined(at) == joined)
            at = g_utf8_next_char(at);
        if (!joined)
            Insert(list, pango_attr_letter_spacing_new(spacing), first - begin, at - begin);
    }
}

PangoAttrList* Attributes(const MarkedText& text, const TextStyle& style) {
    PangoAttrList* list = pango_attr_list_new();
    for (const MarkedText::Stretch& stretch : text.stretches) {
        Insert(list, LookAttribute::New(stretch.look), stretch.begin, stretch.end);
        if (stretch.look.size)
            Insert(list, pango_attr_size_new_absolute(ToPango(*stretch.look.size)), stretch.begin, stretch.end);
    }
    if (style.characterSpacing != 0)
        InsertSpacing(list, text.text, ToPango(style.characterSpacing * style.size));
    return list;
}

void SetBox(PangoLayout* layout, const TextStyle& style, float width, float height, bool breakWords) {
    bool shorten = style.overflow == TextOverflow::Ellipsis;
    if (width <= 0 || !(style.wrap || shorten))
        return;
    pango_layout_set_width(layout, ToPango(width));
    pango_layout_set_wrap(layout, breakWords ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_WORD);
    pango_layout_set_justify(layout, style.align == TextAlign::Justified);
    if (!shorten)
        return;
    pango_layout_set_ellipsize(layout, PANGO_ELLIPSIZE_END);
    if (!style.wrap)
        pango_layout_set_height(layout, -1);
    else if (height > 0)
        pango_layout_set_height(layout, -std::max(1, static_cast<int>(height / (style.size * 1.2f))));
    else
        pango_layout_set_height(layout, G_MAXINT);
}

float Share(TextAlign align, bool rightToLeft) {
    if (align == TextAlign::Justified)
        return rightToLeft ? 1 : 0;
    return align == TextAlign::Left ? 0 : align == TextAlign::Centre ? 0.5f : 1;
}

float Share(TextVerticalAlign align) {
    return align == TextVerticalAlign::Top ? 0 : align == TextVerticalAlign::Middle ? 0.5f : 1;
}

} // namespace

TextLayout LayOut(const MarkedText& text, const TextStyle& style, float boxWidth, float boxHeight,
                  bool breakWords) {
    Fonts& fonts = Fonts::Instance();
    PangoContext* context = fonts.Context();
    pango_context_set_base_dir(context, style.rightToLeft ? PANGO_DIRECTION_RTL : PANGO_DIRECTION_LTR);
    pango_context_set_language(context, pango_language_from_string(style.language.c_str()));

    TextLayout result;
    result.pango.reset(pango_layout_new(context));
    PangoLayout* layout = result.pango.get();
    PangoFontDescription* description = pango_font_description_new();
    pango_font_description_set_family_static(description, fonts.Families(style.font, style.language).c_str());
    pango_font_description_set_absolute_size(description, style.size * PANGO_SCALE);
    pango_layout_set_font_description(layout, description);
    pango_font_description_free(description);
    PangoAttrList* attributes = Attributes(text, style);
    pango_layout_set_attributes(layout, attributes);
    pango_attr_list_unref(attributes);
    pango_layout_set_auto_dir(layout, FALSE);
    pango_layout_set_text(layout, text.text.data(), static_cast<int>(text.text.size()));
    SetBox(layout, style, boxWidth, boxHeight, breakWords);

    float y = 0;
    std::vector<float> widths;
    for (GSList* i = pango_layout_get_lines_readonly(layout); i; i = i->next) {
        auto* line = static_cast<PangoLayoutLine*>(i->data);
        float x = 0, height = 0, tallest = 0;
        for (GSList* j = line->runs; j; j = j->next) {
            auto* run = static_cast<PangoGlyphItem*>(j->data);
            const FontFace& face = fonts.FaceOf(run->item->analysis.font);
            TextLook look = LookAttribute::Of(run->item);
            float size = look.size.value_or(style.size);
            height = std::max(height, size * (face.line + style.lineSpacing));
            tallest = std::max(tallest, size);
            float plump = size * (face.plump + (look.bold ? BOLD : 0));
            x += FromPango(run->start_x_offset);
            result.runs.push_back({run->item->analysis.font, run->glyphs, x, -face.rise * size, plump,
                                   static_cast<int>(result.lines.size()), look});
            x += FromPango(pango_glyph_string_get_width(run->glyphs) + run->end_x_offset);
        }
        if (!line->runs) {
            tallest = style.size;
            height = style.size * (FontFace().line + style.lineSpacing);
        }
        float capitals = tallest * CAPITAL_HEIGHT;
        result.lines.push_back({y + (height + capitals) / 2, capitals});
        widths.push_back(x);
        y += height;
    }

    result.metrics = {*std::max_element(widths.begin(), widths.end()), y, static_cast<int>(widths.size()),
                      pango_layout_get_unknown_glyphs_count(layout), pango_layout_is_ellipsized(layout) != 0};
    float width = boxWidth > 0 ? boxWidth : result.metrics.width;
    float top = ((boxHeight > 0 ? boxHeight : y) - y) * Share(style.verticalAlign);
    for (TextLine& line : result.lines)
        line.baseline += top;
    for (TextRun& run : result.runs) {
        run.x += (width - widths[run.line]) * Share(style.align, style.rightToLeft);
        run.baseline += result.lines[run.line].baseline;
    }
    return result;
}

} // namespace orbrush
