#pragma once

#include "engine/object/object.h"

#include <memory>
#include <string>

namespace orbrush {

class World;

/// A tree of objects that comes and goes as a whole.
class Scene {
public:
    Scene(World& world, std::string name, int buildIndex);
    ~Scene();

    const std::string name;
    const int buildIndex; // -1: made by code

    World& GetWorld() const { return world; }
    Object& Add(std::string objectName);
    size_t RootCount() const { return root->ChildCount(); }
    Object& Root(size_t index) const { return root->Child(index); }
    template <class T> Ref<T> Find(bool withInactive = false) const {
        return root->GetBelow<T>(withInactive);
    }

private:
    friend class Object;
    friend class World;
    friend class Templates;
    friend class TemplateBuilder;
    World& world;
    std::unique_ptr<Object> root; // never seen from outside
};

} // namespace orbrush
