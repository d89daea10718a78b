#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Leads from a page of the gallery to a scene of its own: click="OpenScene".
class SceneLink final : public Component {
public:
    std::string scene;
    void OpenScene();
    static void Describe(Members& members);
};

} // namespace orbrush
