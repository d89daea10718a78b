/*
 * Looks up states and parameters by name, giving the indices that ways and conditions store.
 */
#include "engine/motion/animator/state_machine.h"

#include "engine/base/find_named.h"

namespace orbrush {

int StateMachine::FindState(std::string_view wanted) const {
    return FindNamed(states, wanted);
}
int StateMachine::FindParameter(std::string_view wanted) const {
    return FindNamed(parameters, wanted);
}

} // namespace orbrush
