/*
 * Keeps the list of a signal's listeners, whatever their arguments. Removal goes by number, by
 * owner or by owner and operation, and also marks the listener, so that a call under way skips it.
 */
#include "engine/object/signal.h"

#include <utility>
#include <vector>

namespace orbrush {
namespace {

/// Whoever is being told right now keeps a copy of the list: what is gone from it is marked, too.
template <class Listeners, class F> void RemoveWhere(Listeners& listeners, F test) {
    std::erase_if(listeners, [&](auto& listener) { return test(*listener) && (listener->removed = true); });
}

} // namespace

void Listeners::Remove(int id) {
    RemoveWhere(listeners, [&](const Listener& each) { return each.id == id; });
}

void Listeners::RemoveAllOf(const Tracked* owner) {
    // An id outlasts Expire, so an owner that already reads as null can still be removed.
    const uint64_t id = Ref<const Tracked>(owner).Id();
    RemoveWhere(listeners, [&](const Listener& each) { return each.ownerId == id; });
}

void Listeners::Forget(const Tracked* owner, const MemberKey& key) {
    const uint64_t id = Ref<const Tracked>(owner).Id();
    RemoveWhere(listeners, [&](const Listener& each) { return each.ownerId == id && each.key == key; });
}

int Listeners::Listen(std::shared_ptr<Listener> listener, Tracked* owner, const MemberKey& key) {
    // Listeners with dead owners are swept out only here; until then Hears keeps them silent.
    // Those without an owner have ownerId 0 and stay.
    RemoveWhere(listeners, [](const Listener& each) { return each.ownerId && !each.owner; });
    listener->id = ++lastId;
    listener->owner = owner;
    listener->ownerId = owner ? Ref<Tracked>(owner).Id() : 0;
    listener->key = key;
    listeners.push_back(std::move(listener));
    return lastId;
}

} // namespace orbrush
