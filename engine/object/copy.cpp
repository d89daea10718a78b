#include "engine/object/copy.h"

#include "engine/object/component_type.h"
#include "engine/object/guard.h"
#include "engine/object/world.h"

#include <unordered_map>

namespace orbrush {
namespace {

bool MayHoldReferences(const Type& type) {
    switch (type.kind) {
    case Kind::Reference:
    case Kind::List:
    case Kind::Map:
    case Kind::Optional:
    case Kind::Record:
        return true;
    default:
        return false;
    }
}

} // namespace

void VisitReferences(const Type& type, void* value,
                     const std::function<void(const ReferenceType&, void* reference)>& visit) {
    switch (type.kind) {
    case Kind::Reference:
        visit(static_cast<const ReferenceType&>(type), value);
        break;
    case Kind::List: {
        auto& list = static_cast<const ListType&>(type);
        if (MayHoldReferences(list.Element()))
            for (size_t i = 0; i < list.Count(value); ++i)
                VisitReferences(list.Element(), list.At(value, i), visit);
        break;
    }
    case Kind::Map: {
        auto& map = static_cast<const MapType&>(type);
        if (MayHoldReferences(map.Element()))
            map.ForEach(value,
                        [&](const void*, void* element) { VisitReferences(map.Element(), element, visit); });
        break;
    }
    case Kind::Optional: {
        auto& optional = static_cast<const OptionalType&>(type);
        if (void* element = optional.Get(value))
            VisitReferences(optional.Element(), element, visit);
        break;
    }
    case Kind::Record:
        for (const Member& member : static_cast<const RecordType&>(type).members)
            if (!member.compute && MayHoldReferences(*member.type))
                VisitReferences(*member.type, member.In(value), visit);
        break;
    default:
        break;
    }
}

/// First the whole tree is made, asleep; then references inside it are turned to the copy's own parts.
struct Copier {
    std::unordered_map<const Tracked*, Tracked*> copies;

    std::unique_ptr<Object> CopyTree(const Object& source) {
        std::unique_ptr<Object> copy(new Object(source.name));
        copies[&source] = copy.get();
        copy->tag = source.tag;
        copy->layer = source.layer;
        copy->active = source.active;
        copy->position = source.position;
        copy->angles = source.angles;
        copy->scale = source.scale;
        if (source.rect)
            copy->rect = std::make_unique<RectLayout>(*source.rect);
        for (auto& component : source.components)
            if (!component->condemned && component->type->make)
                CopyComponent(*component, *copy);
        for (auto& child : source.children)
            if (!child->condemned) {
                std::unique_ptr<Object> childCopy = CopyTree(*child);
                childCopy->parent = copy.get();
                copy->children.push_back(std::move(childCopy));
            }
        return copy;
    }

    void CopyComponent(const Component& source, Object& target) {
        std::unique_ptr<Component> copy = source.type->make();
        copies[&source] = copy.get();
        copy->object = &target;
        copy->type = source.type;
        source.type->record->Copy(copy.get(), &source);
        target.components.push_back(std::move(copy));
    }

    void TurnReferences(Object& object) {
        for (auto& component : object.components) {
            VisitReferences(*component->type->record, component.get(),
                            [&](const ReferenceType& type, void* reference) {
                                auto own = copies.find(type.Get(reference));
                                if (own != copies.end())
                                    type.Set(reference, own->second);
                            });
            Guarded("a copy of " + object.name, [&] { component->OnMembersChanged(); });
        }
        for (auto& child : object.children)
            TurnReferences(*child);
    }
};

Ref<Object> Object::Copy(Object* newParent, bool keepWorldPlacement) const {
    Copier copier;
    std::unique_ptr<Object> copy = copier.CopyTree(*this);
    copier.TurnReferences(*copy);

    Object& copied = *copy;
    Object& target = newParent ? *newParent : *scene->root;
    if (keepWorldPlacement && parent != &target) {
        // Joins its place first, so that everything wakes up where it will stay.
        const bool wasActive = std::exchange(copied.active, false);
        parent->Attach(std::move(copy), parent->children.size());
        copied.SetParent(&target, true);
        copied.SetActive(wasActive);
    } else {
        target.Attach(std::move(copy), target.children.size());
    }
    return &copied;
}

} // namespace orbrush
