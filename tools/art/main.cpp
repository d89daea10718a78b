#include "engine/base/keep_all_memory.h"
#include "tools/art/baker.h"
#include "tools/art/png.h"
#include "tools/art/sheet.h"

#include <cstdio>
#include <span>

using namespace orbrush::art;

namespace {

constexpr const char* USAGE = R"(orbrush-art ART_FOLDER OUTPUT_FOLDER [--scale S]
    bakes the drawings into atlases, at 0.75, 1 and 1.5 pixels a unit, or at S alone
orbrush-art ART_FOLDER --sheet FILE.png [--scale S] NAME...
    draws pictures, folders ("ui") or beginnings of names ("ui/button") side by side to look at;
    a NAME that ends in .svg is a file from anywhere that is written in the same way
orbrush-art ART_FOLDER --files OUTPUT_FOLDER [--scale S] FILE.svg...
    makes a PNG of each, for the web
)";

void Sheet(const std::filesystem::path& artFolder, const std::string& file, double scale,
           std::span<const std::string> wanted) {
    Kit kit(artFolder);
    auto names = DrawingNames(artFolder);
    std::vector<std::pair<std::string, Drawing>> drawings;
    for (auto& want : wanted) {
        size_t before = drawings.size();
        if (want.ends_with(".svg"))
            drawings.emplace_back(want, kit.Expand(want));
        for (auto& name : names)
            if (name.starts_with(want))
                drawings.emplace_back(name, kit.Expand(artFolder / (name + ".svg")));
        if (drawings.size() == before)
            throw ArtError("no picture '" + want + "'");
    }
    DrawSheet(file, drawings, scale);
}

void Files(const std::filesystem::path& artFolder, const std::filesystem::path& output, double scale,
           std::span<const std::string> drawings) {
    Kit kit(artFolder);
    std::filesystem::create_directories(output);
    for (const std::filesystem::path drawing : drawings)
        WritePng(output / drawing.stem().concat(".png"), *SurfaceOf(Draw(kit.Expand(drawing), scale)));
}

} // namespace

int main(int count, char** values) {
    orbrush::KeepAllMemory();
    std::vector<std::string> arguments(values + 1, values + count);
    std::vector<std::string> scales{"0.75", "1", "1.5"};
    for (size_t i = 0; i + 1 < arguments.size(); ++i) {
        if (arguments[i] == "--scale") {
            scales = {arguments[i + 1]};
            arguments.erase(arguments.begin() + i, arguments.begin() + i + 2);
        }
    }
    try {
        if (arguments.size() >= 4 && arguments[1] == "--sheet") {
            Sheet(arguments[0], arguments[2], scales.size() == 1 ? std::stod(scales[0]) : 1,
                  std::span(arguments).subspan(3));
        } else if (arguments.size() >= 4 && arguments[1] == "--files") {
            Files(arguments[0], arguments[2], scales.size() == 1 ? std::stod(scales[0]) : 1,
                  std::span(arguments).subspan(3));
        } else if (arguments.size() == 2 && !arguments[1].starts_with("--")) {
            if (int baked = BakeAtlases(arguments[0], arguments[1], scales))
                std::printf("Baked %d atlases.\n", baked);
        } else {
            std::fputs(USAGE, stderr);
            return 2;
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
