#include "service/wire/rates.h"

#include "service/time_spans.h"
#include "service/wire/machine.h"

#include <algorithm>

namespace orbrush::service {

bool Rates::Allow(const std::string& what, size_t times, int64_t seconds, int64_t now) {
    ForgetOld(now);
    Done& before = done[what];
    before.keptFor = std::max(before.keptFor, seconds);
    // A time ahead of now is from before a clock was put back.
    std::erase_if(before.times, [&](int64_t time) { return time <= now - before.keptFor || time > now; });
    const auto recent = std::count_if(before.times.begin(), before.times.end(),
                                      [&](int64_t time) { return time > now - seconds; });
    if (size_t(recent) >= times)
        return false;
    before.times.push_back(now);
    return true;
}

bool Rates::Knows(const std::string& what, int64_t now) const {
    const auto found = done.find(what);
    return found != done.end() && !found->second.times.empty() && found->second.times.back() <= now &&
           found->second.times.back() > now - found->second.keptFor;
}

bool Rates::AllowFrom(const std::string& machine, const std::string& what, size_t times, int64_t seconds,
                      int64_t now) {
    constexpr size_t MORE = 4;
    const std::string network = NetworkOf(machine);
    return Allow(what + " from " + machine, times, seconds, now) &&
           (network == machine || Allow(what + " from network " + network, MORE * times, seconds, now));
}

void Rates::ForgetOld(int64_t now) {
    constexpr int64_t GAP = HOUR;
    if (now < lookAgain && now > lookAgain - GAP)
        return;
    lookAgain = now + GAP;
    std::erase_if(done, [&](const auto& each) {
        return each.second.times.empty() || each.second.times.back() <= now - each.second.keptFor;
    });
}

} // namespace orbrush::service
