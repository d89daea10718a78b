#include "tools/sound/sound_folder.h"

#include <cstdio>

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr,
                     "Usage: orbrush-sound SOURCE_DIR OUTPUT_DIR\n"
                     "Renders every .sound and .score that has changed. tools/sound/README.md tells how "
                     "to write them.\n");
        return 2;
    }
    try {
        auto result = orbrush::synth::RenderFolder(arguments[1], arguments[2]);
        for (const std::string& warning : result.warnings)
            std::fprintf(stderr, "note: %s\n", warning.c_str());
        for (const std::string& error : result.errors)
            std::fprintf(stderr, "error: %s\n", error.c_str());
        std::printf("Rendered %d of %d sounds.\n", result.rendered, result.sounds);
        return result.errors.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
