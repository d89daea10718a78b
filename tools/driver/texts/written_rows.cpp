/*
 * Reads which table rows code writes into which text of a template. Each line names a template, a
 * path in it and patterns of row names, which RowsLike expands against the table. Unknown
 * templates and patterns without a match throw, while a file that can't be read gives an empty
 * list.
 */
#include "tools/driver/texts/written_rows.h"

#include "engine/app/application.h"
#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "game/text/localization.h"

#include <fnmatch.h>
#include <sstream>
#include <stdexcept>

namespace orbrush {
namespace {

// Patterns work as in a shell: "ID_PLAY*" takes each row whose name starts with ID_PLAY, in the
// order of the table.
std::vector<std::string> RowsLike(const std::string& pattern) {
    std::vector<std::string> rows;
    for (const std::string& row : Localization::Instance().rowNames)
        if (fnmatch(pattern.c_str(), row.c_str(), 0) == 0)
            rows.push_back(row);
    if (rows.empty())
        throw std::runtime_error(std::string(WrittenRows::FILE) + ": there is no row " + pattern);
    return rows;
}

} // namespace

std::vector<WrittenRows> ReadWrittenRows() {
    std::vector<WrittenRows> all;
    std::istringstream file(ReadFile(ProjectFolder() + "/" + WrittenRows::FILE).value_or(""));
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        WrittenRows place;
        // Blank lines and those with a single word are skipped here, too.
        if (line.starts_with('#') || !(words >> place.templateName >> place.path))
            continue;
        if (!App().templates.Has(place.templateName))
            throw std::runtime_error(std::string(WrittenRows::FILE) + ": there is no template " +
                                     place.templateName);
        // A line without patterns is kept with no rows, and a row that fits two patterns is listed
        // twice.
        for (std::string pattern; words >> pattern;)
            for (const std::string& row : RowsLike(pattern))
                place.rows.push_back(row);
        all.push_back(std::move(place));
    }
    return all;
}

} // namespace orbrush
