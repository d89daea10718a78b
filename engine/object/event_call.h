#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

template <class... A> void Event<A...>::operator()(A... arguments) const {
    if constexpr (sizeof...(A) == 1) {
        auto call = [&](const auto& value) {
            BoundCalls::Call(&TypeOf<std::decay_t<decltype(value)>>(), &value);
        };
        (call(arguments), ...);
    } else {
        BoundCalls::Call();
    }
    Signal<A...>::operator()(arguments...);
}

} // namespace orbrush
