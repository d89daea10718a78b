/*
 * Draws many boards onto one PNG image with cairo, in a grid of columns, each with three lines of
 * text above it. The heights of the rows are found first, since the image needs its full size
 * before anything is drawn. Then each bubble is painted as a disc, with its content or a letter on
 * top.
 */
#include "tools/levels/sheet.h"

#include "engine/base/color.h"
#include "game/board/bubble.h"

#include <algorithm>
#include <cairo.h>
#include <stdexcept>

namespace orbrush::levels {
namespace {

// Discs are 10.4 wide at a pitch of 11, which leaves a small gap. TITLE holds the text lines at
// 11, 21 and 31, HEADING the one at 18.
constexpr double PITCH = 11, ROW = PITCH * 0.906, RADIUS = 5.2, MARGIN = 10, TITLE = 35, HEADING = 26;

// Indexed by a colour's ID without a check, so a new colour needs its entry here.
constexpr Color COLORS[] = {{0.5f, 0.5f, 0.5f},    {1, 0.80f, 0.15f},     {1, 0.50f, 0.15f},
                            {0.35f, 0.75f, 0.25f}, {0.20f, 0.55f, 0.95f}, {0.90f, 0.22f, 0.30f},
                            {0.62f, 0.30f, 0.88f}};

void Use(cairo_t* cairo, const Color& c) {
    cairo_set_source_rgb(cairo, c.r, c.g, c.b);
}

// Text leaves a current point behind, from which the arc draws a line. A full circle ends where it
// began, so that line adds no area.
void Dot(cairo_t* cairo, double x, double y, double radius, const Color& color) {
    cairo_arc(cairo, x, y, radius, 0, 6.2832);
    Use(cairo, color);
    cairo_fill(cairo);
}

// Centres the ink, not the advance: with a bearing of 1 and a width of 6 the text starts at x - 4,
// and its ink reaches from x - 3 to x + 3. The font size is whatever was set last.
void Letter(cairo_t* cairo, double x, double y, const char* text, const Color& color) {
    cairo_text_extents_t size;
    cairo_text_extents(cairo, text, &size);
    cairo_move_to(cairo, x - size.x_bearing - size.width / 2, y - size.y_bearing - size.height / 2);
    Use(cairo, color);
    cairo_show_text(cairo, text);
}

void DrawBubble(cairo_t* cairo, double x, double y, int id) {
    BubbleKind kind = DecodeBubbleId(id);
    if (!IsColor(kind.ID)) {
        static constexpr std::pair<int, const char*> SIGNS[] = {
            {BubbleIds::IRON, "I"},         {BubbleIds::THUNDER, "T"},
            {BubbleIds::STONE, "S"},        {BubbleIds::MUSHROOM, "M"},
            {BubbleIds::BOMB, "B"},         {BubbleIds::BIGBOMB, "X"},
            {BubbleIds::BLACKHOLE, "O"},    {BubbleIds::BUMPER_BUBBLE, "="},
            {BubbleIds::RANDOM_COLOR, "?"}, {BubbleIds::THUNDER_VERTICAL, "V"}};
        // A kind that isn't in the list stays a dark disc without a letter.
        Dot(cairo, x, y, RADIUS, {0.25f, 0.25f, 0.30f});
        for (auto [sign, letter] : SIGNS)
            if (sign == kind.ID)
                Letter(cairo, x, y, letter, WHITE);
        return;
    }
    Dot(cairo, x, y, RADIUS, COLORS[kind.ID]);
    int content = kind.special;
    if (content == BubbleSpecialIds::RESCUE_BIRD) {
        Dot(cairo, x, y, 3.4, WHITE);
        Dot(cairo, x, y, 1.6, {0, 0, 0});
    } else if (content == BubbleSpecialIds::FROSTY_BUBBLE) {
        Dot(cairo, x, y, 3.6, {0.85f, 0.95f, 1});
    } else if (const int second = SecondColorOf(content)) {
        // The right half, from top to bottom, closed by the fill. Dot() has just cleared the path;
        // a point left over would be joined to the arc and spoil the shape.
        cairo_arc(cairo, x, y, RADIUS, -1.57, 1.57);
        Use(cairo, COLORS[second]);
        cairo_fill(cairo);
    } else if (content) {
        static constexpr std::pair<int, const char*> SIGNS[] = {{BubbleSpecialIds::PLUS_ONE_BUBBLE, "+"},
                                                                {BubbleSpecialIds::MINUS_ONE_BUBBLE, "-"},
                                                                {BubbleSpecialIds::ChainBubble, "#"},
                                                                {BubbleSpecialIds::CHANGING, "*"}};
        for (auto [sign, letter] : SIGNS)
            if (sign == content)
                Letter(cairo, x, y, letter, {0, 0, 0});
    }
}

} // namespace

// There must be at least one column, as the places are found by dividing by it.
void DrawSheet(const std::vector<SheetEntry>& entries, int columns, const std::string& path,
               const std::string& heading) {
    double width = PITCH * 11 + MARGIN * 2;
    std::vector<double> heights;
    for (size_t i = 0; i < entries.size(); ++i) {
        if (i % size_t(columns) == 0)
            heights.push_back(0);
        // The tallest board sets the height of its row: 12 lines need 12 * 9.966 + 10 + 35 + 6,
        // about 170.6.
        heights.back() = std::max(heights.back(), entries[i].mapData.MapSizeY * ROW + MARGIN + TITLE + 6);
    }
    double top = heading.empty() ? 0 : HEADING, height = top;
    for (double h : heights)
        height += h;
    cairo_surface_t* surface =
        cairo_image_surface_create(CAIRO_FORMAT_RGB24, int(width * columns), int(height));
    cairo_t* cairo = cairo_create(surface);
    cairo_set_source_rgb(cairo, 0.80, 0.91, 0.98);
    cairo_paint(cairo);
    cairo_select_font_face(cairo, "sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_source_rgb(cairo, 0.1, 0.2, 0.4);
    cairo_set_font_size(cairo, 13);
    cairo_move_to(cairo, MARGIN, 18);
    cairo_show_text(cairo, heading.c_str());
    for (size_t i = 0; i < entries.size(); ++i) {
        const SheetEntry& entry = entries[i];
        double left = double(i % size_t(columns)) * width + MARGIN;
        cairo_set_font_size(cairo, 10);
        cairo_set_source_rgb(cairo, 0.1, 0.2, 0.4);
        cairo_move_to(cairo, left, top + 11);
        cairo_show_text(cairo, entry.title.c_str());
        cairo_set_font_size(cairo, 8);
        cairo_move_to(cairo, left, top + 21);
        cairo_show_text(cairo, entry.idea.c_str());
        cairo_move_to(cairo, left, top + 31);
        cairo_show_text(cairo, entry.note.c_str());
        // Rows that aren't full are shifted by half a bubble. As y is subtracted, lower values
        // stand further down.
        for (auto [x, y, id] : entry.mapData.BubbleData)
            DrawBubble(cairo, left + RADIUS + (x + (entry.mapData.IsFullRow(y) ? 0 : 0.5)) * PITCH,
                       top + TITLE + 4 + RADIUS - y * ROW, id);
        // Only a full row moves on; after an unfinished one nothing follows.
        if (i % size_t(columns) == size_t(columns) - 1)
            top += heights[i / size_t(columns)];
    }
    // If the image couldn't be made, cairo gives an error object, not null; drawing on it does
    // nothing, and the failure shows up here. The status is kept so that both objects are released
    // before the throw.
    const cairo_status_t written = cairo_surface_write_to_png(surface, path.c_str());
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    if (written != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(path + ": " + cairo_status_to_string(written));
}

} // namespace orbrush::levels
