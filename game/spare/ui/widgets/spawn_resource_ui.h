#pragma once

#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

/// Shows a template when it is clicked; made at the first click, and kept.
class SpawnResourceUI final : public ZibButtonInteractable {
public:
    Ref<Object> parent;
    std::string resourcePath;

    void OnClick() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    Ref<Object> spawnedObj;
};

} // namespace orbrush
