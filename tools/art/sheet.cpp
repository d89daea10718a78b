/*
 * Lays the drawings out in rows and paints the whole layout twice into one image, which goes out
 * as a PNG. The first loop renders each drawing and fixes its place, and with it the size of one
 * ground. The second paints the light ground above and the dark one below, each with the same
 * items shifted by the height. Items and drawings share their index, which is how a label finds
 * its picture.
 */
#include "tools/art/sheet.h"

#include "tools/art/png.h"

#include <algorithm>
#include <memory>

namespace orbrush::art {

namespace {

constexpr int GAP = 12;
constexpr int LABEL = 14;
constexpr int SHEET_WIDTH = 1400;

} // namespace

void DrawSheet(const std::filesystem::path& file,
               const std::vector<std::pair<std::string, Drawing>>& drawings, double scale) {
    struct Item {
        Pixels pixels;
        int x, y;
    };
    std::vector<Item> items;
    int x = GAP, y = GAP, rowHeight = 0, width = 0;
    for (auto& [name, drawing] : drawings) {
        Pixels pixels = Draw(drawing, scale);
        // A picture wider than the sheet stays in the row when it is the first there; without the
        // test on x it would leave an empty row above itself.
        if (x > GAP && x + pixels.width + GAP > SHEET_WIDTH) {
            x = GAP;
            y += rowHeight + LABEL + GAP;
            rowHeight = 0;
        }
        items.push_back({std::move(pixels), x, y});
        // Long names need room below narrow pictures.
        x += std::max<int>(items.back().pixels.width, name.size() * 6) + GAP;
        rowHeight = std::max(rowHeight, items.back().pixels.height);
        // x already includes the gap behind the item, so the width ends with a margin.
        width = std::max(width, x);
    }
    int height = y + rowHeight + LABEL + GAP;

    std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> sheet(
        cairo_image_surface_create(CAIRO_FORMAT_RGB24, width, height * 2), cairo_surface_destroy);
    std::unique_ptr<cairo_t, decltype(&cairo_destroy)> context(cairo_create(sheet.get()), cairo_destroy);
    for (int ground = 0; ground < 2; ++ground) {
        if (ground == 0)
            cairo_set_source_rgb(context.get(), 0.93, 0.95, 0.90);
        else
            cairo_set_source_rgb(context.get(), 0.13, 0.24, 0.42);
        cairo_rectangle(context.get(), 0, height * ground, width, height);
        cairo_fill(context.get());
        for (size_t i = 0; i < items.size(); ++i) {
            Item& item = items[i];
            // The temporary surface may go after this call, because cairo's source pattern holds a
            // reference of its own.
            cairo_set_source_surface(context.get(), SurfaceOf(item.pixels).get(), item.x,
                                     item.y + height * ground);
            cairo_paint(context.get());
            // The ground's number is also the grey of the label: 0 is black on the light ground, 1
            // is white on the dark one.
            cairo_set_source_rgb(context.get(), ground, ground, ground);
            cairo_set_font_size(context.get(), 10);
            cairo_move_to(context.get(), item.x, item.y + height * ground + item.pixels.height + LABEL - 2);
            cairo_show_text(context.get(), drawings[i].first.c_str());
        }
    }
    WritePng(file, *sheet);
}

} // namespace orbrush::art
