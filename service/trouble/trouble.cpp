#include "service/trouble/trouble.h"

#include <algorithm>

namespace orbrush::service {
namespace {

constexpr std::string_view KINDS[] = {"delay", "status", "refuse", "broken",
                                      "empty", "deep",   "drop",   "endless"};

} // namespace

void Troubles::Add(const Json& request) {
    const std::string name = request.at("Kind");
    const auto kind = std::find(std::begin(KINDS), std::end(KINDS), name);
    if (kind == std::end(KINDS))
        throw std::runtime_error("no such trouble: " + name);
    const std::lock_guard guard(mutex);
    waiting.push_back({request.at("Path"),
                       request.value("Times", int64_t(1)),
                       {Trouble::Kind(kind - std::begin(KINDS)), request.value("Seconds", 0.0),
                        request.value("Code", 0), request.value("Text", ""), request.value("After", false)}});
}

std::optional<Trouble> Troubles::Take(const std::string& path) {
    const std::lock_guard guard(mutex);
    const auto found =
        std::find_if(waiting.begin(), waiting.end(), [&](const Waiting& w) { return w.path == path; });
    if (found == waiting.end())
        return std::nullopt;
    const Trouble trouble = found->trouble;
    if (--found->times <= 0)
        waiting.erase(found);
    return trouble;
}

} // namespace orbrush::service
