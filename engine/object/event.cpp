#include "engine/object/event.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <cstddef>
#include <vector>

namespace orbrush {
namespace {

/// What every object can be told by a template.
const std::vector<Operation>& ObjectOperations() {
    static const std::vector<Operation> operations{
        {"SetActive", &TypeOf<bool>(),
         [](void* object, const void* on) {
             static_cast<Object*>(object)->SetActive(*static_cast<const bool*>(on));
         }},
        {"Destroy", nullptr, [](void* object, const void*) { static_cast<Object*>(object)->Destroy(); }},
    };
    return operations;
}

void Run(const BoundCall& call, const Type* valueType, const void* value) {
    Tracked& target = *call.target;
    const Operation* operation = FindOperation(target, call.operation);
    if (!operation)
        throw std::runtime_error("there is no operation " + call.operation);
    void* owner = dynamic_cast<void*>(&target);
    if (!operation->argument)
        return operation->call(owner, nullptr);
    if (!call.hasArgument) {
        if (valueType != operation->argument)
            throw std::runtime_error(call.operation + " needs an argument");
        return operation->call(owner, value);
    }
    alignas(std::max_align_t) char place[sizeof(std::string)]{};
    std::string text, problem;
    void* argument = operation->argument->kind == Kind::Text ? static_cast<void*>(&text) : place;
    if (!operation->argument->Parse(argument, call.argument, problem))
        throw std::runtime_error(call.operation + ": " + problem);
    operation->call(owner, argument);
}

} // namespace

void BoundCall::Describe(Members& members) {
    members.Add("target", &BoundCall::target);
    members.Add("operation", &BoundCall::operation);
    members.Add("argument", &BoundCall::argument);
    members.Add("hasArgument", &BoundCall::hasArgument);
}

void BoundCalls::Describe(Members& members) {
    members.Add("calls", &BoundCalls::calls);
}

void BoundCalls::Call(const Type* valueType, const void* value) const {
    const std::vector<BoundCall> now = calls;
    for (const BoundCall& call : now)
        Guarded("the call of " + call.operation, [&] { Run(call, valueType, value); });
}

const Operation* FindOperation(const Tracked& target, std::string_view name) {
    if (auto* component = dynamic_cast<const Component*>(&target))
        return component->GetType().record->FindOperation(name);
    for (const Operation& operation : ObjectOperations())
        if (operation.name == name)
            return &operation;
    return nullptr;
}

} // namespace orbrush
