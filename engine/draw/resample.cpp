#include "engine/draw/resample.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace orbrush {
namespace {

using FourBytes = uint8_t __attribute__((vector_size(4)));
using FourFloats = float __attribute__((vector_size(16)));

/// What one pixel of the result is made of.
struct Taps {
    int first = 0;
    std::vector<float> weights;
};

std::vector<Taps> TapsFor(int from, int to, const Span& span) {
    const float ratio = span.length / float(to);
    const float reach = std::max(1.0f, ratio);
    std::vector<Taps> all(size_t(to), Taps{});
    for (int i = 0; i < to; ++i) {
        const float middle = span.begin + (float(i) + 0.5f) * ratio - 0.5f;
        const int lowest = int(std::ceil(middle - reach)), highest = int(std::floor(middle + reach));
        const int first = std::clamp(lowest, 0, from - 1), last = std::clamp(highest, first, from - 1);
        Taps& taps = all[size_t(span.isMirrored ? to - 1 - i : i)];
        taps.first = first;
        float sum = 0;
        for (int t = lowest; t <= std::max(highest, last); ++t) {
            const float weight = std::max(0.0f, 1 - std::abs(float(t) - middle) / reach);
            if (t >= first && t <= last)
                taps.weights.push_back(weight);
            else if (t < 0 ? !span.isSoftAtBegin : !span.isSoftAtEnd)
                continue; // as if there were no more than the edge
            sum += weight;
        }
        if (sum == 0)
            taps.weights.assign(1, 1.0f);
        else
            for (float& weight : taps.weights)
                weight /= sum;
        while (taps.weights.size() > 1 && taps.weights.back() == 0)
            taps.weights.pop_back();
        while (taps.weights.size() > 1 && taps.weights.front() == 0) {
            taps.weights.erase(taps.weights.begin());
            ++taps.first;
        }
    }
    return all;
}

/// For each row of texels, the first one of those above it that are the same.
std::vector<int> FindRepeated(const Texels& texels) {
    std::vector<int> first(size_t(texels.height), 0);
    for (int y = 1; y < texels.height; ++y) {
        const uint32_t* row = texels.first + std::ptrdiff_t(y) * texels.stride;
        first[size_t(y)] =
            std::equal(row, row + texels.width, row - texels.stride) ? first[size_t(y) - 1] : y;
    }
    return first;
}

FourFloats Read(uint32_t pixel) {
    FourBytes bytes;
    std::memcpy(&bytes, &pixel, 4);
    return __builtin_convertvector(bytes, FourFloats);
}

uint32_t Write(FourFloats color) {
    const FourBytes bytes = __builtin_convertvector(color + 0.5f, FourBytes);
    uint32_t pixel;
    std::memcpy(&pixel, &bytes, 4);
    return pixel;
}

} // namespace

void Resample(const Texels& from, Pixels& to, const PixelArea& where, bool mirrorX, bool mirrorY) {
    Resample(from, to, where, Span{0, float(from.width), mirrorX}, Span{0, float(from.height), mirrorY});
}

void Resample(const Texels& from, Pixels& to, const PixelArea& where, const Span& across, const Span& down) {
    if (where.IsEmpty() || from.width <= 0 || from.height <= 0)
        return;
    const std::vector<Taps> columns = TapsFor(from.width, where.Width(), across);
    const std::vector<Taps> rows = TapsFor(from.height, where.Height(), down);
    const std::vector<int> repeated = FindRepeated(from);
    const bool isSoft = down.isSoftAtBegin || down.isSoftAtEnd;
    const bool keepsWidth = where.Width() == from.width && across.begin == 0 &&
                            across.length == float(from.width) && !across.isMirrored;
    std::vector<FourFloats> row(size_t(from.width), FourFloats{});
    int last = -1; // that the row above was made of, when it was but one
    for (int y = 0; y < where.Height(); ++y) {
        const Taps& vertical = rows[size_t(y)];
        uint32_t* result = to.Row(where.top + y) + where.left;
        const int only = repeated[size_t(vertical.first)];
        const bool isOne = !isSoft && repeated[size_t(vertical.first) + vertical.weights.size() - 1] == only;
        if (isOne && only == last) { // much of a panel is the same all along
            std::copy_n(to.Row(where.top + y - 1) + where.left, where.Width(), result);
            continue;
        }
        last = isOne ? only : -1;
        if (isOne && keepsWidth) {
            std::copy_n(from.first + std::ptrdiff_t(only) * from.stride, from.width, result);
            continue;
        }
        std::fill(row.begin(), row.end(), FourFloats{});
        for (size_t t = 0; t < vertical.weights.size(); ++t) {
            const uint32_t* texels = from.first + std::ptrdiff_t(vertical.first + int(t)) * from.stride;
            for (size_t x = 0; x < row.size(); ++x)
                row[x] += Read(texels[x]) * vertical.weights[t];
        }
        for (const Taps& taps : columns) {
            FourFloats sum{};
            for (size_t t = 0; t < taps.weights.size(); ++t)
                sum += row[size_t(taps.first) + t] * taps.weights[t];
            *result++ = Write(sum);
        }
    }
}

} // namespace orbrush
