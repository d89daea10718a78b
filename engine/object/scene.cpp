/*
 * Builds a scene around a nameless root that is marked active by hand, having no parent from which
 * it could take that state.
 */
#include "engine/object/scene.h"

#include "engine/object/component_type.h"
#include "engine/object/world.h"

namespace orbrush {

Scene::Scene(World& world, std::string name, int buildIndex)
    : name(std::move(name)), buildIndex(buildIndex), world(world), root(new Object("")) {
    root->scene = this;
    root->activeInTree = true;
}

Scene::~Scene() = default;

Object& Scene::Add(std::string objectName) {
    return root->AddChild(std::move(objectName));
}

} // namespace orbrush
