#include "engine/text/even_lines.h"

#include <limits>
#include <vector>

namespace orbrush {
namespace {

constexpr size_t MOST_STOPS = 200; // of a paragraph; nobody looks at the ends of longer ones

/// Where a line may end.
struct Stop {
    guint byte = 0;
    double begin = 0, end = 0; // of the line before it and of the next one, from the paragraph's start:
                               // spaces between them are in neither
};

std::vector<int> LinesOfParagraphs(PangoLayout* layout) {
    std::vector<int> lines;
    for (GSList* i = pango_layout_get_lines_readonly(layout); i; i = i->next) {
        if (static_cast<PangoLayoutLine*>(i->data)->is_paragraph_start)
            lines.push_back(0);
        ++lines.back();
    }
    return lines;
}

/// Of a paragraph that is laid out as one line.
std::vector<Stop> StopsOf(PangoLayout* layout, const PangoLayoutLine& line) {
    const char* text = pango_layout_get_text(layout);
    std::vector<int> widths(size_t(line.length)); // by the letters' first bytes
    for (GSList* i = line.runs; i; i = i->next) {
        auto* run = static_cast<PangoGlyphItem*>(i->data);
        std::vector<int> letters(size_t(run->item->num_chars));
        pango_glyph_item_get_logical_widths(run, text, letters.data());
        const char* at = text + run->item->offset;
        for (const int width : letters) {
            widths[size_t(at - text - line.start_index)] = width;
            at = g_utf8_next_char(at);
        }
    }
    int count = 0;
    const PangoLogAttr* places = pango_layout_get_log_attrs_readonly(layout, &count);
    const char *first = text + line.start_index, *last = first + line.length;
    const PangoLogAttr* place = places + g_utf8_pointer_to_offset(text, first);
    std::vector<Stop> stops{{guint(line.start_index)}};
    double width = 0, inked = 0;
    for (const char* at = first; at < last; at = g_utf8_next_char(at), ++place) {
        if (at > first && place->is_line_break)
            stops.push_back({guint(at - text), inked, width});
        width += widths[size_t(at - first)];
        if (!place->is_white)
            inked = width;
    }
    stops.push_back({guint(last - text), inked, width});
    return stops;
}

/// The ends of so many lines whose lengths differ least.
std::vector<size_t> Choose(const std::vector<Stop>& stops, int lines, double widest) {
    struct Way {
        double cost = std::numeric_limits<double>::infinity();
        size_t before = 0;
    };
    std::vector<std::vector<Way>> ways(size_t(lines) + 1, std::vector<Way>(stops.size()));
    ways[0][0].cost = 0;
    for (size_t line = 1; line < ways.size(); ++line)
        for (size_t to = line; to < stops.size(); ++to)
            for (size_t from = to; from-- > 0;) {
                const double width = stops[to].begin - stops[from].end;
                if (width > widest)
                    break;
                if (const double cost = ways[line - 1][from].cost + width * width; cost < ways[line][to].cost)
                    ways[line][to] = {cost, from};
            }
    std::vector<size_t> ends;
    if (ways.back().back().cost == std::numeric_limits<double>::infinity())
        return ends;
    for (size_t line = size_t(lines), stop = stops.size() - 1; line > 0; stop = ways[line--][stop].before)
        ends.insert(ends.begin(), stop);
    return ends;
}

} // namespace

void EvenLines(PangoLayout* layout) {
    const int width = pango_layout_get_width(layout);
    const std::vector<int> lines = LinesOfParagraphs(layout);
    pango_layout_set_width(layout, -1);
    PangoAttrList* attributes = pango_attr_list_copy(pango_layout_get_attributes(layout));
    size_t paragraph = 0;
    for (GSList* i = pango_layout_get_lines_readonly(layout); i && paragraph < lines.size(); i = i->next) {
        const std::vector<Stop> stops = StopsOf(layout, *static_cast<PangoLayoutLine*>(i->data));
        const int wanted = lines[paragraph++];
        if (wanted < 2 || stops.size() > MOST_STOPS)
            continue;
        size_t from = 0;
        for (const size_t to : Choose(stops, wanted, width)) {
            PangoAttribute* whole = pango_attr_allow_breaks_new(FALSE);
            whole->start_index = stops[from].byte;
            whole->end_index = stops[to].byte;
            pango_attr_list_insert(attributes, whole);
            from = to;
        }
    }
    pango_layout_set_attributes(layout, attributes);
    pango_attr_list_unref(attributes);
    pango_layout_set_width(layout, width);
}

} // namespace orbrush
