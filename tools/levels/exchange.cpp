#include "tools/levels/exchange.h"

#include "tools/levels/files.h"
#include "tools/levels/logbook.h"
#include "tools/levels/table.h"

#include <stdexcept>

namespace orbrush::levels {

static std::string PlanPath(const Options& options) {
    return options.sources + "/unfinished_shuffle.txt";
}

void FinishExchange(const Options& options) {
    FinishReplacing(PlanPath(options));
}

void ExchangeLevels(const Options& options, const std::map<int, int>& sources, bool write) {
    const LevelFiles files(options.resources);
    Logbook logbook(options.sources + "/logbook.csv");
    std::map<std::string, std::string> texts;
    for (const auto& [level, source] : sources) {
        if (!logbook.Entries().contains(source))
            throw std::runtime_error(logbook.Path() + ": level " + std::to_string(source) + " is missing");
        ReadBoard(files.GridPath(source)); // an unsound one is an error
        texts[files.GridPath(level)] = ReadFile(files.GridPath(source));
    }
    if (write) {
        logbook.Exchange(sources);
        texts[logbook.Path()] = logbook.Text();
        texts.merge(TableFiles(files, logbook));
        ReplaceTogether(texts, PlanPath(options));
    }
}

} // namespace orbrush::levels
