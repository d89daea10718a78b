/*
 * Makes up player names from an adjective, a noun and often a number, and recognizes names of that
 * pattern. Both methods read the word lists from the resources through Words on each call; without
 * them, the fixed name stands in.
 */
#include "game/core/store/random_name.h"

#include "engine/app/application.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"

#include <algorithm>
#include <optional>

namespace orbrush {
namespace {

// Counted in bytes. It limits only the number: two long words are kept whole.
constexpr int LONGEST_NAME = 8;
constexpr const char* WITHOUT_WORDS = "Player";

struct PlayerNamingOptions {
    std::vector<std::string> Adjectives;
    std::vector<std::string> Nouns;
    static void Describe(Members& m) {
        m.Add("Adjectives", &PlayerNamingOptions::Adjectives);
        m.Add("Nouns", &PlayerNamingOptions::Nouns);
    }
};

std::optional<PlayerNamingOptions> Words() {
    auto options = ZibJsonConvert::ReadResource<PlayerNamingOptions>("names/PlayerNamingOptions.json");
    // Both lists must hold something, because GetRandomName draws an index from each.
    if (options && !options->Adjectives.empty() && !options->Nouns.empty())
        return options;
    ZibLog::Error("names/PlayerNamingOptions.json can't be read");
    return std::nullopt;
}

} // namespace

std::string RandomNameUtil::GetRandomName() {
    Random& random = App().random;
    const auto options = Words();
    if (!options)
        return WITHOUT_WORDS;
    const auto pick = [&](const std::vector<std::string>& words) {
        return words[size_t(random.Range(0, int(words.size())))];
    };
    std::string name = pick(options->Adjectives);
    name += pick(options->Nouns);
    const int room = LONGEST_NAME - int(name.size());
    // Range leaves out its upper end. "RedFox" has room for 2, so it draws from 0 to 18 and may
    // become "RedFox7"; eight bytes or more get no number.
    return room < 1 ? name : name + std::to_string(random.Range(0, 10 * room - 1));
}

bool RandomNameUtil::IsMadeUp(const std::string& name) {
    // Cuts off the number: "RedFox12" leaves "RedFox". For a name of digits alone, npos + 1 wraps
    // to 0 and leaves nothing.
    const std::string pair = name.substr(0, name.find_last_not_of("0123456789") + 1);
    const auto options = Words();
    return pair == WITHOUT_WORDS ||
           (options && std::ranges::any_of(options->Adjectives, [&](const std::string& adjective) {
                return pair.starts_with(adjective) &&
                       std::ranges::count(options->Nouns, pair.substr(adjective.size())) > 0;
            }));
}

} // namespace orbrush
