#include "game/events/kit/weekend.h"

#include "engine/app/application.h"

#include <algorithm>
#include <map>

namespace orbrush {
namespace {
struct Joined {
    std::map<std::string, std::function<bool()>> events;
};
} // namespace

void Weekend::Join(std::string event, std::function<bool()> isHolding) {
    App().Service<Joined>().events[std::move(event)] = std::move(isHolding);
}

bool Weekend::IsFreeFor(const std::string& event) {
    return std::ranges::none_of(App().Service<Joined>().events,
                                [&](const auto& each) { return each.first != event && each.second(); });
}

} // namespace orbrush
