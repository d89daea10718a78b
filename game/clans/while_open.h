#pragma once

#include "engine/object/ref.h"

#include <functional>

namespace orbrush {

/// An operation of a page for an answer that may come when the page is gone. Then nothing happens.
template <class Page, class Owner, class... A>
std::function<void(A...)> WhileOpen(Page* page, void (Owner::*operation)(A...)) {
    return [page = Ref<Page>(page), operation](A... answer) {
        if (page)
            ((*page).*operation)(answer...);
    };
}

} // namespace orbrush
