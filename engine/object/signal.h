#pragma once

#include "engine/object/guard.h"
#include "engine/object/ref.h"

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace orbrush {

/// Tells whoever listens. A listener that dies is dropped, the same one twice counts once, and one that
/// throws keeps nobody else from hearing.
///
///     Signal<int> GemsChanged;
///     GemsChanged.Add(this, &Counter::Refresh);   // a component's own operation
///     int id = GemsChanged.Add(owner, [=](int gems) { ... });
template <class... A> class Signal {
public:
    template <class C, class B> void Add(C* owner, void (B::*operation)(A...)) {
        MemberKey key = KeyOf(operation);
        Remove(owner, operation);
        Listen(owner, key, [owner, operation](A... arguments) { (owner->*operation)(arguments...); });
    }
    template <class T> int Add(T* owner, std::function<void(A...)> call) {
        return Listen(owner, {}, std::move(call));
    }
    /// For listeners that are no component: they must remove themselves.
    int Add(std::function<void(A...)> call) { return Listen(static_cast<Tracked*>(nullptr), {}, std::move(call)); }

    template <class C, class B> void Remove(C* owner, void (B::*operation)(A...)) {
        const uint64_t id = Ref<Tracked>(owner).Id();
        MemberKey key = KeyOf(operation);
        RemoveWhere([&](const Listener& each) { return each.ownerId == id && each.key == key; });
    }
    void Remove(int id) {
        RemoveWhere([&](const Listener& each) { return each.id == id; });
    }
    void RemoveAllOf(const Tracked* owner) {
        const uint64_t id = Ref<const Tracked>(owner).Id();
        RemoveWhere([&](const Listener& each) { return each.ownerId == id; });
    }
    void RemoveAll() {
        RemoveWhere([](const Listener&) { return true; });
    }
    bool IsEmpty() const { return listeners.empty(); }

    void operator()(A... arguments) const {
        auto now = listeners; // it may change while we tell
        for (auto& listener : now) {
            if (listener->removed || (listener->ownerId && !listener->owner))
                continue;
            Guarded("a listener", [&] { listener->call(arguments...); });
        }
    }

private:
    using MemberKey = std::array<char, 16>;
    struct Listener {
        int id;
        Ref<Tracked> owner;
        uint64_t ownerId;
        MemberKey key;
        std::function<void(A...)> call;
        bool removed = false;
    };

    template <class F> static MemberKey KeyOf(F operation) {
        MemberKey key{};
        static_assert(sizeof operation <= sizeof key);
        std::memcpy(key.data(), &operation, sizeof operation);
        return key;
    }
    int Listen(Tracked* owner, MemberKey key, std::function<void(A...)> call) {
        RemoveWhere([](const Listener& each) { return each.ownerId && !each.owner; });
        listeners.push_back(std::make_shared<Listener>(
            Listener{++lastId, owner, owner ? Ref<Tracked>(owner).Id() : 0, key, std::move(call)}));
        return lastId;
    }
    template <class F> void RemoveWhere(F test) {
        std::erase_if(listeners, [&](auto& listener) { return test(*listener) && (listener->removed = true); });
    }

    std::vector<std::shared_ptr<Listener>> listeners;
    int lastId = 0;
};

} // namespace orbrush
