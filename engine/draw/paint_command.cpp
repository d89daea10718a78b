#include "engine/draw/paint_command.h"

#include "engine/draw/color_matrix.h"

#include <algorithm>
#include <bit>
#include <type_traits>

namespace orbrush {
namespace {

class Fingerprint {
public:
    template <class... T> void Add(const T&... values) { (AddOne(values), ...); }
    uint64_t Get() const { return sum; }

private:
    template <class T> void AddOne(const T& value) {
        if constexpr (std::is_same_v<T, double>)
            Mix(std::bit_cast<uint64_t>(value));
        else if constexpr (std::is_same_v<T, float>)
            Mix(std::bit_cast<uint32_t>(value));
        else if constexpr (std::is_pointer_v<T>)
            Mix(uint64_t(std::bit_cast<uintptr_t>(value)));
        else
            Mix(uint64_t(value));
    }
    void Mix(uint64_t value) {
        sum = (sum ^ value) * 0x9E3779B97F4A7C15u;
        sum ^= sum >> 32;
    }
    uint64_t sum = 0;
};

/// What hides all below it needn't be laid over it.
void CopyOpaque(Pixels& target, const PixelArea& area, const Texels& texels, int x, int y) {
    for (int row = area.top; row < area.bottom; ++row)
        std::copy_n(texels.first + std::ptrdiff_t(row - y) * texels.stride + (area.left - x), area.Width(),
                    target.Row(row) + area.left);
}

int Most(std::initializer_list<int> differences) {
    return std::max(std::ranges::max(differences), -std::ranges::min(differences));
}

float WayBetween(const Ink& a, const Ink& b) {
    constexpr float LEVELS_TO_A_PIXEL = 8;
    return float(Most({a.blue - b.blue, a.green - b.green, a.red - b.red, a.alpha - b.alpha})) /
           LEVELS_TO_A_PIXEL;
}

} // namespace

void PaintCommand::Paint(Pixels& target, const PixelArea& within) const {
    const PixelArea area = clip.Within(within);
    if (area.IsEmpty())
        return;
    switch (kind) {
    case Copy:
        return covers && ink.IsPlain() ? CopyOpaque(target, area, texels, x, y)
                                       : CopyTexels(target, area, texels, x, y, ink);
    case Shape:
        return FillOutline(target, area, outline, texels, toTexels, ink);
    case Area:
        return FillArea(target, area, ink);
    case Change:
        return ChangeColors(target, area, *ink.matrix);
    }
}

bool PaintCommand::Hides(const PixelArea& area) const {
    if (!clip.Covers(area) || covers)
        return covers && clip.Covers(area);
    if (kind != Copy || !ink.IsPlain())
        return false;
    for (int row = area.top; row < area.bottom; ++row) {
        const uint32_t* first = texels.first + std::ptrdiff_t(row - y) * texels.stride + (area.left - x);
        uint32_t all = ~0u;
        for (int i = 0; i < area.Width(); ++i)
            all &= first[i];
        if (all >> 24 != 255)
            return false;
    }
    return true;
}

uint64_t PaintCommand::Look() const {
    Fingerprint print;
    print.Add(kind, clip.left, clip.top, clip.right, clip.bottom, ink.blue, ink.green, ink.red, ink.alpha);
    if (ink.matrix)
        for (const float* row : {ink.matrix->red, ink.matrix->green, ink.matrix->blue})
            print.Add(row[0], row[1], row[2], row[3]);
    if (kind == Copy || kind == Shape)
        print.Add(texels.first, texels.width, texels.height, x, y);
    if (kind == Shape) {
        print.Add(toTexels.a, toTexels.b, toTexels.c, toTexels.d, toTexels.tx, toTexels.ty);
        for (int i = 0; i < outline.count; ++i)
            print.Add(outline.corners[i].x, outline.corners[i].y);
    }
    return print.Get();
}

int64_t PaintCommand::WorkIn(const PixelArea& area) const {
    constexpr int64_t WEIGHTS[] = {1, 8, 1, 4}; // of the kinds
    const PixelArea part = clip.Within(area);
    return part.IsEmpty() ? 0 : WEIGHTS[kind] * part.Width() * part.Height();
}

bool PaintCommand::IsSameThing(const PaintCommand& other) const {
    return subject == other.subject && (subject || kind == other.kind) && !ink.matrix == !other.ink.matrix;
}

bool PaintCommand::ShowsTheSame(const PaintCommand& other) const {
    return kind == other.kind && texels.first == other.texels.first && outline.count == other.outline.count;
}

float PaintCommand::WayFrom(const PaintCommand& o) const {
    const float way = WayBetween(ink, o.ink);
    const int ofClip = Most({clip.left - o.clip.left, clip.top - o.clip.top, clip.right - o.clip.right,
                             clip.bottom - o.clip.bottom});
    if (kind != o.kind)
        return std::max(way, float(ofClip));
    if (kind != Shape || outline.count != o.outline.count)
        return std::max(way, float(std::max(ofClip, Most({x - o.x, y - o.y}))));
    constexpr float OF_A_CORNER = 0.7f; // what can be seen of a turning picture lies farther inside
    float ofCorners = 0;
    for (int i = 0; i < outline.count; ++i)
        ofCorners = std::max(ofCorners, (outline.corners[i] - o.outline.corners[i]).Length());
    return std::max(way, OF_A_CORNER * ofCorners);
}

float PaintCommand::WayFromNothing() const {
    const PixelArea whole = kind == Shape  ? outline.Area()
                            : kind == Copy ? PixelArea{x, y, x + texels.width, y + texels.height}
                                           : clip;
    float way = WayBetween(ink, {0, 0, 0, 0, nullptr});
    if (clip.Width() < whole.Width())
        way = std::min(way, float(clip.Width()));
    if (clip.Height() < whole.Height())
        way = std::min(way, float(clip.Height()));
    return way;
}

} // namespace orbrush
