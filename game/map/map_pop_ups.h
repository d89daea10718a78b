#pragma once

#include "game/core/asset_bundle_manager.h"

namespace orbrush {

/// To join: the map, with a pop-up over it.
/// The pop-ups of features over the map (see PopUps), which go with it:
///
///     MapPopUps::Show(ObjectTemplate("wishes/WishesPopUp"));
///
/// The map's other pages would cover them, so a card on one goes back first:
///
///     MapUI::Instance()->OnMap([] { MapPopUps::Show(ObjectTemplate("wishes/WishesPopUp")); });
class MapPopUps {
public:
    /// In front of all others.
    static Ref<Object> Show(const ObjectTemplate& popUp);
};

} // namespace orbrush
