#pragma once

namespace orbrush {

/// Whole numbers from start to end, both included.
struct Interval {
    int start, end;

    Interval(int start, int end);
    Interval(double start, double end); // rounded, halves to the even neighbour

    int Size() const { return end - start; }
    bool Contains(int value) const { return start <= value && value <= end; }
    int PickRandom() const;
};

} // namespace orbrush
