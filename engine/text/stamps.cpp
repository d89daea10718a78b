#include "engine/text/stamps.h"

#include <cmath>
#include <functional>
#include <unordered_map>

namespace orbrush {
namespace {

constexpr int STEPS = 4;                       // places for a letter within one pixel
constexpr float SLANT = 0.2f;                  // of italic letters
constexpr std::size_t MOST_BYTES = 16'000'000; // then all are dropped and drawn anew as they are needed

struct Key {
    PangoFont* font;
    PangoGlyph glyph;
    Pen pen;
    int step;

    bool operator==(const Key&) const = default;
};

struct KeyHash {
    std::size_t operator()(const Key& key) const {
        std::size_t hash = std::hash<PangoFont*>()(key.font);
        for (std::size_t part :
             {std::size_t(key.glyph), std::hash<float>()(key.pen.scale), std::hash<float>()(key.pen.stroke),
              std::size_t(key.step * 2 + key.pen.italic)})
            hash = hash * 1000003 ^ part;
        return hash;
    }
};

class StampStore {
public:
    const Stamp& Get(const Key& key) {
        auto found = stamps.find(key);
        if (found != stamps.end())
            return found->second;
        if (bytes > MOST_BYTES)
            Clear();
        Stamp stamp = Draw(key);
        bytes += stamp.pixels.size() + sizeof(Key) + sizeof(Stamp);
        g_object_ref(key.font); // so that no other font gets its address
        return stamps.emplace(key, std::move(stamp)).first->second;
    }

private:
    void Clear() {
        for (auto& [key, stamp] : stamps)
            g_object_unref(key.font);
        stamps.clear();
        bytes = 0;
    }

    static void AddPath(cairo_t* canvas, const Key& key) {
        cairo_save(canvas);
        cairo_matrix_t matrix = {key.pen.scale,
                                 0,
                                 key.pen.italic ? -SLANT * key.pen.scale : 0,
                                 key.pen.scale,
                                 double(key.step) / STEPS,
                                 0};
        cairo_transform(canvas, &matrix);
        cairo_set_scaled_font(canvas, pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(key.font)));
        cairo_glyph_t glyph = {key.glyph, 0, 0};
        cairo_glyph_path(canvas, &glyph, 1);
        cairo_restore(canvas);
    }

    static Stamp Draw(const Key& key) {
        static cairo_surface_t* const NOWHERE = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
        cairo_t* measure = cairo_create(NOWHERE);
        AddPath(measure, key);
        double left, top, right, bottom;
        cairo_path_extents(measure, &left, &top, &right, &bottom);
        cairo_path_t* path = cairo_copy_path(measure);
        cairo_destroy(measure);

        Stamp stamp;
        if (right > left && bottom > top) {
            double edge = key.pen.stroke / 2;
            stamp.left = static_cast<int>(std::floor(left - edge));
            stamp.top = static_cast<int>(std::floor(top - edge));
            stamp.width = static_cast<int>(std::ceil(right + edge)) - stamp.left;
            stamp.height = static_cast<int>(std::ceil(bottom + edge)) - stamp.top;
            int stride = cairo_format_stride_for_width(CAIRO_FORMAT_A8, stamp.width);
            std::vector<std::uint8_t> pixels(std::size_t(stride) * stamp.height);
            cairo_surface_t* surface = cairo_image_surface_create_for_data(pixels.data(), CAIRO_FORMAT_A8,
                                                                           stamp.width, stamp.height, stride);
            cairo_t* canvas = cairo_create(surface);
            cairo_translate(canvas, -stamp.left, -stamp.top);
            cairo_append_path(canvas, path);
            if (key.pen.stroke > 0) {
                cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
                cairo_set_line_width(canvas, key.pen.stroke);
                cairo_stroke_preserve(canvas);
            }
            cairo_fill(canvas);
            cairo_destroy(canvas);
            cairo_surface_destroy(surface);
            for (int y = 0; y < stamp.height; ++y)
                stamp.pixels.insert(stamp.pixels.end(), &pixels[y * stride],
                                    &pixels[y * stride] + stamp.width);
        }
        cairo_path_destroy(path);
        return stamp;
    }

    std::unordered_map<Key, Stamp, KeyHash> stamps;
    std::size_t bytes = 0;
};

} // namespace

const Stamp& StampOf(PangoFont* font, PangoGlyph glyph, const Pen& pen, double x) {
    static StampStore store;
    int step = static_cast<int>((x - std::floor(x)) * STEPS);
    return store.Get({font, glyph, pen, step});
}

} // namespace orbrush
