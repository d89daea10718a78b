#include "engine/draw/color_matrix.h"

#include "engine/base/parse.h"
#include "engine/base/text.h"

#include <cstdio>

namespace orbrush {

ColorMatrix Lerp(const ColorMatrix& a, const ColorMatrix& b, float t) {
    ColorMatrix mixed;
    for (int i = 0; i < 4; ++i) {
        mixed.red[i] = a.red[i] + (b.red[i] - a.red[i]) * t;
        mixed.green[i] = a.green[i] + (b.green[i] - a.green[i]) * t;
        mixed.blue[i] = a.blue[i] + (b.blue[i] - a.blue[i]) * t;
    }
    return mixed;
}

bool ParseText(ColorMatrix& matrix, std::string_view text, std::string& problem) {
    const auto rows = Split(text, ',');
    float* places[3] = {matrix.red, matrix.green, matrix.blue};
    bool good = rows.size() == 3;
    for (size_t row = 0; row < 3 && good; ++row) {
        const std::string line(Trim(rows[row]));
        float* m = places[row];
        char rest = 0;
        m[3] = 0;
        const int count = std::sscanf(line.c_str(), "%f %f %f %f %c", m, m + 1, m + 2, m + 3, &rest);
        good = count == 3 || count == 4;
    }
    if (!good)
        problem =
            "\"" + std::string(text) + "\" should be three rows of three or four numbers, parted by commas";
    return good;
}

std::string FormatText(const ColorMatrix& matrix) {
    std::string text;
    for (const float* row : {matrix.red, matrix.green, matrix.blue}) {
        char line[100];
        std::snprintf(line, sizeof line, "%s%g %g %g %g", text.empty() ? "" : ", ", row[0], row[1], row[2],
                      row[3]);
        text += line;
    }
    return text;
}

} // namespace orbrush
