#pragma once

#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/kinds/theme_code.h"

#include <vector>

namespace orbrush {

/// Dresses a place for a season: hides some things, shows others, and brings what only that season has.
///
///     <ToggleThemeObject theme="Christmas" disableObj="Ground" objectToGenereate="map/WinterValley" parent="Content"/>
///
/// It stays dressed until the place is made anew.
class ToggleThemeObject final : public Component {
public:
    ThemeCode theme = ThemeCode::Regular;
    std::vector<Ref<Object>> enableObj, disableObj;
    std::vector<ObjectTemplate> objectToGenereate;
    Ref<Object> parent; // of what is made

    void Set();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    bool isDressed = false;
};

} // namespace orbrush
