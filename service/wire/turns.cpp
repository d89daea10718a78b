#include "service/wire/turns.h"

#include "service/wire/refusal.h"

namespace orbrush::service {

Turns::Turn::Turn(Turns& turns, const std::string& machine) : turns(turns) {
    constexpr int MOST_AT_ONCE = 16; // which leaves threads to others
    {
        const std::lock_guard guard(turns.mutex);
        queue = turns.queues.try_emplace(machine).first;
        if (queue->second.calls >= MOST_AT_ONCE)
            throw HttpRefusal(429, "too many calls at once");
        ++queue->second.calls;
    }
    queue->second.turn.lock();
}

Turns::Turn::~Turn() {
    queue->second.turn.unlock();
    const std::lock_guard guard(turns.mutex);
    if (--queue->second.calls == 0)
        turns.queues.erase(queue);
}

} // namespace orbrush::service
