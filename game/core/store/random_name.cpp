#include "game/core/store/random_name.h"

#include "game/core/random.h"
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
    const auto options = ZibJsonConvert::ReadResource<PlayerNamingOptions>("names/PlayerNamingOptions.json");
    if (!options) {
        ZibLog::Error("names/PlayerNamingOptions.json can't be read");
        return "Player";
    }
    const std::string name =
        ZibRandom::pickRandom(options->Adjectives) + ZibRandom::pickRandom(options->Nouns);
    const int room = LONGEST_NAME - int(name.size());
    return room < 1 ? name : name + std::to_string(App().random.Range(0, 10 * room - 1));
}

} // namespace orbrush
