#include "tools/levels/hand_drawn.h"

#include "game/core/text_rows.h"
#include "tools/levels/curve.h"
#include "tools/levels/files.h"
#include "tools/levels/limits.h"

#include <filesystem>
#include <stdexcept>

namespace orbrush::levels {

HandDrawn ReadHandDrawn(const std::string& sources) {
    HandDrawn drawn;
    const std::filesystem::path folder = sources + "/by_hand";
    if (!std::filesystem::is_directory(folder))
        throw std::runtime_error(folder.string() + ": there is no such folder");
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        const std::string path = file.path(), name = file.path().stem();
        if (file.is_directory() || name.starts_with(".")) // an editor's
            continue;
        const auto fail = [&](const std::string& what) { throw std::runtime_error(path + ": " + what); };
        const size_t space = name.find(' ');
        int level = 0;
        if (space == std::string::npos || !ReadWhole(name.substr(0, space), level) || level < 1 ||
            level > LEVELS || file.path().extension() != ".txt")
            fail("a level's file has a name like \"137 two ropes.txt\"");
        const std::string idea = name.substr(space + 1);
        if (level > FIRST_LESSONS && !IsIdea(idea))
            fail("there is no idea \"" + idea + "\"");
        if (!drawn.ideas.emplace(level, idea).second)
            fail("level " + std::to_string(level) + " is there twice");
        if (const auto faults = BoardFaults(ReadBoard(path)); !faults.empty())
            fail(faults.front());
        drawn.grids[level] = ReadFile(path);
        if (auto without = folder / "without" / file.path().filename(); std::filesystem::exists(without)) {
            ReadBoard(without);
            drawn.without[level] = ReadFile(without);
        }
    }
    for (int lesson = 1; lesson <= FIRST_LESSONS; ++lesson)
        if (!drawn.grids.count(lesson))
            throw std::runtime_error(folder.string() + ": level " + std::to_string(lesson) +
                                     " is missing, a lesson that only somebody can draw");
    return drawn;
}

} // namespace orbrush::levels
