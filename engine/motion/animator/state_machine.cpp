#include "engine/motion/animator/state_machine.h"

#include <algorithm>

namespace orbrush {
namespace {

template <class T> int FindNamed(const std::vector<T>& list, std::string_view name) {
    auto found = std::find_if(list.begin(), list.end(), [&](const T& each) { return each.name == name; });
    return found == list.end() ? -1 : int(found - list.begin());
}

} // namespace

int StateMachine::FindState(std::string_view wanted) const {
    return FindNamed(states, wanted);
}
int StateMachine::FindParameter(std::string_view wanted) const {
    return FindNamed(parameters, wanted);
}

} // namespace orbrush
