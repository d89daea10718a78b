#pragma once

#include "engine/object/signal.h"
#include "engine/reflect/type.h"

#include <string>
#include <vector>

namespace orbrush {

class Members;

/// A call that a template wrote down: `click="SettingsPopUp.Close"` or `click="Tabs.Show(2)"`.
struct BoundCall {
    Ref<Tracked> target; // a component, or an object for SetActive and Destroy
    std::string operation;
    std::string argument;
    bool hasArgument = false;
    static void Describe(Members& members);
};

/// The part of an event that templates fill and copies keep.
struct BoundCalls {
    std::vector<BoundCall> calls;
    static void Describe(Members& members);
    /// An operation that takes an argument, but was written without one, gets the event's value.
    void Call(const Type* valueType = nullptr, const void* value = nullptr) const;
};

/// What a component offers to react to: a click, a changed value. Templates and code can both listen.
template <class... A> class Event : public BoundCalls, public Signal<A...> {
public:
    using DescribedAs = BoundCalls;
    void operator()(A... arguments) const;
};

/// The operation of an object or component by name; null when it has none of that name.
const Operation* FindOperation(const Tracked& target, std::string_view name);

} // namespace orbrush

#include "engine/object/event_call.h"
