/*
 * Sorts the command line into plain words and options with a value, which may stand in any order.
 * ReadOptions hands each option to ReadOption, which checks numbers at once; FROM and TO stay
 * words until From, To or Wants reads them. Bad input is thrown as a runtime_error.
 */
#include "tools/levels/options.h"

#include "game/core/text_rows.h"
#include "tools/levels/curve.h"

#include <limits>
#include <sstream>
#include <stdexcept>

namespace orbrush::levels {
namespace {

int ReadNumber(const std::string& word, const std::string& what, int least, int most) {
    int number = 0;
    if (!ReadWhole(word, number) || number < least || number > most)
        throw std::runtime_error(what + ": \"" + word + "\" is no number from " + std::to_string(least) +
                                 " to " + std::to_string(most));
    return number;
}

struct NumberOption {
    const char* name;
    int Options::*value;
    int least, most;
};
// Both bounds are allowed values. The least step must stay above 0, as Wants divides by it.
constexpr NumberOption NUMBERS[] = {
    {"--seed", &Options::seed, 0, std::numeric_limits<int>::max()},
    {"--threads", &Options::threads, 1, 1000},
    {"--step", &Options::step, 1, LEVELS},
    {"--games", &Options::games, 5, 100000}, // the fewest that leave one for each player
    {"--stage", &Options::stage, int(Stage::ALONE), int(Stage::FALSE_FRIEND)},
    {"--level", &Options::level, 1, LEVELS},
    {"--rows", &Options::rows, 7, 28},
    {"--batch", &Options::batch, 2, LEVELS},
};

void ReadOption(Options& options, const std::string& name, const std::string& value) {
    for (const NumberOption& number : NUMBERS)
        if (name == number.name) {
            options.*number.value = ReadNumber(value, name, number.least, number.most);
            return;
        }
    // Repeated lists add up, whereas other options keep their last value. An empty list leaves no
    // restriction.
    if (name == "--only") {
        std::stringstream list(value);
        for (std::string level; std::getline(list, level, ',');)
            options.only.insert(ReadNumber(level, name, 1, LEVELS));
    } else if (name == "--resources")
        options.resources = value;
    else if (name == "--sources")
        options.sources = value;
    else
        throw std::runtime_error("unknown option: " + name);
}

} // namespace

int Options::From() const {
    return words.size() > 1 ? ReadNumber(words[1], "the first level", 1, LEVELS) : 1;
}

// With From as the lower bound, a range that runs backwards is an error.
int Options::To() const {
    return words.size() > 2 ? ReadNumber(words[2], "the last level", From(), LEVELS) : LEVELS;
}

// From 10 to 20 with step 5 gives 10, 15 and 20; "--only 12,15" then leaves just 15.
bool Options::Wants(int level) const {
    return level >= From() && level <= To() && (level - From()) % step == 0 &&
           (only.empty() || only.count(level));
}

Options ReadOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        // The word after an option is its value, even if it starts with dashes too.
        if (!word.starts_with("--"))
            options.words.push_back(word);
        else if (++i < count)
            ReadOption(options, word, arguments[i]);
        else
            throw std::runtime_error(word + " needs a value");
    }
    return options;
}

} // namespace orbrush::levels
