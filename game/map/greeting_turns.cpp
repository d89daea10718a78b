#include "game/map/greeting_turns.h"

#include "game/core/store/json_convert.h"

#include <algorithm>
#include <functional>
#include <map>
#include <string>

namespace orbrush {
namespace {

constexpr const char* PASSED_OVER_KEY = "ShowAdPopup.PassedOver";
constexpr int MOST_VISITS_WITHOUT_TURN = 3;

using Visits = std::map<std::string, int>; // on which a step wasn't asked, by its name

Visits PassedOver() {
    return ZibJsonConvert::DeserializeObscuredPrefs<Visits>(PASSED_OVER_KEY);
}

} // namespace

std::vector<MapStep> GreetingTurns::Next() {
    std::vector<MapStep> steps = StepsBetween(MapStep::ReminderGift, MapStep::Count);
    std::ranges::stable_sort(steps, std::greater(), [visits = PassedOver()](MapStep step) {
        const auto each = visits.find(std::string(NameOf(step)));
        return each != visits.end() && each->second >= MOST_VISITS_WITHOUT_TURN ? each->second : 0;
    });
    return steps;
}

void GreetingTurns::Finish(std::span<const MapStep> asked, std::span<const MapStep> passedOver) {
    const Visits before = PassedOver();
    Visits visits = before;
    for (const MapStep step : asked)
        visits.erase(std::string(NameOf(step)));
    for (const MapStep step : passedOver)
        ++visits[std::string(NameOf(step))];
    if (visits != before)
        ZibJsonConvert::SerializeObscuredPrefs(PASSED_OVER_KEY, visits);
}

} // namespace orbrush
