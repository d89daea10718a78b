#include "game/core/store/random_name.h"

#include "engine/app/application.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

constexpr int LONGEST_NAME = 8;

struct PlayerNamingOptions {
    std::vector<std::string> Adjectives;
    std::vector<std::string> Nouns;
    static void Describe(Members& m) {
        m.Add("Adjectives", &PlayerNamingOptions::Adjectives);
        m.Add("Nouns", &PlayerNamingOptions::Nouns);
    }
};

} // namespace

std::string RandomNameUtil::GetRandomName() {
    Random& random = App().random;
    const auto options = ZibJsonConvert::ReadResource<PlayerNamingOptions>("names/PlayerNamingOptions.json");
    if (!options || options->Adjectives.empty() || options->Nouns.empty()) {
        ZibLog::Error("names/PlayerNamingOptions.json can't be read");
        return "Player";
    }
    const auto pick = [&](const std::vector<std::string>& words) {
        return words[size_t(random.Range(0, int(words.size())))];
    };
    std::string name = pick(options->Adjectives);
    name += pick(options->Nouns);
    const int room = LONGEST_NAME - int(name.size());
    return room < 1 ? name : name + std::to_string(random.Range(0, 10 * room - 1));
}

} // namespace orbrush
