#pragma once

#include "engine/object/guard.h"
#include "engine/object/ref.h"

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace orbrush {

/// Who listens to a signal, whatever it tells. Hundreds of files use signals: what doesn't depend on the
/// arguments is compiled once, here.
class Listeners {
public:
    void Remove(int id);
    void RemoveAllOf(const Tracked* owner);
    bool IsEmpty() const { return listeners.empty(); }

protected:
    using MemberKey = std::array<char, 16>;
    struct Listener {
        virtual ~Listener() = default;
        int id = 0;
        Ref<Tracked> owner;
        uint64_t ownerId = 0;
        MemberKey key{};
        bool removed = false;

        bool Hears() const { return !removed && (!ownerId || owner); }
    };

    int Listen(std::shared_ptr<Listener> listener, Tracked* owner, const MemberKey& key);
    void Forget(const Tracked* owner, const MemberKey& key);

    std::vector<std::shared_ptr<Listener>> listeners;

private:
    int lastId = 0;
};

/// Tells whoever listens. A listener that dies is dropped, the same one twice counts once, and one that
/// throws keeps nobody else from hearing.
///
///     Signal<int> GemsChanged;
///     GemsChanged.Add(this, &Counter::Refresh);   // a component's own operation
///     int id = GemsChanged.Add(owner, [=](int gems) { ... });
template <class... A> class Signal : public Listeners {
public:
    using Listeners::Remove;

    template <class C, class B> void Add(C* owner, void (B::*operation)(A...)) {
        Remove(owner, operation);
        Listen(owner, KeyOf(operation),
               [owner, operation](A... arguments) { (owner->*operation)(arguments...); });
    }
    template <class T> int Add(T* owner, std::function<void(A...)> call) {
        return Listen(owner, {}, std::move(call));
    }
    /// For listeners that are no component: they must remove themselves.
    int Add(std::function<void(A...)> call) { return Listen(nullptr, {}, std::move(call)); }

    template <class C, class B> void Remove(C* owner, void (B::*operation)(A...)) {
        Forget(owner, KeyOf(operation));
    }

    void operator()(A... arguments) const {
        const auto now = listeners; // it may change while we tell
        for (const std::shared_ptr<Listener>& listener : now)
            if (listener->Hears())
                Guarded("a listener", [&] { static_cast<const Call&>(*listener).call(arguments...); });
    }

private:
    struct Call : Listener {
        explicit Call(std::function<void(A...)> call) : call(std::move(call)) {}
        std::function<void(A...)> call;
    };

    template <class F> static MemberKey KeyOf(F operation) {
        MemberKey key{};
        static_assert(sizeof operation <= sizeof key);
        std::memcpy(key.data(), &operation, sizeof operation);
        return key;
    }
    int Listen(Tracked* owner, const MemberKey& key, std::function<void(A...)> call) {
        return Listeners::Listen(std::shared_ptr<Listener>(new Call(std::move(call))), owner, key);
    }
};

} // namespace orbrush
