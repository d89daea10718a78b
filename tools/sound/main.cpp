#include "engine/base/keep_all_memory.h"
#include "tools/sound/sound_folder.h"
#include "tools/sound/tune.h"

#include <cstdio>

namespace {

using namespace orbrush::synth;

/// Tells how long each score lasts and what spoils its tune.
int JudgeTunes(const std::filesystem::path& source) {
    PatchFolder patches(source / "patches");
    bool isGood = true;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source))
        if (const std::string file = entry.path().string(); file.ends_with(".score")) {
            const Piece piece = ParseScore(ReadText(file), file, patches);
            std::printf("%s: %.0f s, in the scale of %s\n", entry.path().stem().c_str(), piece.seconds,
                        NoteName(60 + KeyOf(piece)).c_str());
            std::vector<std::string> faults = FindTuneFaults(piece);
            for (const Clash& clash : FindClashes(piece, 0.3))
                faults.push_back(std::to_string(clash.start).substr(0, 5) + " s: " + clash.first +
                                 " rubs against " + clash.second);
            for (const std::string& fault : faults)
                std::printf("  %s\n", fault.c_str());
            isGood &= faults.empty();
        }
    return isGood ? 0 : 1;
}

} // namespace

int main(int count, char** arguments) {
    orbrush::KeepAllMemory();
    if (count == 3 && arguments[1] == std::string("--tunes"))
        return JudgeTunes(arguments[2]);
    if (count != 3) {
        std::fprintf(stderr,
                     "Usage: orbrush-sound SOURCE_DIR OUTPUT_DIR\n"
                     "       orbrush-sound --tunes SOURCE_DIR\n"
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
