#pragma once

#include <string>

namespace orbrush {

/// A number in the line that says how many like a pack, drawn from a range.
struct BannerNumber {
    const char* key; // under which it is stored
    int lowest, highest;
    bool isKept; // once drawn it stays the same

    int Get() const;
    void Set(int number) const;
};

/// One of three lines: how many like it, how many took it, how many friends have it.
std::string BannerLine(const BannerNumber& likes, const BannerNumber& takes, const BannerNumber& friends,
                       bool inPercent);

} // namespace orbrush
