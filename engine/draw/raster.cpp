#include "engine/draw/raster.h"

#include "engine/draw/color_matrix.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>
#include <utility>

// The wide vectors never leave this file, so it doesn't matter how other processors would pass them.
#pragma clang diagnostic ignored "-Wpsabi"

namespace orbrush {
namespace {

// Four pixels at once, in bytes and in words.
using Bytes = uint8_t __attribute__((vector_size(16)));
using Words = uint16_t __attribute__((vector_size(32)));

Words Widen(Bytes bytes) {
    return __builtin_convertvector(bytes, Words);
}
Bytes Narrow(Words words) {
    return __builtin_convertvector(words, Bytes);
}

Words AlphaOfEach(Words w) {
    return __builtin_shufflevector(w, w, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
}

Words TimesOver255(Words a, Words b) {
    const Words product = a * b + 128;
    return (product + (product >> 8)) >> 8;
}

Words TintOf(const Ink& ink) {
    Words tint;
    for (int i = 0; i < 16; i += 4) {
        tint[i] = ink.blue;
        tint[i + 1] = ink.green;
        tint[i + 2] = ink.red;
        tint[i + 3] = ink.alpha;
    }
    return tint;
}

Bytes LayOver(Bytes below, Bytes above) {
    const Words through = 255 - AlphaOfEach(Widen(above));
    return __builtin_elementwise_add_sat(above, Narrow(TimesOver255(Widen(below), through)));
}

template <bool TINTED> void LayRowOver(uint32_t* to, const uint32_t* from, int count, Words tint) {
    auto four = [&](uint32_t* place, const uint32_t* pixels) {
        uint64_t pairs[2];
        std::memcpy(pairs, pixels, 16);
        const uint64_t any = pairs[0] | pairs[1];
        if (any == 0)
            return;
        if constexpr (!TINTED) {
            const uint64_t all = pairs[0] & pairs[1];
            if ((all & (all >> 32)) >> 24 == 255) {
                std::memcpy(place, pixels, 16);
                return;
            }
        }
        Bytes above, below;
        std::memcpy(&above, pixels, 16);
        std::memcpy(&below, place, 16);
        if constexpr (TINTED)
            above = Narrow(Widen(above) * tint >> 8);
        below = LayOver(below, above);
        std::memcpy(place, &below, 16);
    };
    int i = 0;
    for (; i + 4 <= count; i += 4)
        four(to + i, from + i);
    if (i < count) {
        const size_t rest = size_t(count - i) * 4;
        uint32_t place[4]{}, pixels[4]{};
        std::memcpy(place, to + i, rest);
        std::memcpy(pixels, from + i, rest);
        four(place, pixels);
        std::memcpy(to + i, place, rest);
    }
}

using Four = uint32_t __attribute__((vector_size(16)));
using FourSigned = int32_t __attribute__((vector_size(16)));
using FourFloats = float __attribute__((vector_size(16)));

Four Change(Four pixels, const ColorMatrix& m) {
    auto part = [&](int shift) {
        return __builtin_convertvector(FourSigned(pixels >> uint32_t(shift) & 255u), FourFloats);
    };
    const FourFloats a = part(24), r = part(16), g = part(8), b = part(0);
    auto mix = [&](const float* row) {
        const FourFloats value = r * row[0] + g * row[1] + b * row[2] + a * row[3] + 0.5f;
        // No colour is stronger than its opacity.
        const FourFloats held = __builtin_elementwise_min(__builtin_elementwise_max(value, FourFloats{}), a);
        return Four(__builtin_convertvector(held, FourSigned));
    };
    return (pixels & 0xFF000000u) | mix(m.red) << 16u | mix(m.green) << 8u | mix(m.blue);
}

void ChangeRow(uint32_t* to, const uint32_t* from, int count, const ColorMatrix& matrix) {
    Four pixels{};
    int i = 0;
    for (; i + 4 <= count; i += 4) {
        std::memcpy(&pixels, from + i, 16);
        pixels = Change(pixels, matrix);
        std::memcpy(to + i, &pixels, 16);
    }
    std::memcpy(&pixels, from + i, size_t(count - i) * 4);
    pixels = Change(pixels, matrix);
    std::memcpy(to + i, &pixels, size_t(count - i) * 4);
}

/// A matrix by which no colour takes from another one or grows, as most lights are.
struct Dimming {
    Words factor{};
    Bytes added{};

    static bool Fits(const ColorMatrix& m) {
        const float mixed[] = {m.red[1], m.red[2], m.green[0], m.green[2], m.blue[0], m.blue[1]};
        const float own[] = {m.red[0], m.green[1], m.blue[2]}, constant[] = {m.red[3], m.green[3], m.blue[3]};
        return std::all_of(std::begin(mixed), std::end(mixed), [](float part) { return part == 0; }) &&
               std::all_of(std::begin(own), std::end(own),
                           [](float part) { return part >= 0 && part <= 1; }) &&
               std::all_of(std::begin(constant), std::end(constant),
                           [](float part) { return part >= 0 && part <= 1; });
    }
    explicit Dimming(const ColorMatrix& m) {
        const float own[] = {m.blue[2], m.green[1], m.red[0], 1},
                    constant[] = {m.blue[3], m.green[3], m.red[3], 0};
        for (int i = 0; i < 16; ++i) {
            factor[i] = uint16_t(own[i % 4] * 256 + 0.5f);
            added[i] = uint8_t(constant[i % 4] * 255 + 0.5f);
        }
    }
    void Apply(uint32_t* row, int count) const {
        Bytes pixels{};
        auto dim = [&] {
            pixels = __builtin_elementwise_add_sat(Narrow((Widen(pixels) * factor + 128) >> 8), added);
        };
        int i = 0;
        for (; i + 4 <= count; i += 4) {
            std::memcpy(&pixels, row + i, 16);
            dim();
            std::memcpy(row + i, &pixels, 16);
        }
        const size_t rest = size_t(count - i) * 4;
        std::memcpy(&pixels, row + i, rest);
        dim();
        std::memcpy(row + i, &pixels, rest);
    }
};

/// Rows that are needed soon. Between two pictures, other programs have filled the processor's caches.
constexpr std::ptrdiff_t ROWS_AHEAD = 5;
constexpr int CACHE_LINE = 16; // pixels

void Prefetch(const uint32_t* row, int stride, int count) {
    for (int i = 0; i < count; i += CACHE_LINE)
        __builtin_prefetch(row + ROWS_AHEAD * stride + i);
}

constexpr int PIECE = 512; // pixels that are changed at a time, before they are laid over the target

void LayInkedRowOver(uint32_t* to, const uint32_t* from, int count, const Ink& ink, Words tint) {
    if (ink.IsPlain())
        return LayRowOver<false>(to, from, count, tint);
    if (!ink.matrix)
        return LayRowOver<true>(to, from, count, tint);
    uint32_t changed[PIECE];
    for (int done = 0; done < count; done += PIECE) {
        const int piece = std::min(PIECE, count - done);
        ChangeRow(changed, from + done, piece, *ink.matrix);
        LayRowOver<true>(to + done, changed, piece, tint);
    }
}

using Pair = uint8_t __attribute__((vector_size(8)));
using PairWords = uint16_t __attribute__((vector_size(16)));

/// What two neighbours give, for each 1/256 of the way from one to the other.
struct Weights {
    PairWords both[256];  // of the left one and of the right one, side by side
    PairWords first[257]; // of the upper row
    Weights() {
        for (uint16_t way = 0; way <= 256; ++way) {
            const uint16_t left = uint16_t(256 - way);
            first[way] = PairWords{} + left;
            if (way < 256)
                both[way] = {left, left, left, left, way, way, way, way};
        }
    }
};
const Weights WEIGHTS;

/// The colour between four texels; places in 1/256 of a texel, counted from a texel's middle.
uint32_t Between(const uint32_t* upper, std::ptrdiff_t stride, int u, int v) {
    uint64_t upperPair, lowerPair;
    std::memcpy(&upperPair, upper, 8);
    std::memcpy(&lowerPair, upper + stride, 8);
    Pair above, below;
    std::memcpy(&above, &upperPair, 8);
    std::memcpy(&below, &lowerPair, 8);
    const int down = v & 255;
    const PairWords rows = (__builtin_convertvector(above, PairWords) * WEIGHTS.first[down] +
                            __builtin_convertvector(below, PairWords) * WEIGHTS.first[256 - down] + 128) >>
                           8;
    const PairWords weighted = rows * WEIGHTS.both[u & 255];
    const PairWords sum =
        (weighted + __builtin_shufflevector(weighted, weighted, 4, 5, 6, 7, 0, 1, 2, 3) + 128) >> 8;
    const Pair bytes = __builtin_convertvector(sum, Pair);
    uint32_t pixel;
    std::memcpy(&pixel, &bytes, 4);
    return pixel;
}

/// The colours between two rows of texels; `down` in 1/256 of the way.
void MixRows(uint32_t* to, const uint32_t* upper, const uint32_t* lower, int count, uint16_t down) {
    Bytes above{}, below{};
    const auto mix = [&] {
        return Narrow((Widen(above) * uint16_t(256 - down) + Widen(below) * down + 128) >> 8);
    };
    int i = 0;
    for (; i + 4 <= count; i += 4) {
        std::memcpy(&above, upper + i, 16);
        std::memcpy(&below, lower + i, 16);
        const Bytes mixed = mix();
        std::memcpy(to + i, &mixed, 16);
    }
    const size_t rest = size_t(count - i) * 4;
    std::memcpy(&above, upper + i, rest);
    std::memcpy(&below, lower + i, rest);
    const Bytes mixed = mix();
    std::memcpy(to + i, &mixed, rest);
}

/// The colours between neighbours in a row, all of which are there.
void MixNeighbours(uint32_t* to, int count, const uint32_t* row, int64_t u, int64_t uStep) {
    const auto weighted = [&](int64_t place) {
        Pair pair;
        std::memcpy(&pair, row + (place >> 16), 8);
        return __builtin_convertvector(pair, PairWords) * WEIGHTS.both[place >> 8 & 255];
    };
    int i = 0;
    for (; i + 2 <= count; i += 2, u += 2 * uStep) {
        const PairWords one = weighted(u), other = weighted(u + uStep);
        const PairWords sum = (__builtin_shufflevector(one, other, 0, 1, 2, 3, 8, 9, 10, 11) +
                               __builtin_shufflevector(one, other, 4, 5, 6, 7, 12, 13, 14, 15) + 128) >>
                              8;
        const Pair pixels = __builtin_convertvector(sum, Pair);
        std::memcpy(to + i, &pixels, 8);
    }
    if (i < count)
        to[i] = Between(row + (u >> 16), 0, int(u >> 8), 0);
}

/// No farther out than the pixels around the texels, in 65536ths of one.
int64_t Held(int64_t place, int length) {
    return std::clamp<int64_t>(place, -65536, (int64_t(length) << 16) - 1);
}

/// Of a row that runs along the texels, as in all that isn't turned: what the rows above and below give is
/// mixed but once. False when that would be too much at a time.
bool FetchAlong(uint32_t* to, int count, const Texels& texels, int64_t u, int64_t v, int64_t uStep) {
    const int64_t lastU = u + uStep * (count - 1);
    const int first = int(std::min(u, lastU) >> 16), columns = int(std::max(u, lastU) >> 16) + 2 - first;
    uint32_t mixed[2 * PIECE];
    if (columns > int(std::size(mixed)) || first < -1 || first + columns > texels.width + 1)
        return false;
    v = Held(v, texels.height);
    const uint32_t* upper = texels.first + (v >> 16) * texels.stride + first;
    Prefetch(upper, texels.stride, columns);
    MixRows(mixed, upper, upper + texels.stride, columns, uint16_t(v >> 8 & 255));
    MixNeighbours(to, count, mixed, u - (int64_t(first) << 16), uStep);
    return true;
}

uint32_t Middle(uint32_t a, uint32_t b) {
    return ((a ^ b) >> 1 & 0x7F7F7F7F) + (a & b);
}

/// Fetches a row of colours on a straight way through the texels, in 65536ths of one.
void Fetch(uint32_t* to, int count, const Texels& texels, int64_t u, int64_t v, int64_t uStep,
           int64_t vStep) {
    if (vStep == 0 && FetchAlong(to, count, texels, u, v, uStep))
        return;
    const auto fetch = [&](int64_t x, int64_t y) {
        return Between(texels.first + (y >> 16) * texels.stride + (x >> 16), texels.stride, int(x >> 8),
                       int(y >> 8));
    };
    const auto isThere = [&](int i) {
        const int64_t x = u + i * uStep, y = v + i * vStep;
        return x == Held(x, texels.width) && y == Held(y, texels.height);
    };
    const auto fetchHeld = [&](int i) {
        to[i] = fetch(Held(u + i * uStep, texels.width), Held(v + i * vStep, texels.height));
    };
    int begin = 0, end = count;
    for (; begin < end && !isThere(begin); ++begin)
        fetchHeld(begin);
    for (; begin < end && !isThere(end - 1); --end)
        fetchHeld(end - 1);
    // Much enlarged, as rays of light are, every second one is what its neighbours tell.
    constexpr int64_t ENLARGED = 65536 * 6 / 10;
    const int pace = std::max(std::abs(uStep), std::abs(vStep)) < ENLARGED ? 2 : 1;
    u += begin * uStep;
    v += begin * vStep;
    for (int i = begin; i < end; i += pace, u += pace * uStep, v += pace * vStep) {
        if (i % (CACHE_LINE / 2) < pace)
            Prefetch(texels.first + (v >> 16) * texels.stride + (u >> 16), texels.stride, 1);
        to[i] = fetch(u, v);
    }
    if (pace == 1 || begin == end)
        return;
    for (int i = begin + 1; i + 1 < end; i += pace)
        to[i] = Middle(to[i - 1], to[i + 1]);
    if ((end - begin) % pace == 0) // the last one has a neighbour on one side only
        to[end - 1] = fetch(u - uStep, v - vStep);
}

FourFloats Least(FourFloats a, FourFloats b) {
    return a < b ? a : b;
}
FourFloats Most(FourFloats a, FourFloats b) {
    return a > b ? a : b;
}
/// One number out of four, of which `choose` takes two.
template <class F> float OutOf(FourFloats all, F choose) {
    all = choose(all, __builtin_shufflevector(all, all, 2, 3, 0, 1));
    return choose(all, __builtin_shufflevector(all, all, 1, 0, 3, 2))[0];
}

// These need no call, as those of the library do on older processors.
int Floor(float value) {
    const int whole = int(value);
    return float(whole) > value ? whole - 1 : whole;
}
int Ceil(float value) {
    return -Floor(-value);
}

/// The sides of an outline that cross rows of pixels.
struct Sides {
    struct Side {
        float top, bottom;
        float x, slope; // where its top is, and how far aside it goes for each pixel down
    };
    Side all[MOST_CORNERS];
    int count = 0;

    explicit Sides(const Outline& outline) {
        for (int i = 0; i < outline.count; ++i) {
            Vec2 upper = outline.corners[i], lower = outline.corners[i + 1 == outline.count ? 0 : i + 1];
            if (upper.y > lower.y)
                std::swap(upper, lower);
            if (upper.y < lower.y)
                all[count++] = {upper.y, lower.y, upper.x, (lower.x - upper.x) / (lower.y - upper.y)};
        }
    }
};

/// Where a row of pixels lies in the outline: how much of each pixel is inside, at four heights.
struct RowCover {
    FourFloats left, right;
    int begin, end;           // touched pixels
    int wholeBegin, wholeEnd; // those that are inside altogether

    /// All of an area.
    explicit RowCover(const PixelArea& area)
        : begin(area.left), end(area.right), wholeBegin(begin), wholeEnd(end) {}
    RowCover(const Sides& sides, int y) : left(FourFloats{} + 1e9f), right(FourFloats{} - 1e9f) {
        const FourFloats heights = FourFloats{0.125f, 0.375f, 0.625f, 0.875f} + float(y);
        for (int i = 0; i < sides.count; ++i) {
            const Sides::Side& side = sides.all[i];
            if (side.bottom <= float(y) || side.top >= float(y + 1))
                continue;
            const FourFloats x = side.x + side.slope * (heights - side.top);
            const auto isCrossed = (heights >= side.top) & (heights < side.bottom);
            left = isCrossed ? Least(left, x) : left;
            right = isCrossed ? Most(right, x) : right;
        }
        const float lowest = OutOf(left, Least), highest = OutOf(right, Most);
        if (lowest >= highest) {
            begin = end = wholeBegin = wholeEnd = 0;
            return;
        }
        constexpr float HAIR = 1.0f / 512; // less is a rounding error, not an edge
        begin = Floor(lowest + HAIR);
        end = Ceil(highest - HAIR);
        wholeBegin = std::min(Ceil(OutOf(left, Most) - HAIR), end);
        wholeEnd = std::max(Floor(OutOf(right, Least) + HAIR), wholeBegin);
    }

    uint32_t Of(int x) const {
        const float from = float(x), to = float(x + 1);
        const FourFloats inside = Least(right, FourFloats{} + to) - Most(left, FourFloats{} + from);
        return uint32_t(OutOf(Most(inside, FourFloats{}), std::plus<>()) * (256.0f / 4) + 0.5f);
    }
};

uint32_t Weaken(uint32_t pixel, uint32_t by256) {
    const uint32_t redBlue = (pixel & 0xFF00FF) * by256 >> 8 & 0xFF00FF;
    const uint32_t alphaGreen = (pixel >> 8 & 0xFF00FF) * by256 & 0xFF00FF00;
    return redBlue | alphaGreen;
}

} // namespace

void Premultiply(uint32_t* pixels, size_t count) {
    size_t i = 0;
    const Words onlyAlpha{0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255};
    for (; i + 4 <= count; i += 4) {
        Bytes bytes;
        std::memcpy(&bytes, pixels + i, 16);
        const Words words = Widen(bytes);
        bytes = Narrow(TimesOver255(words, AlphaOfEach(words) | onlyAlpha));
        std::memcpy(pixels + i, &bytes, 16);
    }
    for (; i < count; ++i) {
        const uint32_t alpha = pixels[i] >> 24;
        auto part = [&](int shift) { return ((pixels[i] >> shift & 255) * alpha + 127) / 255 << shift; };
        pixels[i] = alpha << 24 | part(16) | part(8) | part(0);
    }
}

void RemovePremultiplication(uint32_t* pixels, size_t count) {
    for (size_t i = 0; i < count; ++i) {
        const uint32_t alpha = pixels[i] >> 24;
        if (alpha == 0 || alpha == 255)
            continue;
        auto part = [&](int shift) {
            return std::min<uint32_t>(255, ((pixels[i] >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
        };
        pixels[i] = alpha << 24 | part(16) | part(8) | part(0);
    }
}

void CopyTexels(Pixels& target, const PixelArea& clip, const Texels& texels, int x, int y, const Ink& ink) {
    const PixelArea area = PixelArea{x, y, x + texels.width, y + texels.height}.Within(clip);
    const Words tint = TintOf(ink);
    for (int row = area.top; row < area.bottom && area.left < area.right; ++row) {
        uint32_t* to = target.Row(row) + area.left;
        const uint32_t* from = texels.first + std::ptrdiff_t(row - y) * texels.stride + (area.left - x);
        Prefetch(to, target.width, area.Width());
        Prefetch(from, texels.stride, area.Width());
        LayInkedRowOver(to, from, area.Width(), ink, tint);
    }
}

void FillOutline(Pixels& target, const PixelArea& clip, const Outline& outline, const Texels& texels,
                 const Matrix& toTexels, const Ink& ink) {
    float top = 1e9f, bottom = -1e9f;
    for (int i = 0; i < outline.count; ++i) {
        top = std::min(top, outline.corners[i].y);
        bottom = std::max(bottom, outline.corners[i].y);
    }
    const int firstRow = std::max(clip.top, int(std::floor(std::max(top, -1e8f))));
    const int endRow = std::min(clip.bottom, int(std::ceil(std::min(bottom, 1e8f))));
    const Words tint = TintOf(ink);
    const double uStep = toTexels.a * 65536.0, vStep = toTexels.b * 65536.0;
    const bool isWhole = outline.Holds(clip);
    const Sides sides(outline);
    RowCover cover(clip);
    uint32_t fetched[PIECE];
    for (int y = firstRow; y < endRow; ++y) {
        if (!isWhole)
            cover = RowCover(sides, y);
        const int begin = std::max(cover.begin, clip.left), end = std::min(cover.end, clip.right);
        for (int from = begin; from < end; from += PIECE) {
            const int count = std::min(PIECE, end - from);
            const double px = from + 0.5, py = y + 0.5;
            const int64_t u = int64_t((toTexels.a * px + toTexels.c * py + toTexels.tx - 0.5) * 65536);
            const int64_t v = int64_t((toTexels.b * px + toTexels.d * py + toTexels.ty - 0.5) * 65536);
            Prefetch(target.Row(y) + from, target.width, count);
            Fetch(fetched, count, texels, u, v, int64_t(uStep), int64_t(vStep));
            const auto weaken = [&](int x) {
                if (uint32_t& pixel = fetched[x - from]) // most pictures are empty at their edges
                    pixel = Weaken(pixel, cover.Of(x));
            };
            for (int x = from; x < std::min(from + count, cover.wholeBegin); ++x)
                weaken(x);
            for (int x = std::max(from, cover.wholeEnd); x < from + count; ++x)
                weaken(x);
            LayInkedRowOver(target.Row(y) + from, fetched, count, ink, tint);
        }
    }
}

void FillArea(Pixels& target, const PixelArea& area, const Ink& ink) {
    uint32_t row[PIECE];
    std::fill_n(row, PIECE, 0xFFFFFFFF);
    const Words tint = TintOf(ink);
    for (int i = 0; i < PIECE; i += 4) {
        Bytes four;
        std::memcpy(&four, row + i, 16);
        four = Narrow(Widen(four) * tint >> 8);
        std::memcpy(row + i, &four, 16);
    }
    for (int y = area.top; y < area.bottom; ++y)
        for (int x = area.left; x < area.right; x += PIECE)
            LayRowOver<false>(target.Row(y) + x, row, std::min(PIECE, area.right - x), tint);
}

void ChangeColors(Pixels& target, const PixelArea& area, const ColorMatrix& matrix) {
    if (Dimming::Fits(matrix)) {
        const Dimming dimming(matrix);
        for (int y = area.top; y < area.bottom; ++y)
            dimming.Apply(target.Row(y) + area.left, area.Width());
        return;
    }
    for (int y = area.top; y < area.bottom; ++y)
        ChangeRow(target.Row(y) + area.left, target.Row(y) + area.left, area.Width(), matrix);
}

} // namespace orbrush
