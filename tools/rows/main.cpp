#include "tools/texts/row_source.h"

#include <cstdio>
#include <exception>

/// Runs before the game is compiled, so it is kept apart from the tool that fetches texts.
int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "Usage: orbrush-rows TEXTS_FOLDER OUTPUT_FOLDER\n"
                             "Writes the names of all rows as source code.\n");
        return 2;
    }
    try {
        orbrush::CreateLocalization(arguments[1], arguments[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
