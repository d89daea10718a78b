#pragma once

#include "engine/object/signal.h"

namespace orbrush {

/// News that anybody can hear. It is declared like a constant; who listens belongs to the application.
///
///     static constexpr Notice<int> Lost;        // in the class that tells
///     LevelNews::Lost.Add(this, &Badge::Shake); // to hear it, as with any Signal
///     LevelNews::Lost(level);                   // to tell it
template <class... A> class Notice {
public:
    constexpr Notice() {}
    Notice(const Notice&) = delete; // it is known by its place

    template <class C, class B> void Add(C* owner, void (B::*operation)(A...)) const {
        Get().Add(owner, operation);
    }
    template <class T> int Add(T* owner, std::function<void(A...)> call) const {
        return Get().Add(owner, std::move(call));
    }
    int Add(std::function<void(A...)> call) const { return Get().Add(std::move(call)); }
    template <class C, class B> void Remove(C* owner, void (B::*operation)(A...)) const {
        Get().Remove(owner, operation);
    }
    void Remove(int id) const { Get().Remove(id); }
    void RemoveAllOf(const Tracked* owner) const { Get().RemoveAllOf(owner); }
    bool IsEmpty() const { return Get().IsEmpty(); }
    void operator()(A... arguments) const { Get()(std::forward<A>(arguments)...); }

private:
    Signal<A...>& Get() const;
};

/// Where the running application keeps what belongs to a notice.
std::shared_ptr<void>& ListenersOf(const void* notice);

template <class... A> Signal<A...>& Notice<A...>::Get() const {
    std::shared_ptr<void>& own = ListenersOf(this);
    if (!own)
        own.reset(new Signal<A...>());
    return *static_cast<Signal<A...>*>(own.get());
}

} // namespace orbrush
